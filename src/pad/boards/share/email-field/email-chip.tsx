/*
 * Draws one entered address as a chip with a picture, a text and a button that removes it. It
 * keeps no state: the parent owns the list of addresses and changes it when onRemove is called.
 */
import { Image, StyleSheet, View } from 'react-native';
import { isSameEmail, type UserProfile } from '#core';
import { T } from '../../../i18n';
import { fixedColors, IconButton, radius, space, ThemedText, textStyles } from '../../../kit';
import { ClearSvg } from '../../../kit/icons';

interface EmailChipProps {
  email: string;
  /** Those whose names and pictures are known. */
  users: readonly UserProfile[];
  /**
   * Prefers the name to the address, where a name is known.
   */
  showUserName?: boolean;
  onRemove: () => void;
}

/** An address that is going to be invited. */
export function EmailChip({ email, users, showUserName, onRemove }: EmailChipProps) {
  // An address without a known user is normal; the chip then shows the address and no picture.
  const user = users.find((each) => isSameEmail(each.email, email));
  // An empty name falls back to the address too, so the chip is not left blank. The remove button
  // is labelled with the same text.
  const label = (showUserName && user?.displayName) || email;
  return (
    <View style={styles.chip}>
      {user?.avatarUrl ? (
        <Image source={{ uri: user.avatarUrl }} style={styles.picture} />
      ) : (
        <View style={styles.gap} />
      )}
      <ThemedText value={label} numberOfLines={1} ellipsizeMode="middle" style={styles.label} />
      <IconButton
        Icon={ClearSvg}
        label={T('email-input-remove', { email: label })}
        fill={fixedColors.smallText}
        width={16}
        onPress={onRemove}
        style={styles.remove}
      />
    </View>
  );
}

/**
 * Without a picture, gap keeps the text off the border. A long label is cut in the middle, which
 * leaves the end of an address readable.
 */
const styles = StyleSheet.create({
  chip: {
    height: 30,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: fixedColors.chipBorder,
    borderRadius: radius.s,
    backgroundColor: fixedColors.chip,
  },
  picture: { width: 24, aspectRatio: 1, marginHorizontal: space.xxs, borderRadius: radius.round },
  gap: { width: 9 },
  label: { maxWidth: 260, ...textStyles.note },
  remove: { width: 24, height: 24, padding: 0, marginHorizontal: space.hair },
});
