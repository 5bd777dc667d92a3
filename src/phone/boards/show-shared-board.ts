import { orientationModule } from '#native/orientation';
import { router } from '../router';

/**
 * Shows the active board, which need not be among those listed at home. A canvas that is already open
 * takes it over: there is only one.
 */
export function showSharedBoard(): void {
  // The user may have been signed out while the board was asked for.
  if (!router.isOpen('HomePage')) return;
  orientationModule.unlockAllOrientations();
  if (!router.isOpen('CanvasPage')) {
    router.push('CanvasPage', { isShared: true });
    return;
  }
  while (router.currentScene !== 'CanvasPage') router.pop();
  router.replace('CanvasPage', { isShared: true });
}
