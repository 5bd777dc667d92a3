import { StyleSheet, View } from 'react-native';
import { isRecentChannel, isSearchChannel } from '#core';
import { useActiveChannelId } from '../../accessors';
import {
  IconButton,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import type { IconView } from '../../kit/icons';
import { RowLabel } from '../row-label';

export interface ChannelRowProps {
  id: string;
  label: string;
  LeftSource?: IconView;
  RightSource?: IconView;
  onItemClick: (id: string) => void;
  onRightIconClick?: () => void;
  rightLabel?: string;
  /** Boards are held over the row. */
  isCatching?: boolean;
}

/** The recent boards are what the search starts from. */
const isSameRow = (id: string, activeChannelId: string) =>
  id === activeChannelId || (isSearchChannel(id) && isRecentChannel(activeChannelId));

/** A row of the column, lit up while it is open or boards are about to be dropped on it. */
export function ChannelRow({
  id,
  label,
  LeftSource,
  RightSource,
  onItemClick,
  onRightIconClick,
  rightLabel = '',
  isCatching = false,
}: ChannelRowProps) {
  const { themeColors } = useAppThemeDesign();
  const isActive = isSameRow(id, useActiveChannelId().activeChannelId);
  const isLit = isActive || isCatching;
  return (
    <View style={[styles.row, isLit && { backgroundColor: themeColors.background_10 }]}>
      <Touchable
        feedback={isLit ? 'none' : 'tint'}
        aria-label={label}
        aria-current={isActive ? 'page' : undefined}
        onPress={() => onItemClick(id)}
        style={styles.button}
      />
      <RowLabel style={styles.main}>
        {LeftSource && <LeftSource fill={isLit ? themeColors.plim_blue : themeColors.fill_9} />}
        <ThemedText
          value={label}
          numberOfLines={1}
          style={[textStyles.label, isLit && { color: themeColors.fill_13 }]}
        />
      </RowLabel>
      {RightSource && (
        <IconButton Icon={RightSource} label={rightLabel} width={20} onPress={onRightIconClick} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    height: 48,
    paddingRight: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: radius.s,
  },
  /** The whole row; what else can be pressed in it lies above. */
  button: { ...StyleSheet.absoluteFill, borderRadius: radius.s },
  main: { flex: 1, paddingHorizontal: space.m },
});
