/*
 * Draws a join code as a row of ten places with hyphens between the groups, so that '12345'
 * appears as 123-45·-····. It only displays, and is hidden from accessibility because the text
 * field laid over it carries the same code.
 */
import { StyleSheet, View } from 'react-native';
import { space, ThemedText, useAppThemeDesign } from '../../../kit';
import { CODE_LENGTH } from './join-code';

/** A hyphen follows the digits at these places. */
const GROUP_ENDS = [2, 5];

const DIGIT_SIZE = 28;
const DOT_SIZE = 42;

/** The digits of a join code in groups of 3, 3 and 4, also those that are still to come. */
export function Cells({ code }: { code: string }) {
  const { themeColors } = useAppThemeDesign();
  const cell = (key: string, text: string, style: object) => (
    <View key={key} style={styles.cell}>
      <ThemedText value={text} style={style} />
    </View>
  );
  return (
    <View aria-hidden style={styles.row}>
      {Array.from({ length: CODE_LENGTH }, (_, place) => {
        // Past the end of the code this is undefined, which picks the dot. A '0' is a non-empty
        // string and still counts as a digit.
        const digit = code[place];
        const digitCell = digit
          ? cell(`${place}`, digit, styles.digit)
          : cell(`${place}`, '·', [styles.empty, { color: themeColors.fill_14 }]);
        const hyphen = [styles.digit, { color: themeColors.fill_15 }];
        // The added hyphen keeps the keys apart: place 2 yields '2' and '2-'.
        return GROUP_ENDS.includes(place) ? [digitCell, cell(`${place}-`, '-', hyphen)] : digitCell;
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: space.xs,
  },
  cell: { width: DIGIT_SIZE, flexShrink: 1, alignItems: 'center', justifyContent: 'center' },
  digit: { fontSize: DIGIT_SIZE, fontWeight: '500' },
  empty: { fontSize: DOT_SIZE, fontWeight: '900' },
});
