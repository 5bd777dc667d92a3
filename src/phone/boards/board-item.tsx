/*
 * Draws one tile: a frame, the picture or its placeholder, a badge with the page count and a bar
 * with the name. All sizes of the picture and the tile follow from the width, by the fixed scale
 * of a board. The picture is laid out from the start, and the placeholder lies above it until the
 * picture reports that it has loaded. A failed load brings the placeholder back.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Picture } from '#common/kit';
import { T } from '../i18n';
import { colors, HAIRLINE, PhoneText, radius, space, Touchable, textStyles } from '../kit';
import { BoardPlaceholder } from './board-placeholder';

interface BoardItemProps {
  width: number;
  /** Of the picture; the empty text for none. */
  uri: string;
  selected?: boolean;
  showBoardName?: boolean;
  boardName?: string;
  /** Names a tile without its name bar. */
  label?: string;
  /**
   * The badge appears from two pages on; none or one leaves the tile without it.
   */
  pageCount?: number;
  /** In the list; tiles of the left column stand off from the edge. */
  index?: number;
  /** Whether the tile dims while it is pressed. */
  feedback?: boolean;
  /**
   * Without it the tile is disabled and takes the role of an image instead of a button.
   */
  click?: () => void;
}

/** A board or a page as a picture to tap. */
export const BoardItem = memo(function BoardItem(props: BoardItemProps) {
  const { width, uri, selected, showBoardName, pageCount = 0, index = 0, feedback, click } = props;
  // Not reset when another uri comes, so the placeholder stays away between two pictures unless
  // the new one fails. An empty uri shows the placeholder whatever this says.
  const [isPreviewShown, setIsPreviewShown] = useState(false);
  // An empty name counts as none, like a missing one.
  const name = props.boardName || T('BoardItem', { id: 'Untitled' });
  const height = width / PHONE__BOARD_SCALE__;
  // A tile 181 wide has a picture 165 wide; if the tile is 120 high, the picture is 100 high.
  const picture = { width: (width * 165) / 181, height: (height * 5) / 6 };
  return (
    <Touchable
      feedback={feedback ? 'dim' : 'none'}
      onPress={click}
      role={click ? 'button' : 'img'}
      disabled={!click}
      aria-label={showBoardName ? undefined : props.label}
      aria-current={selected || undefined}
      style={[styles.tile, { width, height, marginLeft: index % 2 === 1 ? 0 : LEFT }]}
    >
      <View style={[styles.frame, selected && styles.selected]} />
      {uri !== '' && (
        <Picture
          uri={uri}
          fit="contain"
          onLoad={() => setIsPreviewShown(true)}
          onError={() => setIsPreviewShown(false)}
          style={[styles.picture, picture]}
        />
      )}
      {!(isPreviewShown && uri) && (
        <View style={[styles.picture, styles.placeholder, picture]}>
          <BoardPlaceholder />
        </View>
      )}
      {pageCount > 1 && <PageCount count={pageCount} />}
      {showBoardName && (
        <View style={styles.nameBar}>
          <PhoneText numberOfLines={1} style={styles.name}>
            {name}
          </PhoneText>
        </View>
      )}
    </Touchable>
  );
});

/**
 * The highest count that is written, in smaller type: 99 stays 99, while 100 and 250 both read
 * 100.
 */
const MOST = 100;

const PageCount = ({ count }: { count: number }) => (
  <View aria-hidden style={styles.badge}>
    <View style={styles.badgeBack} />
    <View style={styles.badgeFront}>
      <PhoneText style={[styles.count, count >= MOST && styles.smallCount]}>
        {Math.min(count, MOST)}
      </PhoneText>
    </View>
  </View>
);

/**
 * Margin of the tiles at even places: 0 and 2 get it, 1 and 3 do not. A tile without an index
 * counts as 0.
 */
const LEFT = 9.5;
const FRAME = 4;
/**
 * Side of both sheets of the badge. They lie in opposite corners of a box of 32, so 6 of the back
 * one show at the top and at the right.
 */
const SHEET = 26;
const SMALL_COUNT = 10;

const styles = StyleSheet.create({
  tile: { alignItems: 'center', justifyContent: 'center' },
  frame: {
    position: 'absolute',
    top: FRAME,
    left: FRAME,
    right: FRAME,
    bottom: FRAME,
    borderRadius: radius.m + FRAME,
    borderWidth: 1,
    borderColor: colors.border,
    backgroundColor: colors.white,
  },
  selected: { borderWidth: 2, borderColor: colors.blue, backgroundColor: colors.chosen },
  picture: { position: 'absolute', borderRadius: radius.m },
  placeholder: { overflow: 'hidden' },
  badge: { position: 'absolute', left: 13, top: 8, width: 32, height: 32 },
  badgeBack: {
    position: 'absolute',
    right: 0,
    top: 0,
    width: SHEET,
    height: SHEET,
    borderRadius: radius.s,
    backgroundColor: colors.badgeBack,
  },
  badgeFront: {
    position: 'absolute',
    left: 0,
    bottom: 0,
    width: SHEET,
    height: SHEET,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.badge,
  },
  count: { ...textStyles.note, fontWeight: '500', color: colors.white },
  smallCount: { fontSize: SMALL_COUNT },
  nameBar: {
    position: 'absolute',
    left: space.s,
    right: space.s,
    bottom: space.xs,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: HAIRLINE,
    borderTopColor: colors.border,
    borderBottomLeftRadius: radius.m,
    borderBottomRightRadius: radius.m,
    backgroundColor: colors.veil,
  },
  name: { ...textStyles.note, maxWidth: '75%' },
});
