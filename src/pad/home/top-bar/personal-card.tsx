/*
 * Shows the signed-in user's picture beside one or two lines of text. The first line falls back
 * from name to email to a default text, and the second appears when both name and email are known,
 * so an email that already stands in for the name is not repeated.
 */
import { StyleSheet, View } from 'react-native';
import { useAuthUserAvatar, useShallowEqualSelector } from '#core';
import { T } from '../../i18n';
import { AvatarView, fixedColors, space, ThemedText, textStyles } from '../../kit';

/** As the user entered them; other views get a name in place of a missing one. */
const useNames = () =>
  useShallowEqualSelector(({ auth }) => {
    // The defaults cover a missing user as well as a field that is undefined, so the card can
    // compare with the empty text.
    const { displayName = '', email = '' } = auth.result?.user ?? {};
    // A new object is built on each run, so the selector has to be compared by its fields and not
    // by identity.
    return { displayName, email };
  });

/** Who is signed in, at the head of the personal menu. */
export function PersonalCard() {
  const { avatar } = useAuthUserAvatar();
  const { displayName, email } = useNames();
  return (
    <View style={styles.card}>
      <AvatarView aria-hidden avatar={avatar} style={styles.avatar} />
      <View style={styles.names}>
        <ThemedText
          value={displayName || email || T('default-name')}
          numberOfLines={1}
          ellipsizeMode="middle"
          style={styles.name}
        />
        {displayName !== '' && email !== '' && (
          <ThemedText value={email} numberOfLines={1} ellipsizeMode="middle" style={styles.email} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: 280,
    paddingHorizontal: space.m,
    paddingVertical: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
  },
  avatar: { width: 48 },
  names: { flex: 1, gap: space.xxs },
  name: { ...textStyles.label, fontWeight: '500', color: fixedColors.onDark },
  email: { ...textStyles.note, color: fixedColors.onDarkMuted },
});
