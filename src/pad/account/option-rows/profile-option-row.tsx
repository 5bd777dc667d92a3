/*
 * Lays out one row of the account: an optional icon, a title with small details below it, and the
 * controls at the end. The details come as one string or as several and are brought into one list
 * before drawing. The title doubles as the name that the button and the menu announce.
 */
import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { space, ThemedText, textStyles, useAppThemeDesign, useIsNarrow } from '../../kit';
import { type RowAction, RowButton, RowDropdown, type RowMenu } from './controls';

export interface ProfileOptionRowProps {
  text: string;
  /** One after the other, parted by bars. */
  info?: string | readonly string[];
  /** 40 wide. */
  iconNode?: ReactNode;
  /**
   * Reaches the button of `action` only; a menu looks the same either way.
   */
  isDestructive?: boolean;
  action?: RowAction;
  /**
   * Does not exclude `action`: with both given, the button comes first and the menu after it.
   */
  dropdownInfo?: RowMenu;
}

/** Something that belongs to the user's account, and what can be done with it. */
export function ProfileOptionRow(props: ProfileOptionRowProps) {
  const { text, info = '', iconNode, isDestructive, action, dropdownInfo } = props;
  const { themeColors } = useAppThemeDesign();
  const isNarrow = useIsNarrow();
  // Empty parts are dropped before the bars are placed, so ['a', '', 'b'] gives two texts with one
  // bar between them, and the default '' gives no line at all. The parts also serve as keys, so
  // they should differ within a row.
  const infos = (typeof info === 'string' ? [info] : info).filter(Boolean);
  return (
    <View style={[styles.row, { borderBottomColor: themeColors.background_2 }]}>
      <View style={[styles.subject, isNarrow && styles.narrow]}>
        {iconNode}
        <View style={styles.texts}>
          <ThemedText value={text} numberOfLines={1} style={styles.title} />
          {infos.length > 0 && (
            <View style={styles.infos}>
              {infos.map((part, index) => (
                <Fragment key={part}>
                  {index > 0 && (
                    <View style={[styles.bar, { backgroundColor: themeColors.fill_3 }]} />
                  )}
                  <ThemedText
                    value={part}
                    numberOfLines={1}
                    style={[textStyles.note, { color: themeColors.fill_2 }]}
                  />
                </Fragment>
              ))}
            </View>
          )}
        </View>
      </View>
      {action && <RowButton {...action} name={text} isDestructive={isDestructive} />}
      {dropdownInfo && <RowDropdown {...dropdownInfo} name={text} />}
    </View>
  );
}

/**
 * The height is fixed, which is why the texts are held to one line each. The subject may shrink
 * and takes at most 70% of the width, which keeps room for the controls.
 */
const styles = StyleSheet.create({
  row: {
    height: 72,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.s,
    borderBottomWidth: 2,
  },
  subject: {
    flexShrink: 1,
    maxWidth: '70%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
  },
  narrow: { gap: space.xs },
  texts: { flexShrink: 1, gap: space.hair },
  title: { ...textStyles.label, fontWeight: '500' },
  infos: { flexDirection: 'row', alignItems: 'center' },
  bar: { width: 1, height: 8, marginHorizontal: space.xs },
});
