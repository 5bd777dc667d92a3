/*
 * Looks up the host module that holds the screen upright and frees it again.
 */
import { nativeModule } from './lookup';

export interface OrientationModule {
  lockToPortrait(): void;
  unlockAllOrientations(): void;
}

export const orientationModule = nativeModule('OrientationModule');
