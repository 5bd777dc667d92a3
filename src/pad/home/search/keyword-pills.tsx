/*
 * Draws earlier search texts as a row of pills, each with one button to search again and one to
 * forget the text. The parent owns the keywords and changes them through the callbacks; the only
 * state here is the measured width, which decides between one line and several.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { T } from '../../i18n';
import {
  IconButton,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { CloseDynamicSvg } from '../../kit/icons';

interface KeywordPillsProps {
  /**
   * Each keyword is also the React key of its pill, so none may occur twice.
   */
  keywords: readonly string[];
  onKeywordPress: (keyword: string) => void;
  onKeywordDelete: (keyword: string) => void;
}

/** In less room they take several lines. */
const ONE_LINE = 720;

/** Long keywords give way first. */
const shrinking = ({ length }: string) => (length > 2 ? (length - 2) ** 0.75 : 0);

/** What was searched for before, to be searched for again. */
export function KeywordPills({ keywords, onKeywordPress, onKeywordDelete }: KeywordPillsProps) {
  const { themeColors } = useAppThemeDesign();
  // Starts at the limit itself, and 720 < 720 is false, so the first render is one line until
  // onLayout reports the real width.
  const [width, setWidth] = useState(ONE_LINE);
  // On one line, pills shrink by their length: 18 characters give 16 ** 0.75 = 8, while one or two
  // give 0 and keep their width.
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.pills, width < ONE_LINE && styles.severalLines]}
    >
      {keywords.map((keyword) => (
        <View
          key={keyword}
          style={[
            styles.pill,
            { backgroundColor: themeColors.background_3, flexShrink: shrinking(keyword) },
          ]}
        >
          <Touchable feedback="fade" onPress={() => onKeywordPress(keyword)} style={styles.label}>
            <ThemedText
              value={keyword}
              numberOfLines={1}
              ellipsizeMode="middle"
              style={textStyles.note}
            />
          </Touchable>
          <IconButton
            Icon={CloseDynamicSvg}
            label={T('home-search-forget', { keyword })}
            fill={themeColors.fill_2}
            width={16}
            onPress={() => onKeywordDelete(keyword)}
          />
        </View>
      ))}
    </View>
  );
}

/**
 * The minWidth of 64 bounds the shrinking, so a squeezed pill keeps some room for its text and its
 * button.
 */
const styles = StyleSheet.create({
  pills: { flexDirection: 'row', gap: space.xs, paddingBottom: space.m },
  severalLines: { flexWrap: 'wrap' },
  pill: {
    minWidth: 64,
    height: 32,
    paddingLeft: space.s,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: radius.round,
  },
  label: { flexShrink: 1, maxWidth: 300, height: '100%', justifyContent: 'center' },
});
