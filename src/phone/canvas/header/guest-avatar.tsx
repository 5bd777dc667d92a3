/*
 * Draws one guest as a round face with a ring that marks the one being followed. The face is the
 * picture if there is an address and it loads, otherwise the initials on the guest's colour. The
 * ring is an SVG circle lying around the face, drawn by moving the offset of its dash from empty
 * to full.
 */
import { useEffect } from 'react';
import { Animated, Image, StyleSheet, useAnimatedValue, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { getAvatarColor, getInitials } from '#core';
import type { Guest } from '#protocol';
import { colors, PhoneText, radius, springTo, textStyles, useMissingPicture } from '../../kit';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

interface GuestAvatarProps {
  guest: Guest;
  /** The user follows them. */
  isFocus: boolean;
}

/** Somebody on the board. */
export function GuestAvatar({ guest, isFocus }: GuestAvatarProps) {
  const name = guest.getDisplayName();
  const uri = guest.getAvatarUrl();
  // A picture that fails to load is noted through onError, and the initials take its place.
  const [isMissing, noteMissing] = useMissingPicture(uri);
  const color = getAvatarColor(guest.getUserId()) || colors.blue;
  return (
    <View role="img" aria-label={name} style={styles.avatar}>
      <View style={[styles.face, { backgroundColor: color }]}>
        {uri && !isMissing ? (
          <Image
            source={{ uri }}
            resizeMode="cover"
            onError={noteMissing}
            style={StyleSheet.absoluteFill}
          />
        ) : (
          <PhoneText style={styles.initials}>{getInitials(name)}</PhoneText>
        )}
      </View>
      <Ring color={color} isFocus={isFocus} />
    </View>
  );
}

/**
 * With a stroke of 3 the ring reaches from 17 to 20: its outer edge just fits the 40 wide drawing,
 * and 1 point stays free around the face, whose radius is 16.
 */
const RADIUS = 18.5;
/** Longer than the ring, so that it can be empty. */
const DASH = 1024;

/** Fills from the top when the following begins. */
function Ring({ color, isFocus }: { color: string; isFocus: boolean }) {
  const progress = useAnimatedValue(0);
  useEffect(() => {
    // Empties the ring at once, both when the following ends and before it fills anew.
    progress.setValue(0);
    if (isFocus) springTo(progress, 1, { stiffness: 576, isClamped: true });
  }, [isFocus, progress]);
  // At offset 1024 the circle lies wholly in the gap after the dash, so nothing shows. Its length
  // is 2π × 18.5, about 116, so at an offset of about 908 the end of the dash covers all of it.
  const strokeDashoffset = progress.interpolate({
    inputRange: [0, 1],
    outputRange: [DASH, DASH - 2 * Math.PI * RADIUS],
  });
  // SVG circles begin at the right, hence the quarter turn back around the centre, which makes the
  // filling start at the top.
  return (
    <Svg width={RING} height={RING} style={styles.ring}>
      <AnimatedCircle
        cx={RING / 2}
        cy={RING / 2}
        r={RADIUS}
        fill="none"
        stroke={color}
        strokeWidth={3}
        strokeDasharray={DASH}
        strokeDashoffset={strokeDashoffset}
        transform={`rotate(-90 ${RING / 2} ${RING / 2})`}
      />
    </Svg>
  );
}

const RING = 40;
const FACE = 32;
/**
 * Gives (32 - 40) / 2 = -4, so the ring sticks out by 4 on each side while the avatar still takes
 * up only 32 in the row.
 */
const BEYOND = (FACE - RING) / 2;

const styles = StyleSheet.create({
  avatar: { width: FACE, height: FACE },
  face: {
    width: FACE,
    height: FACE,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  initials: { ...textStyles.small, fontWeight: '700', color: colors.white },
  ring: { position: 'absolute', top: BEYOND, left: BEYOND, pointerEvents: 'none' },
});
