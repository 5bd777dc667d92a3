import { StyleSheet, View } from 'react-native';
import { annotationType } from '#core';
import { RCTStickerModalView } from '#native/views/marker-modals';
import { radius, Touchable, useAppThemeDesign } from '../../kit';
import { useAddStickerAnnotation, useReadStickers, useShowStickerModal } from '../annotations';
import { EmojiSource, getEmojiDescription } from './emoji-source';

/** The stickers to choose from, beside the place that was tapped. */
export function StickerPicker() {
  const isShown = useShowStickerModal();
  return (
    <RCTStickerModalView style={StyleSheet.absoluteFill}>
      {isShown && <Stickers />}
    </RCTStickerModalView>
  );
}

function Stickers() {
  const { background_1: backgroundColor, fill_8: borderColor } = useAppThemeDesign().themeColors;
  const addSticker = useAddStickerAnnotation();
  const readStickers = useReadStickers();
  const add = (message: string) =>
    addSticker(message, ({ errMsg, data }) => {
      // Nobody needs to be told of an own sticker.
      if (errMsg === 'success' && data.type === annotationType.Sticker) readStickers(data.order);
    });
  return (
    <View nativeID="plim-sticker-view" style={[styles.column, { backgroundColor, borderColor }]}>
      {EmojiSource.map(({ message, icon }) => (
        <Touchable
          key={message}
          feedback="tint"
          aria-label={getEmojiDescription(message)}
          onPress={() => add(message)}
          style={styles.cell}
        >
          {icon}
        </Touchable>
      ))}
    </View>
  );
}

const ENDS = 7;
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
    width: 40,
    height: 40,
    marginLeft: SIDE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.s,
  },
});
