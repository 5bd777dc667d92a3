/*
 * Draws one row of a sticker list: who reacted, how long ago and, if given, on which page. A
 * touchable fills the whole row and is drawn first, with the contents laid over it; the texts let
 * touches fall through to it, while the menu of an own sticker takes its own. The row keeps no
 * state: the caller says what is active or unread and learns of a press through `onSelect`.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StickerAnnotation } from '#core';
import { T } from '../../../i18n';
import {
  AvatarView,
  fixedColors,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { useDeleteStickerAnnotation } from '../../annotations';
import { DeletionMenu } from '../../comments/deletion-menu';
import { StickerPicture } from '../../stickers';

interface StickerItemProps {
  sticker: StickerAnnotation;
  /**
   * A finished text, not a time: as long as the words stay equal, `memo` sees no change in it.
   */
  age: string;
  /** Only where stickers of all pages are listed. */
  pageName?: string;
  /**
   * True adds the picture of the sticker after the text; false takes the wording for a single
   * kind, where no picture is drawn.
   */
  isOfAnyKind: boolean;
  isOwn: boolean;
  isUnread: boolean;
  /**
   * Tints the row. When false it becomes undefined for `aria-current`, so that the attribute is
   * left out.
   */
  isActive: boolean;
  /**
   * `memo` compares it by identity, so a function made anew at each drawing of the list would
   * redraw each row.
   */
  onSelect(sticker: StickerAnnotation): void;
}

/** A sticker in the list of all. */
export const StickerItem = memo((props: StickerItemProps) => {
  const { sticker, age, pageName, isOfAnyKind, isOwn, isUnread, isActive, onSelect } = props;
  const { themeColors } = useAppThemeDesign();
  const { creator, message } = sticker;
  // With `||` an empty name, too, gives way to the default one.
  const name = creator.displayName || T('default-name');
  const color = { color: themeColors.fill_1 };
  return (
    <View style={isActive && { backgroundColor: themeColors.background_10 }}>
      <Touchable
        feedback="tint"
        aria-current={isActive || undefined}
        aria-label={`${name} ${message}`}
        onPress={() => onSelect(sticker)}
        style={StyleSheet.absoluteFill}
      />
      <View pointerEvents="box-none" style={styles.item}>
        <View style={[styles.through, styles.who]}>
          <AvatarView avatar={creator} style={styles.avatar} />
          <ThemedText value={name} numberOfLines={1} style={[styles.name, color]} />
          <ThemedText
            value={T(isOfAnyKind ? 'sticker-panel-reacted' : 'sticker-panel-reacted-this')}
            numberOfLines={1}
            style={[textStyles.note, color]}
          />
          {isOfAnyKind && <StickerPicture message={message} size={16} />}
        </View>
        {isOwn && <StickerMenu sticker={sticker} />}
      </View>
      <View style={[styles.through, styles.where]}>
        <ThemedText value={age} numberOfLines={1} style={styles.note} />
        {pageName !== undefined && (
          <>
            <ThemedText value=" | " style={styles.note} />
            <ThemedText value={pageName} numberOfLines={1} style={[styles.note, styles.page]} />
          </>
        )}
      </View>
      {isUnread && (
        <View aria-label={T('sticker-panel-action', { id: 'unread' })} style={styles.dot} />
      )}
      <View style={[styles.line, { backgroundColor: themeColors.background_7 }]} />
    </View>
  );
});

/**
 * A component of its own, so that the hook for deleting runs only in rows that show the menu. The
 * menu's `onAnswer` is handed on to the deletion.
 */
function StickerMenu({ sticker }: { sticker: StickerAnnotation }) {
  const deleteSticker = useDeleteStickerAnnotation();
  return (
    <DeletionMenu
      text={T('sticker-panel-delete')}
      onDelete={(onAnswer) => deleteSticker(sticker, onAnswer)}
      label={T('sticker-panel-action', { id: 'menu' })}
    />
  );
}

const DOT = 6;
/**
 * Used twice: as the width of the avatar and in the left margin of the second line, which adds the
 * same spaces as the first and so begins right under the name.
 */
const AVATAR = 32;

const styles = StyleSheet.create({
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    marginTop: space.m,
    marginHorizontal: space.m,
  },
  /** A touch on it selects the sticker. */
  through: { pointerEvents: 'none', flexDirection: 'row', alignItems: 'center' },
  who: { flex: 1, gap: space.xs },
  avatar: { width: AVATAR },
  name: { maxWidth: 150, ...textStyles.note, fontWeight: '500' },
  where: { marginLeft: space.m + AVATAR + space.xs, marginRight: space.m, marginBottom: space.m },
  note: { ...textStyles.small, color: fixedColors.smallText },
  page: { maxWidth: '40%' },
  dot: {
    position: 'absolute',
    left: 5,
    top: 30,
    width: DOT,
    height: DOT,
    borderRadius: radius.round,
    backgroundColor: fixedColors.destructive,
  },
  line: { height: 1 },
});
