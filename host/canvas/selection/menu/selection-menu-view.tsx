import Copy from 'lucide-react-native/icons/copy';
import Download from 'lucide-react-native/icons/download';
import Plus from 'lucide-react-native/icons/plus';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { type ReactNode, useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import type { CanvasEngine } from '../../engine';
import { saveImage } from '../../images/save-image';
import { texts } from '../../texts';
import { colorSelection, deleteSelection, duplicateSelection, selectedImage } from './actions';
import type { MenuContent } from './selection-menu';

/** In points, between the selection and its menu, and from there to the edge of the view. */
const GAP = 12;

/** The menu beside what is selected. */
export function SelectionMenuView({ engine }: { engine: CanvasEngine }) {
  const { menu } = engine;
  const content = useSyncExternalStore(menu.subscribe, menu.current);
  const element = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (element.current && content) place(element.current, content);
  }, [content]);
  if (!content) return null;

  const { colors, color } = content;
  const desk = engine.editable;
  if (!desk) return null;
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
              aria-label={each}
              aria-pressed={each.toUpperCase() === color?.slice(0, 7).toUpperCase()}
              onClick={({ currentTarget }) => pick(index, each, currentTarget)}
            />
          ))}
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

const icon = { color: 'currentColor', width: 20, height: 20, strokeWidth: 1.75 };

interface MenuButtonProps {
  label: string;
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

/** Above the selection if there is room, else below it, else upon it. */
function place(menu: HTMLElement, { around, within }: MenuContent): void {
  const { offsetWidth: width, offsetHeight: height } = menu;
  const above = around.top - GAP - height;
  const below = around.bottom + GAP;
  const fits = (top: number) => top >= within.top + GAP && top + height <= within.bottom - GAP;
  const top = [above, below].find(fits) ?? within.top + GAP;
  const middle = (around.left + around.right - width) / 2;
  const left = Math.min(Math.max(middle, within.left + GAP), within.right - GAP - width);
  menu.style.transform = `translate(${Math.round(left)}px, ${Math.round(top)}px)`;
}
