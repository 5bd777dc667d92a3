/*
 * Draws the alert that offers a found board, with its name, its picture and two buttons. What the
 * buttons do comes from the hook, which also closes the alert, so nothing here pops the page.
 * Escape takes the same way as Cancel.
 */
import { StyleSheet } from 'react-native';
import { T } from '../i18n';
import { AlertPanel, Button, colors, PhoneText, space, textStyles } from '../kit';
import { type PageProps, page } from '../router';
import { BoardItem } from './board-item';
import { useOfferedBoard } from './use-offered-board';

/** Asks whether to open a board that was found by a link or a code. */
function OpenBoardAlert({ board, byQRCode = false }: PageProps['OpenBoardAlert']) {
  const { open, cancel } = useOfferedBoard(board, byQRCode);
  const name = board.boardName || T('BoardItem', { id: 'Untitled' });
  return (
    <AlertPanel label={name} panelStyle={styles.panel} onEscape={cancel}>
      <PhoneText role="heading" numberOfLines={1} style={styles.name}>
        {name}
      </PhoneText>
      {/* Odd places in a list have no margin. */}
      <BoardItem width={TILE_WIDTH} label={name} uri={board.thumbnailUrlV2 ?? ''} index={1} />
      <Button text={T('OpenBoardAlert', { id: 'Open' })} onPress={open} style={styles.open} />
      <Button
        text={T('OpenBoardAlert', { id: 'Cancel' })}
        onPress={cancel}
        textStyle={styles.cancelText}
        style={styles.cancel}
      />
    </AlertPanel>
  );
}

/**
 * Follows the width of the phone: at 375 the tile is 310 - 48 = 262 wide.
 */
const TILE_WIDTH = (310 / 375) * PHONE__WIDTH__ - 48;

const styles = StyleSheet.create({
  panel: { alignItems: 'center', paddingVertical: space.m },
  name: { ...textStyles.title, marginHorizontal: space.l, marginBottom: space.s },
  open: { width: 263, maxWidth: '88%', minHeight: 44, marginTop: space.m },
  cancel: { minHeight: 40, marginTop: space.xs, backgroundColor: colors.clear },
  cancelText: { color: colors.text },
});

/**
 * The gesture is off. Cancel does more than close the alert, as it also lists the declined board.
 */
export const openBoardAlert = page(
  { key: 'OpenBoardAlert', type: 'alert', gestureEnabled: false },
  OpenBoardAlert,
);
