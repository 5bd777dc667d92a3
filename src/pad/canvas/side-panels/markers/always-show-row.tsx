import { StyleSheet, View } from 'react-native';
import { space, ThemedText, Touchable, textStyles, useAppThemeDesign } from '../../../kit';
import { CheckboxOnSvg, CheckboxSvg } from '../../../kit/icons';

interface AlwaysShowRowProps {
  text: string;
  isOn: boolean;
  /** Parts the row from the list above it. */
  hasLine?: boolean;
  /** Otherwise only the box beside the text answers to a tap. */
  isWholeRowPressed?: boolean;
  onPress(): void;
}

/** Whether markers are on the canvas also while their panel is closed. */
export function AlwaysShowRow(props: AlwaysShowRowProps) {
  const { text, isOn, hasLine = true, isWholeRowPressed = false, onPress } = props;
  const { themeColors } = useAppThemeDesign();
  const Mark = isOn ? CheckboxOnSvg : CheckboxSvg;
  const label = (
    <ThemedText
      value={text}
      numberOfLines={2}
      style={[styles.text, { color: themeColors.fill_1 }]}
    />
  );
  return (
    <View
      style={[styles.row, { borderTopColor: hasLine ? themeColors.background_7 : 'transparent' }]}
    >
      <Touchable
        role="checkbox"
        aria-checked={isOn}
        aria-label={text}
        onPress={onPress}
        style={[styles.box, isWholeRowPressed && styles.whole]}
      >
        <Mark fill={isOn ? themeColors.plim_blue : themeColors.fill_2} width={22} />
        {isWholeRowPressed && label}
      </Touchable>
      {!isWholeRowPressed && label}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: 64, flexDirection: 'row', alignItems: 'center', borderTopWidth: 1 },
  box: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    paddingLeft: space.m,
    paddingRight: space.xs,
  },
  whole: { flex: 1 },
  text: { flex: 1, marginRight: space.m, ...textStyles.note },
});
