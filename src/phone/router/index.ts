/** How the phone's pages lie over each other, and how one leads to the next. */

export type { ModalAlertProps } from './alert-props';
export { useBackKey, useCurrentScene, useIsOpen } from './current-scene';
export { type PageKey, type PageProps, type PageRecord, page } from './pages';
export { dispatchRoutes, getRouteTemplate } from './scene-config';
export { router } from './scene-history';
export { SceneRouter } from './scene-router';
