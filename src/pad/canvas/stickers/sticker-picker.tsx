/*
 * Shows a column of stickers inside a native view while the state asks for it, and adds the one
 * that is pressed. The native view stays mounted; only its contents come and go.
 */
import { StyleSheet, View } from 'react-native';
import { RCTStickerModalView } from '#native/views/marker-modals';
import { radius, Touchable, useAppThemeDesign } from '../../kit';
import { useAddStickerAnnotation, useShowStickerModal } from '../annotations';
import { EmojiSource, getEmojiDescription } from './emoji-source';

/** The stickers to choose from, beside the place that was tapped. */
export function StickerPicker() {
  const isShown = useShowStickerModal();
  return (
    <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      <RCTStickerModalView style={StyleSheet.absoluteFill}>
        {isShown && <Stickers />}
      </RCTStickerModalView>
    </View>
  );
}

/**
 * Doesn't hide itself after a press: that is up to the state that `StickerPicker` reads.
 */
function Stickers() {
  const { background_1: backgroundColor, fill_8: borderColor } = useAppThemeDesign().themeColors;
  const addSticker = useAddStickerAnnotation();
  return (
    <View nativeID="plim-sticker-view" style={[styles.column, { backgroundColor, borderColor }]}>
      {EmojiSource.map(({ message, icon }) => (
        <Touchable
          key={message}
          feedback="tint"
          aria-label={getEmojiDescription(message)}
          onPress={() => addSticker(message)}
          style={styles.cell}
        >
          {icon}
        </Touchable>
      ))}
    </View>
  );
}

const CELL = 40;
/**
 * Six cells of 40, twice these 7 and two borders of 1 make the column's height of 256, so another
 * kind of sticker needs a greater height.
 */
const ENDS = 7;
/**
 * Centres a cell: 48 less two borders leaves 46, which is 3 + 40 + 3.
 */
const SIDE = 3;

const styles = StyleSheet.create({
  column: {
    position: 'absolute',
    width: 48,
    height: 256,
    paddingVertical: ENDS,
    borderWidth: 1,
    borderRadius: radius.s,
    boxShadow: '4px 10px 6px rgba(0, 0, 0, 0.06)',
  },
  cell: {
    width: CELL,
    height: CELL,
    marginLeft: SIDE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.s,
  },
});
