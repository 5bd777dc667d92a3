/*
 * Draws a row for all stickers and one for each kind on offer, with the number of stickers in
 * each, and hands a press on to its parent. The chosen kind belongs to the parent; only whether
 * the box is unfolded is kept here. Folding it therefore leaves the choice as it is.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StickerAnnotation } from '#core';
import { T } from '../../../i18n';
import { radius, space, Touchable, useAppThemeDesign } from '../../../kit';
import { ArrowDownDynamicSvg } from '../../../kit/icons';
import { EmojiSource, getEmojiDescription } from '../../stickers';
import { StickerKinds } from '../../stickers/emoji-source';
import { StickerKindRow } from './sticker-kind-row';
import { countKind } from './sticker-sections';

interface KindBoxProps {
  /**
   * Expected before they are narrowed by kind, or the rows that are not chosen would count too
   * few.
   */
  stickers: readonly StickerAnnotation[];
  kind: string;
  onChoose(kind: string): void;
}

/**
 * Folded, the box shows this many kinds below the row for all, four rows together. Unfolded,
 * `slice` gets undefined as its end and runs through to the last kind.
 */
const FEW = 3;

/** Chooses the kind of sticker that is listed, and tells how many there are of each. */
export function KindBox({ stickers, kind, onChoose }: KindBoxProps) {
  const { themeColors } = useAppThemeDesign();
  const [isExpanded, setExpanded] = useState(false);
  // Builds the props that the row for all and the rows of single kinds share, so both are counted
  // and marked active by the same rule.
  const rowOf = (of: string) => ({
    isActive: of === kind,
    count: countKind(stickers, of),
    onClick: () => onChoose(of),
  });
  return (
    <View style={[styles.box, { borderColor: themeColors.background_7 }]}>
      <StickerKindRow title={T('sticker-panel-all-sticker')} {...rowOf(StickerKinds.ALL)} />
      {EmojiSource.slice(0, isExpanded ? undefined : FEW).map(({ message, icon }) => (
        <StickerKindRow
          key={message}
          icon={icon}
          title={getEmojiDescription(message)}
          {...rowOf(message)}
        />
      ))}
      <Touchable
        feedback="tint"
        aria-label={T('sticker-panel-action', { id: isExpanded ? 'less' : 'more' })}
        aria-expanded={isExpanded}
        onPress={() => setExpanded(!isExpanded)}
        style={styles.expand}
      >
        <ArrowDownDynamicSvg
          fill={themeColors.fill_2}
          width={18}
          style={isExpanded && styles.turned}
        />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    marginTop: space.xxs,
    marginHorizontal: space.m,
    paddingTop: space.xs,
    borderWidth: 1,
    borderRadius: radius.m,
  },
  expand: { height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: radius.m },
  turned: { transform: [{ rotate: '180deg' }] },
});
