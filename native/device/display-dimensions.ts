import { nativeModule } from '../lookup';

/** Sizes of an Android display in points, system bars included. */
export interface DisplayDimensions {
  getConstants(): {
    readonly REAL_WINDOW_WIDTH: number;
    readonly REAL_WINDOW_HEIGHT: number;
    readonly STATUS_BAR_HEIGHT: number;
    readonly SOFT_MENU_BAR_HEIGHT: number;
  };
}

export const displayDimensions = nativeModule('DisplayDimensions');
