/*
 * Lays out one row of the settings, with its texts on the left and one control for them. A switch
 * turns the whole row into the control, while a button or a menu is a separate part of a row that
 * does not react itself. On narrow screens a menu moves below the texts, and the width given to
 * the texts follows from that.
 */
import { StyleSheet, View } from 'react-native';
import {
  SwitchMark,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  useIsNarrow,
} from '../../kit';
import { type RowAction, RowButton, RowDropdown, type RowMenu } from './controls';

interface RowSwitch {
  /**
   * The row does not change this itself. It reports the opposite value and shows it once the
   * caller passes it back.
   */
  activeValue: boolean;
  onSwitchChanged: (value: boolean) => void;
}

interface SettingTexts {
  text: string;
  info?: string;
}

/**
 * Exactly one of the three controls has to be given. The others are declared as `undefined` so
 * that all three can be read from the props before it is known which one is there.
 */
export type SettingOptionRowProps = SettingTexts &
  (
    | { switchInfo: RowSwitch; action?: undefined; dropdownInfo?: undefined }
    | { action: RowAction; switchInfo?: undefined; dropdownInfo?: undefined }
    | { dropdownInfo: RowMenu; switchInfo?: undefined; action?: undefined }
  );

/** A setting with what it is set to, or something that can be done about it. */
export function SettingOptionRow(props: SettingOptionRowProps) {
  const { text, info, switchInfo, action, dropdownInfo } = props;
  const { themeColors } = useAppThemeDesign();
  const isNarrow = useIsNarrow();
  const row = [styles.row, { borderBottomColor: themeColors.background_2 }];
  // Texts get 55% of the width only when a menu stands beside them. With a switch, a button or a
  // menu below them they may take 80%.
  const texts = <SettingTextsView text={text} info={info} isWide={isNarrow || !dropdownInfo} />;
  // A press anywhere on the row switches, so the mark needs no handler and only shows the state.
  if (switchInfo) {
    const { activeValue, onSwitchChanged } = switchInfo;
    return (
      <Touchable
        role="switch"
        aria-checked={activeValue}
        aria-label={text}
        onPress={() => onSwitchChanged(!activeValue)}
        style={row}
      >
        {texts}
        <SwitchMark isOn={activeValue} onColor={themeColors.plim_blue} />
      </Touchable>
    );
  }
  // Only a menu is moved below the texts; a button stays beside them even on narrow screens.
  return (
    <View style={[row, isNarrow && dropdownInfo && styles.narrow]}>
      {texts}
      {action && <RowButton {...action} name={text} />}
      {dropdownInfo && <RowDropdown {...dropdownInfo} name={text} />}
    </View>
  );
}

function SettingTextsView({ text, info, isWide }: SettingTexts & { isWide: boolean }) {
  const { themeColors } = useAppThemeDesign();
  return (
    <View style={isWide ? styles.wideTexts : styles.texts}>
      <ThemedText value={text} numberOfLines={1} style={styles.title} />
      {info && <ThemedText value={info} style={[textStyles.note, { color: themeColors.fill_2 }]} />}
    </View>
  );
}

/**
 * The rows have a least height and not a fixed one, because `info` may run over several lines.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.m,
    paddingVertical: space.xs,
    borderBottomWidth: 2,
  },
  /** The menu below the texts. */
  narrow: { flexDirection: 'column', alignItems: 'flex-start', gap: space.s },
  texts: { flexShrink: 1, maxWidth: '55%', gap: space.xxs },
  wideTexts: { flexShrink: 1, maxWidth: '80%', gap: space.xxs },
  title: { ...textStyles.label, fontWeight: '500' },
});
