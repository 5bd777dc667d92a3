/*
 * Shows a small menu with one entry, which exports the board. It lies in a Cover that is given the
 * same onClose as the entry uses, and its position is counted from the safe area.
 */
import { StyleSheet, View } from 'react-native';
import { T } from '../../i18n';
import { Cover, colors, PhoneText, radius, space, Touchable, textStyles } from '../../kit';
import { ExportIcon } from '../../kit/icons';
import { useSafeArea } from '../use-safe-area';

interface ExportMenuProps {
  exportBoard: () => void;
  onClose: () => void;
}

/** What else can be done with the board, under its name. */
export function ExportMenu({ exportBoard, onClose }: ExportMenuProps) {
  const { top, side } = useSafeArea();
  return (
    <Cover onClose={onClose}>
      <View role="menu" style={[styles.menu, { top: TOP + top, left: LEFT + side }]}>
        <Touchable
          role="menuitem"
          feedback="tint"
          onPress={() => {
            // The menu closes as soon as this call returns, without waiting for the export to end.
            exportBoard();
            onClose();
          }}
          style={styles.item}
        >
          <ExportIcon width={20} color={colors.white} />
          <PhoneText style={styles.text}>{T('toast-exporting-pdf')}</PhoneText>
        </Touchable>
      </View>
    </Cover>
  );
}

/**
 * Equals HEIGHT in canvas-info-bar.tsx, so the menu starts right under the bar; the two have to
 * change together.
 */
const TOP = 48;
/**
 * The board's name begins after the back button, which is 64 wide, so the menu starts 4 further
 * left.
 */
const LEFT = 60;

const styles = StyleSheet.create({
  menu: {
    position: 'absolute',
    borderRadius: radius.m,
    backgroundColor: colors.dark,
    overflow: 'hidden',
  },
  item: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    paddingHorizontal: space.m,
  },
  text: { ...textStyles.note, color: colors.white },
});
