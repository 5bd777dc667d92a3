/*
 * Draws a dialog's title and its close button. The title takes its identifier from
 * `DialogTitleId`, by which the `Container` around it is named for screen readers; outside a
 * `Container` the context is undefined and the heading has no identifier.
 */
import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { T } from '../../i18n';
import { CloseDynamicSvg } from '../icons';
import { IconButton } from '../press/icon-button';
import { ThemedText } from '../text/themed-text';
import { space, textStyles } from '../theme';
import { DialogTitleId } from './container';

export interface HeaderProps {
  title?: string;
  /**
   * Shown unless this is false; pressing it just calls `onRequestClose`.
   */
  withClose?: boolean;
  onRequestClose?: () => void;
}

export function Header({ title, withClose = true, onRequestClose }: HeaderProps) {
  return (
    <View style={styles.header}>
      <ThemedText
        role="heading"
        id={use(DialogTitleId)}
        value={title}
        numberOfLines={1}
        style={styles.title}
      />
      {withClose && (
        <IconButton
          Icon={CloseDynamicSvg}
          label={T('default-close')}
          onPress={onRequestClose}
          style={styles.close}
        />
      )}
    </View>
  );
}

/**
 * The title is held to 88% of the row so that a long one is cut short before it reaches the close
 * button.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 40,
    marginTop: space.m,
    marginHorizontal: space.l,
  },
  title: { maxWidth: '88%', ...textStyles.title },
  /** The icon, not the room around it, stands at the margin. */
  close: { marginRight: -space.xs },
});
