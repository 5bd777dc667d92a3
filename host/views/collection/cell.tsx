import { memo } from 'react';
import type { Point } from '#drawing';
import type { ElementEvent, ElementPatches, ElementTemplate } from '#native/views/collection';
import { filling, nameOf, patched } from './element';
import { ElementView } from './element-view';
import type { Frame } from './flow';

interface Props extends Frame {
  template: ElementTemplate;
  patches: ElementPatches;
  /** "section/item", or the section alone for its header. */
  position: string;
  /** Seconds in which its elements become what they are now. */
  duration?: number;
  /** How far it is dragged from where it stands. */
  right?: number;
  down?: number;
  /** It is dragged by itself. */
  isLifted?: boolean;
  onTouch(event: ElementEvent, touched: HTMLElement): void;
}

/** A copy of the template, filled and in its place. */
export const Cell = memo((props: Props) => {
  const { template, patches, position, duration = 0, right, down = 0, isLifted, onTouch } = props;
  const timing: object = { '--duration': `${duration}s` };
  const element = filling(patched(template, patches));
  return (
    <li
      className={isLifted ? 'cell lifted' : 'cell'}
      data-position={position}
      data-dragged={right !== undefined}
      style={{ ...placed(props, [right ?? 0, down]), ...timing }}
    >
      <ElementView element={element} itemName={nameOf(element)} onTouch={onTouch} />
    </li>
  );
});

export const placed = ({ left, top, width, height }: Frame, [right, down]: Point) => ({
  width,
  height,
  transform: `translate(${left + right}px, ${top + down}px)`,
});
