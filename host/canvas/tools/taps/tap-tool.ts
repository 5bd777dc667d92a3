import type { Tool, Touch } from '../tool';

/** Only answers taps; whatever moves, moves the page. */
export abstract class TapTool implements Tool {
  begin(): boolean {
    return false;
  }

  move(): void {}
  end(): void {}
  cancel(): void {}

  abstract tap(touch: Touch): void;
}
