/*
 * Turns the element tree of one item into nested divs, each with its own kind of content, then its
 * children, then its border. Two facts travel down the tree: whether something above can't be
 * touched, which silences all below it, and whether the direct holder takes its width from its
 * content. Touches go up through onTouch together with the button that was hit, so that the caller
 * can measure it.
 */
import type { CSSProperties, SyntheticEvent } from 'react';
import type { ElementDimension, ElementEvent, ElementStyle } from '#native/views/collection';
import { addressOf } from '../../toolkit/image';
import { type Element, isTouchable, textsOf } from './element';
import { labelOf } from './labels';

interface Props {
  element: Element;
  /** The holder is as wide as what it holds. */
  isFitted?: boolean;
  isOff?: boolean;
  /** Of the item that it is part of. */
  itemName?: string;
  onTouch(event: ElementEvent, touched: HTMLElement): void;
}

/** Draws an element with all that it holds. */
export function ElementView(props: Props) {
  const { element, isFitted = false, isOff = false, itemName, onTouch } = props;
  const { type, event, accessibilityState: state, style = {}, dimension = {}, children } = element;
  const off = isOff || !isTouchable(element);
  // Without a width or both side edges an element has no width of its own, so its children must
  // give it one.
  const fits = dimension.width === undefined && !isStretched(dimension);
  return (
    <div
      className="element"
      data-type={type}
      aria-hidden={style.opacity === 0}
      style={{ ...placed(dimension, isFitted), ...styled(style) }}
    >
      {type === 'touchable' && event && !off && (
        // It lies below all that the element holds, so that no button is within another.
        <button
          type="button"
          className="element-touch"
          aria-label={textsOf(element).join(' ') || labelOf(event.key, itemName)}
          aria-current={state?.selected || undefined}
          aria-pressed={state?.checked}
          onClick={({ currentTarget }) => onTouch(event, currentTarget)}
        />
      )}
      {type === 'text' && <TextContent element={element} />}
      {type === 'image' && <Picture element={element} />}
      {type === 'svg' && <Drawing element={element} />}
      {children.map((child, index) => (
        <ElementView
          // biome-ignore lint/suspicious/noArrayIndexKey: a template's elements keep their places.
          key={index}
          element={child}
          isFitted={fits}
          isOff={off}
          itemName={itemName}
          onTouch={onTouch}
        />
      ))}
      {!!style.borderWidth && (
        <span
          className="element-border"
          style={{ borderWidth: style.borderWidth, borderColor: style.borderColor }}
        />
      )}
    </div>
  );
}

interface ContentProps {
  element: Element;
}

function TextContent({ element: { text = '', style = {} } }: ContentProps) {
  // A count above one becomes 'some' for the style sheet, while the clamp gets the number itself.
  const { numberOfLines: lines = 0, textAlign } = style;
  return (
    <span data-lines={lines > 1 ? 'some' : lines} style={{ textAlign, WebkitLineClamp: lines }}>
      {text}
    </span>
  );
}

function Picture({ element: { image, base64 } }: ContentProps) {
  // Browsers see for themselves of which kind a picture is.
  const address = base64 ? `data:image/png;base64,${base64}` : image && addressOf(image);
  if (!address) return null;
  return <img src={address} alt="" decoding="async" draggable={false} onLoad={fit} />;
}

/** Fills the frame, unless too much of the picture would be lost. */
function fit({ currentTarget: image }: SyntheticEvent<HTMLImageElement>) {
  // Runs once the picture is loaded, as its natural size is not known before. The ratio compares
  // the two shapes: in a square frame, 120 by 100 gives 1.2 and is cropped, while 400 by 300 gives
  // 1.33 and is shown whole. A frame without width or height ends in NaN or Infinity, and so in
  // 'contain'.
  const { naturalWidth, naturalHeight, clientWidth, clientHeight } = image;
  const ratio = (naturalWidth * clientHeight) / (naturalHeight * clientWidth);
  image.style.objectFit = Math.max(ratio, 1 / ratio) < MOST_CROPPED ? 'cover' : 'contain';
}

const MOST_CROPPED = 1.3;

function Drawing({ element: { svg = [], dimension = {}, style = {} } }: ContentProps) {
  const { width = 0, height = 0 } = dimension;
  const { scale = 1 } = style;
  const { x, y } = typeof scale === 'number' ? { x: scale, y: scale } : scale;
  return (
    <svg viewBox={`0 0 ${width} ${height}`} aria-hidden style={{ transform: `scale(${x}, ${y})` }}>
      {svg.map(({ path, fill, fillRule }) => (
        <path key={path} d={path} fill={fill} fillRule={fillRule} />
      ))}
    </svg>
  );
}

/**
 * Compared with undefined, as an edge of 0 counts too.
 */
const isStretched = ({ left, right }: ElementDimension) =>
  left !== undefined && right !== undefined;

function placed(dimension: ElementDimension, isFitted: boolean): CSSProperties {
  const { centerX, centerY, left, right, ...edges } = dimension;
  const isCentred = [centerX !== undefined, centerY !== undefined];
  // The left edge is put at the centre, then moved back by half the element's own size: 40 wide
  // with centerX 10 in a holder of 200, it starts at 110 - 20 = 90.
  const translate = isCentred.map((is) => (is ? '-50%' : '0')).join(' ');
  // Stays in the flow with its edges as margins: content 50 wide with edges of 8 makes the holder
  // 66 wide.
  if (isFitted && isStretched(dimension) && dimension.width === undefined) {
    // Gives the holder its width.
    return { position: 'relative', height: '100%', marginLeft: left, marginRight: right };
  }
  // The top worked out from centerY comes after the edges, so it wins over a top among them.
  return {
    ...edges,
    left: centerX === undefined ? left : `calc(50% + ${centerX}px)`,
    right,
    ...(centerY !== undefined && { top: `calc(50% + ${centerY}px)` }),
    translate,
  };
}

/**
 * Passes on these properties only. Borders, text alignment, line counts and scale are applied by
 * the parts that draw them, and a scale let through would act on the div as well.
 */
function styled(style: ElementStyle): CSSProperties {
  const { backgroundColor, borderRadius, overflow, opacity, color, fontSize, fontWeight } = style;
  return { backgroundColor, borderRadius, overflow, opacity, color, fontSize, fontWeight };
}
