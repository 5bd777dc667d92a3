import { orientationModule } from '#native/orientation';
import { type PageKey, router } from '../router';

const isOpen = (key: PageKey) => router.getState().open.some(({ scene }) => scene.key === key);

/**
 * Shows the active board, which need not be among those listed at home. A canvas that is already open
 * takes it over: there is only one.
 */
export function showSharedBoard(): void {
  // The user may have been signed out while the board was asked for.
  if (!isOpen('HomePage')) return;
  orientationModule.unlockAllOrientations();
  if (!isOpen('CanvasPage')) {
    router.push('CanvasPage', { isShared: true });
    return;
  }
  while (router.currentScene !== 'CanvasPage') router.pop();
  router.replace('CanvasPage', { isShared: true });
}
