/*
 * Holds what the application has said in one state, which the commands change piece by piece, and
 * draws from it. Sections, layout and width are worked out into frames, and the drag hook gives
 * back one flow at rest and one to show. Cells are drawn only if they are near or being dragged,
 * and touches in them go out through onEvent.
 */
import {
  type Ref,
  useCallback,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { View } from 'react-native';
import type {
  CollectionSection,
  CollectionViewCommands,
  ElementEvent,
  NativeCollectionView,
} from '#native/views/collection';
import { Cell, placed } from './cell';
import { cellsOf, goesWith } from './cells';
import { commandsFor, NOTHING, sizeOf } from './content';
import { flow, framesIn, groundOf } from './flow';
import { ScrollMark } from './scroll-mark';
import { useDrags } from './use-drags';
import { useScroll } from './use-scroll';
import './collection.css';

type Props = Parameters<typeof NativeCollectionView>[0];

/** Seconds in which items go to places that were changed one by one. */
const GLIDE = 0.25;

/** A list or grid whose items can be tapped, and dragged to other places. */
export function CollectionView(props: Props) {
  const { ref, style, nativeID, properties, dragPreviewParameters, onEvent } = props;
  const list = useRef<HTMLUListElement>(null);
  const [content, setContent] = useState(NOTHING);
  // Each change is merged into the latest content, so commands in a row don't undo each other, and
  // the handle can stay the same.
  useImperativeHandle(
    ref as Ref<CollectionViewCommands>,
    () => commandsFor((change) => setContent((current) => ({ ...current, ...change }))),
    [],
  );

  const { item, layout, frame, arranging } = content;
  // A duration of 0.4 keeps the glide at 0.4 seconds for 400 milliseconds, then it falls back to
  // GLIDE. Zero is a duration too, so the check is for undefined.
  useEffect(() => {
    if (arranging === undefined) return;
    const arrive = () => setContent((current) => ({ ...current, arranging: undefined }));
    const arrival = setTimeout(arrive, arranging * 1000);
    return () => clearTimeout(arrival);
  }, [arranging]);
  const put = useCallback(
    (sections: readonly CollectionSection[]) =>
      flow(sections, layout, frame.width, (each) => sizeOf({ layout, item }, each)),
    [item, layout, frame.width],
  );
  const { order, resting, shown, dragged } = useDrags(list, {
    sections: content.sections,
    isEnabled: properties?.dragInteractionEnabled ?? false,
    put,
    onMove: (event) => onEvent?.(event),
  });
  const isNear = useScroll(list, content, resting);

  const onTouch = useTouchReports(onEvent);

  const frames = framesIn(shown);
  const framesBefore = framesIn(resting);
  const { x: left, y: top, width, height } = frame;
  // Only a whole section that is dragged has a ground, which is then lifted instead of the single
  // cells.
  const ground =
    dragged && dragged.from.item === undefined && groundOf(resting, dragged.from.section);
  const look: object = {
    '--glide': `${arranging ?? GLIDE}s`,
    // What comes into sight with a new layout has no place to come from.
    '--appear-from': arranging ? 0 : 1,
    '--dragged-ground': dragPreviewParameters?.backgroundColor,
    '--dragged-corner': `${dragPreviewParameters?.shadowPath.borderRadius ?? 0}px`,
  };
  return (
    <View style={[style, { left, top, width, height }]} nativeID={nativeID}>
      <ul ref={list} className="collection" style={look}>
        {ground && dragged && (
          <li className="section-ground lifted" style={placed(ground, dragged.by)} />
        )}
        {cellsOf(order, content).map(({ key, of, ...cell }) => {
          const isDragged = dragged !== undefined && goesWith(dragged.from, cell.position);
          // What is dragged is placed from where it stood at rest, since dragged.by is measured
          // from there. Frames are found by the item or header object itself, so a copy would find
          // none; a header without height has none either.
          const place = (isDragged ? framesBefore : frames).get(of);
          // A dragged cell is kept even when its resting place is out of sight, as it may have
          // been carried into view.
          if (!place || !(isDragged || isNear(place))) return null;
          const [right, down] = isDragged ? dragged.by : [];
          const state = { right, down, isLifted: isDragged && !ground };
          return <Cell key={key} {...cell} {...place} {...state} onTouch={onTouch} />;
        })}
        <li className="collection-room" style={{ height: shown.height }} />
      </ul>
      <ScrollMark of={list} inset={layout.indicatorInset ?? {}} />
    </View>
  );
}

/** Tells where in the window something was touched, as menus open there. */
function useTouchReports(onEvent: Props['onEvent']) {
  const latest = useRef(onEvent);
  useLayoutEffect(() => {
    latest.current = onEvent;
  });
  // Reads the callback from the ref, so the function given to the cells stays the same while a new
  // onEvent still takes effect.
  return useCallback((event: ElementEvent, touched: HTMLElement) => {
    const { x, y, width, height } = touched.getBoundingClientRect();
    latest.current?.({ ...event, touchFrame: { x, y, width, height } });
  }, []);
}
