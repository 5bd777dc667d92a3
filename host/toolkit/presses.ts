/** How far a finger strays at most while it presses. */
const SLOP = 10;

/** Tests run where nothing is ever laid out. */
const isDrawn = (element: Element) => element.isConnected && element.checkVisibility?.() !== false;

/**
 * On a device a press belongs to what it began on. Browsers give its click to whatever is below the
 * finger in the end, which is something else while a dialog slides in.
 */
export function keepPresses(): void {
  let start: PointerEvent | undefined;
  const begin = (event: PointerEvent) => {
    start = event;
  };
  const end = (event: MouseEvent) => {
    const began = start;
    start = undefined;
    // Keys press without a place.
    if (!began || event.detail === 0) return;
    const { target, clientX: x, clientY: y } = began;
    if (!(target instanceof Element) || target === event.target || !isDrawn(target)) return;
    if (Math.hypot(event.clientX - x, event.clientY - y) > SLOP) return;
    event.stopImmediatePropagation();
    event.preventDefault();
    // What is only still seen going would do its work twice.
    if (target.closest('[inert]')) return;
    target.dispatchEvent(new MouseEvent('click', event));
  };
  window.addEventListener('pointerdown', begin, { capture: true });
  window.addEventListener('click', end, { capture: true });
}
