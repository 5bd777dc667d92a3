/*
 * Shows the current colour as one hex code or as three channels, depending on the chosen format.
 * Typing passes on only texts that already make a colour, while return or leaving the field also
 * passes on undefined. That lets the owner answer a bad text with a new turn, which brings the
 * valid colour back.
 */
import { StyleSheet, View } from 'react-native';
import { ColorFormats, useColorFormat } from '#core';
import { T } from '../../../i18n';
import { space, type ThemeName } from '../../../kit';
import { ColorFormatSelector } from './color-format-selector';
import { ColorTextInput } from './color-text-input';
import { channelsOf, fromChannels, fromHex, type PickedColor } from './hsv';

interface ColorFieldsProps {
  hex: string;
  /** Becomes another with each finished choice, on which all fields show the colour again. */
  turn: number;
  withTheme?: ThemeName;
  /** Nothing stands for a text that is no colour. */
  onPicked: (color: PickedColor | undefined) => void;
}

/** The colour as text, in the form that the user likes. */
export function ColorFields(props: ColorFieldsProps) {
  const isHex = useColorFormat() === ColorFormats.HEX;
  return (
    <View style={styles.row}>
      <ColorFormatSelector withTheme={props.withTheme} />
      {isHex ? <HexInput {...props} /> : <RgbInputs {...props} />}
    </View>
  );
}

const HexInput = ({ hex, turn, withTheme, onPicked }: ColorFieldsProps) => (
  <ColorTextInput
    label={T('toolbar-color-action', { id: 'code' })}
    value={hex}
    turn={turn}
    maxLength={7}
    withTheme={withTheme}
    onChange={(text) => {
      // An unfinished code is dropped in silence, or the field would be reset under the typing
      // hand. On return a missing sign is added first, so ff0000 is read as #ff0000.
      const color = fromHex(text);
      if (color) onPicked(color);
    }}
    onReturn={(text) => onPicked(fromHex(text.startsWith('#') ? text : `#${text}`))}
  />
);

/**
 * The order has to match that of channelsOf, since the index picks the channel.
 */
const channels = ['red', 'green', 'blue'] as const;

const RgbInputs = ({ hex, turn, withTheme, onPicked }: ColorFieldsProps) => (
  <View style={styles.channels}>
    {channels.map((channel, at) => {
      // Swaps one channel and keeps the two others of the current colour: for #0CC82D, 255 at
      // index 0 gives 255, 200, 45 and so #FFC82D.
      const colorWith = (text: string) => fromChannels(channelsOf(hex).with(at, text));
      return (
        <ColorTextInput
          key={channel}
          label={T('toolbar-color-action', { id: channel })}
          value={channelsOf(hex)[at] ?? ''}
          turn={turn}
          maxLength={3}
          isNumber
          withTheme={withTheme}
          onChange={(text) => {
            const color = colorWith(text);
            if (color) onPicked(color);
          }}
          onReturn={(text) => onPicked(colorWith(text))}
        />
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: space.m,
    paddingVertical: space.xs,
  },
  channels: { flexDirection: 'row', gap: space.xxs },
});
