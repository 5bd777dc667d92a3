/*
 * Lets the user type a join code into a text field whose own text is hidden, and draws the code
 * above it as a row of cells. The field lies across the whole box and takes the touches, as the
 * cells let them through. The code itself is held by the parent: each change goes out through
 * `onChange` and comes back as `code`, from which the cells are drawn. Only the focus is kept
 * here.
 */
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { T } from '../i18n';
import { colors, noFocusRing, PhoneText, radius, space } from '../kit';
import { CODE_LENGTH } from './use-join-by-code';

interface CodeBoxProps {
  code: string;
  /**
   * Gets the whole text of the field, not just the last digit.
   */
  onChange: (code: string) => void;
  /**
   * Submitting doesn't take the focus from the field, so the user can go on typing after a failed
   * attempt.
   */
  onSubmit: () => void;
}

/** Takes the digits of a code and shows them in groups, with those that are still to come. */
export function CodeBox({ code, onChange, onSubmit }: CodeBoxProps) {
  const [isFocused, setIsFocused] = useState(false);
  const join = T('JoinBoardPage', { id: 'Join' });
  return (
    <View style={[styles.box, isFocused && styles.focused]}>
      <TextInput
        aria-label={T('JoinBoardPage', { id: 'PleaseEnterCode' })}
        value={code}
        onChangeText={onChange}
        onSubmitEditing={onSubmit}
        submitBehavior="submit"
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        autoFocus
        maxLength={CODE_LENGTH}
        keyboardType="number-pad"
        returnKeyType="join"
        returnKeyLabel={join}
        autoComplete="off"
        autoCorrect={false}
        contextMenuHidden
        caretHidden
        style={[StyleSheet.absoluteFill, styles.input, noFocusRing]}
      />
      <View aria-hidden style={styles.cells}>
        {Array.from({ length: CODE_LENGTH }, (_, place) => (
          <Cell
            // biome-ignore lint/suspicious/noArrayIndexKey: a digit is what stands at its place.
            key={place}
            digit={code[place]}
            isNext={isFocused && place === code.length}
            endsGroup={GROUP_ENDS.includes(place)}
          />
        ))}
      </View>
    </View>
  );
}

/** A dash follows the digits at these places. */
const GROUP_ENDS = [2, 5];

interface CellProps {
  /**
   * Undefined for places beyond the typed code, which then show a dot.
   */
  digit: string | undefined;
  /**
   * Marks the dot that the next digit will replace. With three digits typed it is the cell at
   * place 3; with a full code no cell matches.
   */
  isNext: boolean;
  endsGroup: boolean;
}

const Cell = ({ digit, isNext, endsGroup }: CellProps) => (
  <>
    <View style={styles.cell}>
      {digit ? (
        <PhoneText allowFontScaling={false} style={styles.digit}>
          {digit}
        </PhoneText>
      ) : (
        <View style={[styles.dot, isNext && styles.next]} />
      )}
    </View>
    {endsGroup && <View style={styles.dash} />}
  </>
);

const LEAST_SIZE = 1;
/**
 * Both the font size of a digit and the width of its cell. A dot's cell is as wide, so the row
 * doesn't shift while typing, and font scaling is off so that a digit keeps to this size.
 */
const DIGIT = 24;
const DOT = 6;

const styles = StyleSheet.create({
  box: {
    height: 60,
    borderWidth: 1,
    borderRadius: radius.m,
    borderColor: colors.edge,
    backgroundColor: colors.white,
  },
  focused: { borderColor: colors.blue },
  /** The cells alone show the code. What can't be seen at all gets no touches on some devices. */
  input: {
    color: colors.white,
    backgroundColor: colors.white,
    borderRadius: radius.m,
    fontSize: LEAST_SIZE,
  },
  cells: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  cell: { width: DIGIT, alignItems: 'center' },
  digit: { fontSize: DIGIT, fontWeight: '500', fontVariant: ['tabular-nums'] },
  dot: { width: DOT, height: DOT, borderRadius: radius.round, backgroundColor: colors.faint },
  next: { backgroundColor: colors.blue },
  dash: {
    width: space.xs,
    height: 2,
    marginHorizontal: space.xxs,
    borderRadius: radius.round,
    backgroundColor: colors.faint,
  },
});
