import {
  cloneElement,
  isValidElement,
  type ReactElement,
  type ReactNode,
  type Ref,
  type RefObject,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {
  type EmitterSubscription,
  Keyboard,
  type LayoutRectangle,
  type StyleProp,
  type View,
  type ViewStyle,
} from 'react-native';
import { FastModal } from '../modal';
import { DropdownPanel } from './panel';
import type { DropdownPosition, Offset } from './placement';

export { DropdownArrow } from './arrow';
export { DropdownItem } from './item';
export { DropdownLine, DropdownLineFillFullWidth } from './line';
export type { DropdownPosition } from './placement';

export interface DropdownHandle {
  onRequestClose(): void;
}

interface TriggerProps {
  ref?: Ref<View>;
  disabled?: boolean | null;
  /** The menu stays closed unless it answers `true`. */
  onPress?: ((...values: unknown[]) => unknown) | null;
  'aria-expanded'?: boolean;
}

export interface DropdownProps {
  ref?: Ref<DropdownHandle>;
  /** A pressable view. It gets a `ref`, by which it is measured. */
  trigger?: ReactElement;
  /** Each item receives `onRequestClose`; one whose `onPress` answers `true` closes the menu, too. */
  children?: ReactNode;
  position: DropdownPosition;
  /** Between trigger and menu. */
  offset?: Offset;
  /** In place of the theme's look of menus. */
  containerStyle?: StyleProp<ViewStyle>;
  scrollable?: boolean;
  /** A note holds texts alone. */
  role?: 'menu' | 'note';
  effectFlag?: unknown;
  disabled?: boolean;
  dismissKeyboard?: boolean;
  /** Waits until the keyboard, which moves the trigger, is gone. */
  showAfterKeyboardHide?: boolean;
  /** Drawn in the panel after the items, such as a `DropdownArrow`. */
  additionView?: ReactNode;
  /** What the menu stands at, if not at its trigger. */
  triggerMeasureRef?: RefObject<View | null>;
  /** Opens the menu at a place in the window, without a press. */
  triggerLayout?: LayoutRectangle | null;
  /** Given by an owner that keeps `triggerLayout` itself. */
  cleanTriggerLayout?: () => void;
}

const noOffset = { x: 0, y: 0 };

/** A menu that opens beside what was pressed. */
export function Dropdown({
  ref,
  trigger,
  children,
  position,
  offset = noOffset,
  containerStyle,
  scrollable = false,
  role = 'menu',
  effectFlag,
  disabled,
  dismissKeyboard = true,
  showAfterKeyboardHide = false,
  additionView,
  triggerMeasureRef,
  triggerLayout = null,
  cleanTriggerLayout,
}: DropdownProps) {
  const ownRef = useRef<View>(null);
  const [openAt, setOpenAt] = useState<LayoutRectangle | null>(null);
  /** In long lists most menus are never opened. */
  const [isUsed, setIsUsed] = useState(false);
  if (openAt && !isUsed) setIsUsed(true);
  // What it offered is gone by now.
  if (openAt && disabled) setOpenAt(null);
  const afterKeyboard = useAfterKeyboard();

  useEffect(() => setOpenAt(triggerLayout), [triggerLayout]);

  const close = () => (cleanTriggerLayout ? cleanTriggerLayout() : setOpenAt(null));
  useImperativeHandle(ref, () => ({ onRequestClose: close }));

  const open = () =>
    (triggerMeasureRef ?? ownRef).current?.measureInWindow((x, y, width, height) =>
      setOpenAt({ x, y, width, height }),
    );

  const onTriggerPress = (own: TriggerProps['onPress'], values: unknown[]) => {
    if (own && !own(...values)) return;
    if (showAfterKeyboardHide && dismissKeyboard && Keyboard.isVisible()) afterKeyboard(open);
    else open();
    if (dismissKeyboard) Keyboard.dismiss();
  };

  return (
    <>
      {isValidElement<TriggerProps>(trigger) &&
        cloneElement(trigger, {
          ref: ownRef,
          disabled: trigger.props.disabled ?? disabled,
          'aria-expanded': openAt !== null,
          onPress: (...values) => onTriggerPress(trigger.props.onPress, values),
        })}
      {isUsed && (
        <FastModal
          visible={openAt}
          animationType="fade"
          backgroundStyle={transparent}
          effectFlag={effectFlag}
          onRequestClose={close}
        >
          {openAt && (
            <DropdownPanel
              triggerLayout={openAt}
              position={position}
              offset={offset}
              containerStyle={containerStyle}
              scrollable={scrollable}
              role={role}
              additionView={additionView}
              onRequestClose={close}
            >
              {children}
            </DropdownPanel>
          )}
        </FastModal>
      )}
    </>
  );
}

const transparent = { backgroundColor: 'transparent' } as const;

/** Waits for the keyboard to have gone, once; a later wait replaces the one before. */
function useAfterKeyboard(): (run: () => void) => void {
  const waiting = useRef<EmitterSubscription>(undefined);
  useEffect(() => () => waiting.current?.remove(), []);
  return (run) => {
    waiting.current?.remove();
    waiting.current = Keyboard.addListener('keyboardDidHide', () => {
      waiting.current?.remove();
      run();
    });
  };
}
