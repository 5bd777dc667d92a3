import { useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View, type ViewStyle } from 'react-native';
import { RCTStickerModalView } from '#native/views/marker-modals';
import { radius, TapGuard, Touchable, useAppThemeDesign } from '../../kit';
import { useAddStickerAnnotation, useShowStickerModal } from '../annotations';
import { EmojiSource, getEmojiDescription } from './emoji-source';

/** The stickers to choose from, beside the place that was tapped. */
export function StickerPicker() {
  const isShown = useShowStickerModal();
  const layer = useRef<View>(null);
  const [picked, setPicked] = useState<{ at: number; place: ViewStyle }>();
  const guard = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
    layer.current?.measureInWindow((left, top) =>
      setPicked({
        at: Date.now(),
        place: { left: pageX - left - CELL / 2, top: pageY - top - CELL / 2 },
      }),
    );
  return (
    <View ref={layer} pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      <RCTStickerModalView style={StyleSheet.absoluteFill}>
        {isShown && <Stickers onPick={guard} />}
      </RCTStickerModalView>
      {picked && <TapGuard key={picked.at} style={[styles.guard, picked.place]} />}
    </View>
  );
}

function Stickers({ onPick }: { onPick: (event: GestureResponderEvent) => void }) {
  const { background_1: backgroundColor, fill_8: borderColor } = useAppThemeDesign().themeColors;
  const addSticker = useAddStickerAnnotation();
  return (
    <View nativeID="plim-sticker-view" style={[styles.column, { backgroundColor, borderColor }]}>
      {EmojiSource.map(({ message, icon }) => (
        <Touchable
          key={message}
          feedback="tint"
          aria-label={getEmojiDescription(message)}
          onPress={(event) => {
            onPick(event);
            addSticker(message);
          }}
          style={styles.cell}
        >
          {icon}
        </Touchable>
      ))}
    </View>
  );
}

const CELL = 40;
const ENDS = 7;
const SIDE = 3;

const styles = StyleSheet.create({
  guard: { position: 'absolute', width: CELL, height: CELL },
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
