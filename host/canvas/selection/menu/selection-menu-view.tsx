/*
 * Draws the toolbar beside the selection from what the engine's menu publishes, and stands it in
 * its place by hand. New content renders the component again; once the elements are there, the
 * layout effect measures the toolbar, seeks a place for it and writes that as a transform. The
 * place is kept in a ref and handed to the next search, so an unchanged selection leaves the menu
 * where it was. Presses act on the desk, or tell the application of a swatch.
 */
import Copy from 'lucide-react-native/icons/copy';
import Download from 'lucide-react-native/icons/download';
import Plus from 'lucide-react-native/icons/plus';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { type ReactNode, useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import type { CanvasEngine } from '../../engine';
import { saveImage } from '../../images/save-image';
import { meet } from '../../painting/rects';
import { texts } from '../../texts';
import { colorSelection, deleteSelection, duplicateSelection, selectedImage } from './actions';
import { nameOfColor } from './color-names';
import { type Placed, placeFor } from './free-place';
import type { MenuContent } from './selection-menu';

/** The application takes no more into the palette. */
const MOST_COLORS = 15;

/** The menu beside what is selected. */
export function SelectionMenuView({ engine }: { engine: CanvasEngine }) {
  const { menu } = engine;
  const content = useSyncExternalStore(menu.subscribe, menu.current);
  const element = useRef<HTMLDivElement>(null);
  const placed = useRef<Placed>(undefined);
  // A layout effect runs before the browser paints, so the menu is not seen at a place it has yet
  // to leave. While there is no content the ref keeps the last place, and a menu that comes back
  // to the same selection stands there again.
  useLayoutEffect(() => {
    if (element.current && content)
      placed.current = place(element.current, content, placed.current);
  }, [content]);
  // This return has to stay below the hooks, which React needs in the same order on each render.
  if (!content || isOutOfSight(content)) return null;

  // The colour is undefined where the selection has several, and then no swatch is pressed. Only
  // its first seven characters count: '#ff0000cc' presses the swatch '#FF0000'.
  const { colors, color } = content;
  const desk = engine.editable;
  if (!desk) return null;
  // The menu remembers the index, so that a later edit of this palette entry reaches the selection
  // through followPalette.
  const pick = (index: number, picked: string, swatch: HTMLElement) => {
    colorSelection(desk, picked);
    menu.tellSwatch(index, picked, swatch.getBoundingClientRect());
  };
  const words = texts();
  const image = selectedImage(desk);
  return (
    <div ref={element} className="selection-menu" role="toolbar" aria-label={words.selection}>
      {colors.length > 0 && (
        <div className="selection-colors">
          {colors.map((each, index) => (
            <button
              // biome-ignore lint/suspicious/noArrayIndexKey: a palette may hold a colour twice.
              key={index}
              type="button"
              className="selection-swatch"
              style={{ color: each }}
              aria-label={nameOfColor(each)}
              aria-pressed={each.toUpperCase() === color?.slice(0, 7).toUpperCase()}
              onClick={({ currentTarget }) => pick(index, each, currentTarget)}
            />
          ))}
          {colors.length < MOST_COLORS && (
            <MenuButton
              label={words.addColor}
              onPress={(button) =>
                menu.tellSwatch(
                  colors.length,
                  color?.slice(0, 7) ?? '#222222',
                  button.getBoundingClientRect(),
                )
              }
            >
              <Plus {...icon} />
            </MenuButton>
          )}
          <hr />
        </div>
      )}
      <MenuButton label={words.duplicate} onPress={() => duplicateSelection(desk)}>
        <Copy {...icon} />
      </MenuButton>
      {image && (
        <MenuButton label={words.saveImage} onPress={() => void saveImage(image)}>
          <Download {...icon} />
        </MenuButton>
      )}
      <MenuButton label={words.delete} onPress={() => deleteSelection(desk)}>
        <Trash2 {...icon} />
      </MenuButton>
    </div>
  );
}

/** Then the menu would stand beside nothing. */
const isOutOfSight = ({ around, within }: MenuContent): boolean =>
  around.right <= within.left ||
  around.left >= within.right ||
  around.bottom <= within.top ||
  around.top >= within.bottom;

const icon = { color: 'currentColor', width: 20, height: 20, strokeWidth: 1.75 };

interface MenuButtonProps {
  label: string;
  /**
   * Gets the button itself, so that the caller can tell where it stands in the window.
   */
  onPress: (button: HTMLElement) => void;
  children: ReactNode;
}

const MenuButton = ({ label, onPress, children }: MenuButtonProps) => (
  <button
    type="button"
    className="selection-action"
    aria-label={label}
    title={label}
    onClick={({ currentTarget }) => onPress(currentTarget)}
  >
    {children}
  </button>
);

/**
 * Returns undefined when the menu has no place to stand, which makes the next call search afresh
 * instead of starting from an old place.
 */
function place(
  menu: HTMLElement,
  { around, within }: MenuContent,
  last?: Placed,
): Placed | undefined {
  const canvas = menu.parentElement;
  // It comes back with what it belongs to.
  const isInSight = meet(around, within);
  menu.style.visibility = isInSight ? 'visible' : 'hidden';
  if (!canvas || !isInSight) return undefined;
  const { left, top } = canvas.getBoundingClientRect();
  // The browser wants a point of the window, hence the canvas's own offset. The menu lies inside
  // the canvas and does not count as a cover. Outside the window no element is found, and such a
  // point counts as covered.
  const isCovered = (x: number, y: number) =>
    !canvas.contains(document.elementFromPoint(left + x, top + y));
  // These sizes leave transforms out, so the present translation does not matter.
  const size = [menu.offsetWidth, menu.offsetHeight] as const;
  const placed = placeFor(size, { around, within }, isCovered, last);
  const [x, y] = placed.at;
  // Only the drawn place is rounded. The exact one is returned, so rounding does not add up from
  // call to call.
  menu.style.transform = `translate(${Math.round(x)}px, ${Math.round(y)}px)`;
  return placed;
}
