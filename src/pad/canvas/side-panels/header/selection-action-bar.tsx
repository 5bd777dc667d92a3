import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { T } from '../../../i18n';
import {
  fixedColors,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  uiColors,
} from '../../../kit';
import type { EditMode } from '../editing';

interface SelectionActionBarProps extends ViewProps {
  mode: EditMode;
  text?: string;
  /** In place of the text. */
  textNode?: ReactNode;
  /** There is nothing yet that the action could be done with. */
  positiveDisabled?: boolean;
  positiveCallback(): void;
  negativeCallback(): void;
}

/** Says how much is selected, and does with it what the mode is for. */
export function SelectionActionBar(props: SelectionActionBarProps) {
  const { mode, text, textNode, positiveDisabled, positiveCallback, negativeCallback } = props;
  const { style, ...rest } = props;
  return (
    <View {...rest} style={[styles.bar, style]}>
      <View style={styles.text}>
        {textNode ?? <ThemedText value={text} numberOfLines={1} style={styles.label} />}
      </View>
      {!positiveDisabled && (
        <Touchable onPress={positiveCallback} style={styles.action}>
          <ThemedText
            value={labelOf(mode)}
            style={[styles.label, styles.strong, mode === 'delete' && styles.destructive]}
          />
        </Touchable>
      )}
      <Touchable onPress={negativeCallback} style={styles.action}>
        <ThemedText value={T('default-cancel')} style={styles.label} />
      </Touchable>
    </View>
  );
}

function labelOf(mode: EditMode): string {
  if (mode === 'delete') return T('default-delete');
  if (mode === 'skip') return T('default-skip');
  return mode === 'unskip' ? T('default-unskip') : T('default-done');
}

const styles = StyleSheet.create({
  bar: {
    zIndex: 1,
    height: 48,
    paddingHorizontal: space.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.l,
    borderWidth: 1,
    borderRadius: radius.s,
    borderColor: uiColors.gray6,
    backgroundColor: uiColors.gray1,
  },
  text: { flexShrink: 1, marginRight: space.xs },
  action: { height: 40, justifyContent: 'center' },
  label: { ...textStyles.label, color: fixedColors.onDark },
  strong: { fontWeight: '500' },
  destructive: { color: fixedColors.destructive },
});
