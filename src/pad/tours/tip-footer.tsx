/*
 * Draws the bottom row of a tip in one of three forms. A step with a text for a single button gets
 * just that button, across the whole width. The greeting, at position 0, gets a way to skip and a
 * way on; later steps get a count, a back arrow and a way on. It decides nothing about the tour
 * itself and only reports presses through `onNext` and `onBack`.
 */
import { StyleSheet, View } from 'react-native';
import { T } from '../i18n';
import {
  fixedColors,
  IconButton,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  uiColors,
  WHITE,
} from '../kit';
import { ArrowLeftwardDynamicSvg } from '../kit/icons';
import type { TipTexts } from './use-tip-texts';

interface TipFooterProps {
  texts: TipTexts;
  /** Of the step among those that come, or 0 for the greeting. */
  position: number;
  /**
   * How many steps come after the greeting, which is not counted.
   */
  count: number;
  onNext(): void;
  onBack(): void;
}

/** The ways on, back and out of a tour. */
export function TipFooter({ texts, position, count, onNext, onBack }: TipFooterProps) {
  const { positive, positiveEmoji, singlePositive, negative } = texts;
  // Comes before any look at `position`, so such a step shows neither count nor back button.
  if (singlePositive !== '') {
    return (
      <View style={styles.footer}>
        <NextButton emoji={positiveEmoji} text={singlePositive} onPress={onNext} isWide />
      </View>
    );
  }
  // Skipping shares `onBack` with the arrow: going back from the greeting leads before the first
  // step, which ends the tour. At position 1 the arrow is shown but disabled, so nobody returns to
  // the greeting. With position 2 and count 5 the row shows 2, the word between, and 5.
  return (
    <View style={styles.footer}>
      {position === 0 ? (
        <Touchable onPress={onBack} style={styles.skip}>
          <ThemedText value={negative} style={[styles.quiet, styles.strong]} />
        </Touchable>
      ) : (
        <ThemedText value={`${position} ${T('tip-of')} ${count}`} style={styles.quiet} />
      )}
      <View style={styles.room} />
      {position > 0 && (
        <IconButton
          Icon={ArrowLeftwardDynamicSvg}
          label={T('tip-back')}
          fill={WHITE}
          disabled={position === 1}
          onPress={onBack}
          style={[styles.back, position === 1 && styles.disabled]}
        />
      )}
      <NextButton emoji={positiveEmoji} text={positive} onPress={onNext} />
    </View>
  );
}

interface NextButtonProps {
  emoji: string;
  text: string;
  onPress(): void;
  isWide?: boolean;
}

/**
 * When wide it borrows the `room` style, which elsewhere is the empty space that pushes the
 * buttons to the right.
 */
const NextButton = ({ emoji, text, onPress, isWide }: NextButtonProps) => (
  <Touchable feedback="shade" onPress={onPress} style={[styles.next, isWide && styles.room]}>
    {emoji !== '' && <ThemedText value={emoji} style={styles.quiet} />}
    <ThemedText value={text} numberOfLines={1} style={styles.nextText} />
  </Touchable>
);

/**
 * Padding on either side of the label, so the button grows with its text instead of having a fixed
 * width.
 */
const NEXT_SIDES = 44;

const styles = StyleSheet.create({
  footer: { height: 88, paddingHorizontal: space.l, flexDirection: 'row', alignItems: 'center' },
  room: { flex: 1 },
  quiet: { ...textStyles.label, color: uiColors.gray2 },
  strong: { fontWeight: '500' },
  skip: { height: 40, justifyContent: 'center' },
  back: {
    width: 40,
    height: 40,
    marginRight: space.xs,
    backgroundColor: fixedColors.tipBack,
  },
  disabled: { opacity: 0.2 },
  next: {
    height: 40,
    paddingHorizontal: NEXT_SIDES,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xs,
    borderRadius: radius.s,
    backgroundColor: fixedColors.application,
  },
  nextText: { ...textStyles.label, fontWeight: '500', color: WHITE },
});
