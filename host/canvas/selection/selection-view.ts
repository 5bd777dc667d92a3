/*
 * Places plain elements over the page for the selection's frame and handles, converting page
 * coordinates to the view's through the camera. Nothing here listens for changes: show has to be
 * called again whenever the selection, camera or text entry changes, and it sets frame and handles
 * anew from the desk.
 */
import type { Desk } from '../tools/desk';
import { toView } from '../viewport/camera';
import { FRAME_GAP, type Frame, into } from './frame';
import { type Handle, handlesOf, isFramed } from './handles';

/** Draws the frame and the handles of the selection above the page. */
export class SelectionView {
  readonly #frame = part('selection-frame');
  readonly #handles: HTMLElement[] = [];
  readonly #place: HTMLElement;

  constructor(place: HTMLElement) {
    this.#place = place;
    place.append(this.#frame);
  }

  show(desk: Desk | undefined): void {
    const { frame, items = [], isHeld = false } = desk?.selection ?? {};
    this.#frame.hidden = !frame || !isFramed(items) || desk?.texts.isOpen === true;
    if (frame && desk) {
      const { camera } = desk.viewport;
      const [x, y] = toView(camera, frame.centre);
      // The gap is added after zooming, so it keeps its breadth on the screen: a frame 100 wide at
      // zoom 2 becomes 200 plus two gaps.
      const width = frame.width * camera.zoom + 2 * FRAME_GAP;
      const height = frame.height * camera.zoom + 2 * FRAME_GAP;
      this.#frame.style.cssText = `width: ${width}px; height: ${height}px; transform:
        translate(${x - width / 2}px, ${y - height / 2}px) rotate(${frame.angle}deg)`;
    }
    // While the selection is held, no desk is passed on, which hides the handles but leaves the
    // frame.
    this.#showHandles(isHeld ? undefined : desk);
  }

  #showHandles(desk: Desk | undefined) {
    const handles = desk && !desk.texts.isOpen ? handlesOf(desk) : [];
    // Elements are added but never taken away; those beyond the current handles are hidden below
    // and used again later.
    while (this.#handles.length < handles.length) {
      const handle = part('');
      this.#handles.push(handle);
      this.#place.append(handle);
    }
    for (const [index, element] of this.#handles.entries()) {
      const handle = handles[index];
      element.hidden = !handle;
      if (!handle || !desk) continue;
      const [x, y] = toView(desk.viewport.camera, handle.at);
      const { frame } = desk.selection;
      element.className = `selection-handle ${handle.kind}`;
      element.style.transform = `translate(${x}px, ${y}px) rotate(${frame?.angle ?? 0}deg)`;
      element.style.cursor = frame ? cursorOf(handle, frame) : '';
    }
  }
}

const CURSORS = ['ew-resize', 'nwse-resize', 'ns-resize', 'nesw-resize'];

/** Tells to which sides a handle can be drawn. */
function cursorOf({ at, kind }: Handle, frame: Frame): string {
  if (kind === 'turn') return 'grab';
  const [x, y] = into(frame, at);
  const angle = frame.angle + (kind === 'side' ? 0 : x * y > 0 ? 45 : 135);
  // Each step in CURSORS is 45 degrees, and & 3 wraps round because opposite directions share a
  // cursor. A side handle on a frame turned by 90 gives 2, ns-resize; at -45 it gives -1 & 3 = 3,
  // nesw-resize.
  return CURSORS[Math.round(angle / 45) & 3] ?? '';
}

function part(className: string): HTMLElement {
  const element = document.createElement('div');
  element.className = className;
  element.hidden = true;
  return element;
}
