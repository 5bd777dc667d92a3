import { eventSource } from '../lookup';
import type { MessageText, PencilDoubleTap } from './module';

export interface CanvasEvents {
  useApplePencil: { readonly usePencil: boolean };
  pencilDoubleTap: { readonly type: PencilDoubleTap };
  requestPageFileResult: {
    readonly pageId: string;
    readonly localEventNum: number;
    readonly remote: boolean;
  };
  /** The key "event_egress_state" tells how board events leave: "kNormal", "kDelayed", "kDisconnected". */
  appStateChanged: { readonly key: string; readonly value: string };
  /** A swatch was tapped in the canvas's own menu; its edges are in window points. */
  updateColorPalette: {
    /** The length of the palette stands for the swatch that adds a colour, -1 closes the editor. */
    readonly index: number;
    readonly color: string;
    readonly left: number;
    readonly top: number;
    readonly right: number;
    readonly bottom: number;
  };
  /** `ToolbarConfigs` whose settings have changed on the side of the canvas. */
  onSetToolbarConfigs: MessageText;
  saveImageResult: 'success' | 'error' | 'unauthorized';
}

export const canvasEvents = eventSource<CanvasEvents>('CanvasEmitter');
