/*
 * Draws one row of the sidebar: a pressable title on a single line, which turns white on blue and
 * rounded at the right when selected. It keeps no state; the parent decides what is selected and
 * what a press does.
 */
import type { Ref } from 'react';
import { StyleSheet, type View } from 'react-native';
import { colors, PhoneText, radius, space, Touchable, textStyles } from '../../kit';
import { SIDEBAR_WIDTH } from './width';

interface ChannelItemProps {
  ref?: Ref<View>;
  title: string;
  selected: boolean;
  click: () => void;
}

export const ChannelItem = ({ ref, title, selected, click }: ChannelItemProps) => (
  <Touchable
    ref={ref}
    feedback={selected ? 'shade' : 'tint'}
    aria-current={selected || undefined}
    onPress={click}
    style={[styles.row, selected && styles.selected]}
  >
    <PhoneText numberOfLines={1} style={[styles.title, selected && styles.selectedTitle]}>
      {title}
    </PhoneText>
  </Touchable>
);

/**
 * The title's greatest width derives from this narrower row, so selecting a channel doesn't change
 * where its text is cut off.
 */
const SELECTED = SIDEBAR_WIDTH - space.m;

const styles = StyleSheet.create({
  row: {
    height: 48,
    width: SIDEBAR_WIDTH,
    justifyContent: 'center',
    paddingHorizontal: space.l,
  },
  selected: {
    backgroundColor: colors.blue,
    borderTopRightRadius: radius.round,
    borderBottomRightRadius: radius.round,
    // The round end stays in sight beside the panel of boards.
    width: SELECTED,
  },
  title: { ...textStyles.label, maxWidth: Math.min(262, SELECTED - space.l - space.xs) },
  selectedTitle: { color: colors.white, fontWeight: '500' },
});
