/** Milliseconds in which a second tap may follow the first. */
const SETTLING = 400;
/** How far from each other two taps of one finger land at most. */
const SLOP = 24;

/**
 * Keeps from the page, and from what else lies below, a tap that was meant for what stood above it, such as the
 * menu of a selection that the tap before has deleted. Yields what ends this.
 */
export function guardFromSecondTaps(place: HTMLElement, page: HTMLElement): () => void {
  let last: { part: Element | undefined; x: number; y: number; at: number } | undefined;
  let isStray = false;
  const partOf = ({ target }: Event) =>
    [...place.children].find((part) => target instanceof Node && part.contains(target));

  const begin = (event: PointerEvent) => {
    const { clientX: x, clientY: y, timeStamp: at } = event;
    const isNear = last && Math.hypot(x - last.x, y - last.y) < SLOP && at - last.at < SETTLING;
    isStray = isNear === true && partOf(event) !== last?.part;
    if (isStray) event.stopPropagation();
  };
  const end = (event: MouseEvent) => {
    const { clientX: x, clientY: y, timeStamp: at, detail } = event;
    // Keys press without a place.
    if (detail === 0) return;
    if (isStray) event.stopPropagation();
    const part = isStray ? last?.part : partOf(event);
    last = part === page ? undefined : { part, x, y, at };
  };
  place.addEventListener('pointerdown', begin, true);
  place.addEventListener('click', end, true);
  return () => {
    place.removeEventListener('pointerdown', begin, true);
    place.removeEventListener('click', end, true);
  };
}
