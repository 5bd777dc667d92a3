/*
 * Draws a round avatar on the person's colour. `AvatarView` makes the circle and finds out its
 * width from the style; `Face` fills it with the picture, or with initials or a drawing sized to
 * that width. A picture that fails to load is noted through `useMissingPicture`, and the next
 * render falls through to the other forms.
 */
import type { ReactNode } from 'react';
import { Image, StyleSheet, View, type ViewProps } from 'react-native';
import { useMissingPicture } from '#common/kit';
import type { Avatar } from '#core';
import { PersonSvg } from '../icons';
import { ThemedText } from '../text/themed-text';
import { radius, WHITE } from '../theme';

export interface AvatarViewProps extends ViewProps {
  avatar: Pick<Avatar, 'color' | 'avatarUrl' | 'initials' | 'displayName'>;
  /** Drawn over the avatar. */
  children?: ReactNode;
}

/** A person's picture, else the initials, else a drawing. */
export function AvatarView({ avatar, style, children, ...rest }: AvatarViewProps) {
  // The style may be nested or a list, so it is flattened to find the width. One that isn't a
  // number, such as a percentage, counts as 24, the width in `styles.avatar`.
  const styledWidth = StyleSheet.flatten(style)?.width;
  const width = typeof styledWidth === 'number' ? styledWidth : 24;
  return (
    <View
      role="img"
      aria-label={avatar.displayName}
      {...rest}
      style={[styles.avatar, { backgroundColor: avatar.color }, style]}
    >
      <Face avatar={avatar} width={width} />
      {children}
    </View>
  );
}

function Face({ avatar, width }: { avatar: AvatarViewProps['avatar']; width: number }) {
  const { avatarUrl } = avatar;
  // The note is tied to the address, which is passed to the hook.
  const [isMissing, noteMissing] = useMissingPicture(avatarUrl);
  if (avatarUrl && !isMissing) {
    return (
      <Image source={{ uri: avatarUrl }} onError={noteMissing} style={StyleSheet.absoluteFill} />
    );
  }
  // Grows by one for each 4 of width above 24: 24 gives 12, 32 gives 14 and 48 gives 18.
  const fontSize = 12 + Math.trunc((width - 24) / 4);
  return (
    <View style={[StyleSheet.absoluteFill, styles.face]}>
      {avatar.initials ? (
        <ThemedText value={avatar.initials} style={[styles.initials, { fontSize }]} />
      ) : (
        <PersonSvg fill={WHITE} width={width * 0.7} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  avatar: { width: 24, aspectRatio: 1, borderRadius: radius.round, overflow: 'hidden' },
  face: { alignItems: 'center', justifyContent: 'center' },
  initials: { color: WHITE, fontWeight: '500' },
});
