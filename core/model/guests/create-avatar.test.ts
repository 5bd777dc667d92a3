/*
 * Checks the initials, colour and device type of avatars, and how one made from a live guest
 * differs from one made from a stored user.
 */
import { expect, it } from 'vitest';
import * as pb from '#protocol';
import { getAvatarColor, getInitials } from './avatar-look';
import { createAvatar, createOfflineAvatarFromUser } from './create-avatar';

// Outer and repeated spaces add no letters, a third word is ignored, and the fox stays whole
// although it takes two UTF-16 units.
it.each([
  ['', ''],
  ['  ada ', 'A'],
  ['ada  lovelace', 'AL'],
  ['Ada Lovelace King', 'AL'],
  ['🦊 fox', '🦊F'],
])('writes "%s" as "%s"', (name, initials) => expect(getInitials(name)).toBe(initials));

// The colour is the hash without its sign, modulo the seven palette entries. For the last text
// that is 2147483648, which leaves 2 and so picks the third colour.
it('gives a user one colour of the palette', () => {
  expect(getAvatarColor('')).toBe('#E05238');
  expect(getAvatarColor('abc')).toBe('#697886');
  // This text hashes to the one number whose negative is no 32-bit number.
  expect(getAvatarColor('polygenelubricants')).toBe('#DD5787');
});

// The first two rows differ only in the Chrome version: on CrOS, 104 still counts as "plim" and
// 105 as "web".
it.each([
  ['Mozilla/5.0 (X11; CrOS x86_64) Chrome/104.0', 'plim'],
  ['Mozilla/5.0 (X11; CrOS x86_64) Chrome/105.0', 'web'],
  ['Mozilla/5.0 (Windows) Chrome/104.0', 'web'],
  ['plim/miniapp 2.0', 'mobile'],
  ['PLIM/Pad 2.0', 'pad'],
  ['', 'web'],
])('sees in "%s" the device %s', (userAgent, deviceType) => {
  expect(createAvatar(new pb.Guest().setUserAgent(userAgent)).deviceType).toBe(deviceType);
});

it('tells users apart from connections', () => {
  // A user type that the client does not know must come out as "normal".
  const guest = new pb.Guest().setUserId('abc').setGuestId('g').setUserType('of the future');
  expect(createAvatar(guest)).toMatchObject({ guestId: 'g', status: 'online', userType: 'normal' });
  const user = createOfflineAvatarFromUser({ userId: 'abc', avatarUrl: '', userType: 'guest' });
  expect(user).toMatchObject({ guestId: '', status: 'offline', userType: 'guest', initials: '' });
});
