/*
 * Draws the row below the list, with the switch for several pictures, a spinner while a file is
 * being opened, and the buttons to cancel and confirm. It keeps no state of its own: what it shows
 * comes from usePicks by way of the finder, and presses go back there.
 */
import { StyleSheet, View } from 'react-native';
import { T } from '../../i18n';
import {
  Button,
  LoadingSpinner,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  useIsNarrow,
} from '../../kit';
import { CheckMarkDynamicSvg, CheckMarkOnDynamicSvg } from '../../kit/icons';
import type { FinderModes } from './finder-modes';
import type { usePicks } from './use-picks';

/**
 * Derived from the hook, so a change in what usePicks returns shows up here when types are
 * checked.
 */
type Picks = ReturnType<typeof usePicks>;

interface FinderFooterProps
  extends Pick<
    Picks,
    'multiMode' | 'toggleMultiMode' | 'isOpening' | 'canConfirm' | 'cancel' | 'confirm'
  > {
  /**
   * Also the id of the confirm button's text, so a new mode needs a translation under
   * 'file-finder'.
   */
  mode: FinderModes;
  /** A line parts the buttons from entries that run on below them. */
  isScrolled: boolean;
}

export function FinderFooter(props: FinderFooterProps) {
  const { mode, isScrolled, multiMode, toggleMultiMode, isOpening } = props;
  const { themeColors } = useAppThemeDesign();
  const isNarrow = useIsNarrow();
  const CheckMark = multiMode ? CheckMarkOnDynamicSvg : CheckMarkDynamicSvg;
  // The border is always there and only changes its colour, so the buttons do not shift by its
  // width when the list is scrolled.
  return (
    <View
      style={[
        styles.footer,
        isNarrow && styles.narrow,
        { borderTopColor: isScrolled ? themeColors.border_3 : 'transparent' },
      ]}
    >
      <Touchable
        role="checkbox"
        aria-checked={multiMode}
        feedback="tint"
        onPress={toggleMultiMode}
        style={[styles.multiple, isNarrow && styles.ownRow]}
      >
        <CheckMark fill={multiMode ? themeColors.plim_blue : themeColors.fill_4} />
        <ThemedText
          value={T('modal-import', { id: 'ImageMultiple' })}
          numberOfLines={2}
          style={styles.label}
        />
      </Touchable>
      {isOpening && <LoadingSpinner width={24} />}
      <Button kind="quiet" text={T('file-finder', { id: 'cancel' })} onPress={props.cancel} />
      <Button
        text={T('file-finder', { id: mode })}
        disabled={!props.canConfirm}
        onPress={props.confirm}
      />
    </View>
  );
}

/**
 * The negative margin of multiple cancels its padding, so the mark lines up with the footer's edge
 * while the pressable area reaches past it. In narrow windows ownRow fills the width and pushes
 * the buttons onto a second row, for which the height grows from 80 to 128.
 */
const styles = StyleSheet.create({
  footer: {
    height: 80,
    paddingHorizontal: space.l,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    borderTopWidth: 1,
  },
  narrow: { height: 128, flexWrap: 'wrap', alignContent: 'center', justifyContent: 'flex-end' },
  ownRow: { width: '100%' },
  multiple: {
    marginRight: 'auto',
    marginLeft: -space.xs,
    padding: space.xs,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    borderRadius: radius.s,
  },
  label: { flexShrink: 1, ...textStyles.label },
});
