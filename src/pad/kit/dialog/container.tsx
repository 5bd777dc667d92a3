/*
 * Centres a dialog's box over the window and gives it its role, name and keyboard handling. The
 * name is either `label` or a heading inside: `Container` makes an identifier, points
 * `aria-labelledby` at it and passes it down by `DialogTitleId`, from which `Header` takes it.
 * Without a label, some child therefore has to carry that identifier.
 */
import { createContext, type ReactNode, type RefObject, use, useId, useRef } from 'react';
import { type StyleProp, StyleSheet, type TextInput, View, type ViewStyle } from 'react-native';
import { KeyboardAvoidingView } from '#common/keyboard-avoiding-view';
import { noFocusRing } from '#common/kit';
import { DimensionContext } from '../layout/dimension-provider';
import { radius, useAppThemeDesign } from '../theme';

/** The identifier of the text that names the dialog. */
export const DialogTitleId = createContext<string | undefined>(undefined);

export interface ContainerProps {
  children: ReactNode;
  /** Names a dialog that has no `Header`. */
  label?: string;
  keyboardAvoid?: boolean;
  keyboardAvoidRef?: RefObject<View | null>;
  /**
   * The refs belong to the caller, who attaches them to views among the children; `Container` just
   * hands them on.
   */
  keyboardInputRef?: RefObject<TextInput | null>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** Lets the box be wider than the window less its margins. */
  fixedWidth?: boolean;
}

/** The box of a dialog, in the middle of the window. */
export function Container({
  children,
  label,
  keyboardAvoid = false,
  keyboardAvoidRef,
  keyboardInputRef,
  contentContainerStyle,
  fixedWidth = false,
}: ContainerProps) {
  const { themeStyles } = useAppThemeDesign();
  const { windowWidth } = use(DimensionContext);
  // Measured against by the keyboard handling, as this view fills the whole area in which the box
  // may move.
  const window = useRef<View>(null);
  const titleId = useId();
  return (
    <View ref={window} style={[StyleSheet.absoluteFill, styles.window]}>
      <KeyboardAvoidingView
        role="dialog"
        aria-modal
        aria-label={label}
        aria-labelledby={label ? undefined : titleId}
        tabIndex={-1}
        keyboardAvoid={keyboardAvoid}
        keyboardAvoidRef={keyboardAvoidRef}
        keyboardInputRef={keyboardInputRef}
        keyboardWindowRef={window}
        style={[
          styles.box,
          noFocusRing,
          themeStyles.modal,
          contentContainerStyle,
          !fixedWidth && { maxWidth: windowWidth - MARGINS },
        ]}
      >
        <DialogTitleId value={titleId}>{children}</DialogTitleId>
      </KeyboardAvoidingView>
    </View>
  );
}

/**
 * Both sides together, 24 each. The limit comes last in the style list and so wins over the
 * caller's: a box of 516 in a window of 500 is 452 wide.
 */
const MARGINS = 48;

/**
 * With `box-none` the area around the box takes no touches itself, so they reach what lies behind
 * it.
 */
const styles = StyleSheet.create({
  window: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  box: { borderRadius: radius.m, overflow: 'hidden' },
});
