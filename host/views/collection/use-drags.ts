/*
 * Joins drag tracking with the data of the application. `followDrags` reads the current order
 * through the `latest` ref and reports back through state: while something is dragged, `shown` is
 * laid out from the tentative move, and after a drop the new order is kept until the application
 * sends other sections or the waiting time ends.
 */
import { type RefObject, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { CollectionEvent, CollectionSection } from '#native/views/collection';
import { type Dragged, type Drags, followDrags } from './dragging';
import type { Flow } from './flow';

/** Milliseconds that the application has to answer a move with new data. */
const PATIENCE = 600;

type Sections = readonly CollectionSection[];

interface Options {
  readonly sections: Sections;
  readonly isEnabled: boolean;
  put(sections: Sections): Flow;
  onMove(event: CollectionEvent): void;
}

/** Lets what is in a list be dragged, and puts the rest in order around it. */
export function useDrags(list: RefObject<HTMLElement | null>, options: Options) {
  const { sections, put } = options;
  const [dragged, setDragged] = useState<Dragged>();
  const [dropped, setDropped] = useState<{ readonly from: Sections; readonly to: Sections }>();
  // Compared by identity: any new `sections` array ends the kept order at once, without waiting
  // for the timer.
  const order = dropped?.from === sections ? dropped.to : sections;
  const resting = useMemo(() => put(order), [order, put]);

  const latest = useRef({ ...options, order, resting });
  useLayoutEffect(() => {
    // The drag callbacks are created once per list, so they would see the first render's values
    // without this update.
    latest.current = { ...options, order, resting };
  });
  const drags = useRef<Drags>(undefined);
  useEffect(() => {
    if (!list.current) return;
    drags.current = followDrags({
      element: list.current,
      shown() {
        const { isEnabled, order: shown, resting: flow } = latest.current;
        return isEnabled ? { sections: shown, flow } : undefined;
      },
      dragged: setDragged,
      dropped(move) {
        // `from` has to be the application's own array rather than the order shown, or the
        // comparison during render would never match.
        setDropped({ from: latest.current.sections, to: move.sections });
        latest.current.onMove(move.event);
      },
    });
    return () => drags.current?.stop();
  }, [list]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: these change what is under the finger
  useLayoutEffect(() => void drags.current?.refresh(), [resting, options.isEnabled]);
  useEffect(() => {
    // A further drop runs the cleanup first, so each drop gets its full time.
    const waiting = dropped && setTimeout(() => setDropped(undefined), PATIENCE);
    return () => clearTimeout(waiting);
  }, [dropped]);

  const shown = useMemo(
    () => (dragged?.move ? put(dragged.move.sections) : resting),
    [dragged?.move, put, resting],
  );
  return { order, resting, shown, dragged };
}
