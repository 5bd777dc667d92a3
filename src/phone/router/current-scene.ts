import { use, useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { BackKey } from '#common/kit';
import type { PageKey } from './pages';
import { router } from './scene-history';

/** The key of the page on top. */
export const useCurrentScene = (): string | undefined =>
  useSyncExternalStore(router.subscribe, () => router.currentScene);

/** Whether the page is open, also beneath others. */
export const useIsOpen = (key: PageKey): boolean =>
  useSyncExternalStore(router.subscribe, () => router.isOpen(key));

type BackHandler = () => boolean;
const backHandlers: { readonly sceneId: number; readonly handle: BackHandler }[] = [];

/** For what stands in an open page. */
export function listenToBack(sceneId: number, handle: BackHandler) {
  const entry = { sceneId, handle };
  backHandlers.push(entry);
  return { remove: () => void backHandlers.splice(backHandlers.indexOf(entry), 1) };
}

/**
 * Takes the back key of Android, and the back swipe, for the page in which the view stands. A
 * handler that answers `false` leaves it to the pages below.
 */
export function useBackKey(handler: BackHandler): void {
  const listen = use(BackKey);
  const handle = useEffectEvent(handler);
  useEffect(() => {
    const subscription = listen(() => handle());
    return () => subscription.remove();
  }, [listen]);
}

/** Whoever stands on top is asked first, whenever it began to listen. */
export function handleBack(): boolean {
  const isHandled = (sceneId: number) =>
    backHandlers.toReversed().some((entry) => entry.sceneId === sceneId && entry.handle());
  return router
    .getState()
    .open.toReversed()
    .some(({ id }) => isHandled(id));
}

/** Closes the topmost page as its own back key does. */
export function swipeBack(): void {
  const top = router.getState().open.at(-1);
  const own = backHandlers.toReversed().filter(({ sceneId }) => sceneId === top?.id);
  if (!own.some(({ handle }) => handle())) router.pop();
}
