import { StyleSheet } from 'react-native';
import { colors, PhoneText, radius, space, Touchable, textStyles } from '../../kit';

interface ChannelItemProps {
  title: string;
  selected: boolean;
  click: () => void;
}

export const ChannelItem = ({ title, selected, click }: ChannelItemProps) => (
  <Touchable
    feedback="tint"
    aria-current={selected || undefined}
    onPress={click}
    style={[styles.row, selected && styles.selected]}
  >
    <PhoneText numberOfLines={1} style={[styles.title, selected && styles.selectedTitle]}>
      {title}
    </PhoneText>
  </Touchable>
);

const styles = StyleSheet.create({
  row: {
    height: 48,
    width: (PHONE__WIDTH__ * 310) / 375,
    justifyContent: 'center',
    paddingHorizontal: space.l,
  },
  selected: {
    backgroundColor: colors.blue,
    borderTopRightRadius: radius.round,
    borderBottomRightRadius: radius.round,
    // The round end stays in sight beside the panel of boards.
    width: (PHONE__WIDTH__ * 310) / 375 - space.m,
  },
  title: { ...textStyles.label, maxWidth: 262 },
  selectedTitle: { color: colors.white, fontWeight: '500' },
});
