/*
 * Serves a user's profile, picture and preferences, lists the people of a team, and takes the
 * first step of deleting an account. Changes to name or picture are written to the user's record
 * first and then announced as `profileChanged`. Whatever alters the picture also raises
 * `avatarVersion`, which gives the picture a new address. Asking for deletion removes nothing: it
 * stores a secret in `world.farewells` and mails a link that contains it.
 */
import { sendMail } from '../../actions/mails';
import { badRequest, forbidden } from '../../http/refusal';
import { type SignedInCall, signedIn } from '../../http/router';
import { readHead } from '../../pictures/picture-head';
import { smallCopy } from '../../pictures/small-copy';
import type { User } from '../../records/accounts';
import { newSecret } from '../../records/ids';
import { isWorkspace, type Team, TeamRole } from '../../records/teams';
import { avatarUrl, userRecord } from '../../records/wire';
import type { World } from '../../records/world';
import { findWorkspace } from '../find';

const DAY = 86_400_000;

/**
 * Only these names are stored; a request's other fields are passed over without a refusal.
 */
const PREFERENCES = [
  'last_open_board',
  'skip_create_canvas_modal',
  'brushes',
  'color_slots',
  'color_palette',
  'brush_sets',
];

/** As large as it is shown anywhere. Everybody who meets the user unpacks it. */
const AVATAR_SIDE = 320;

/** The members of a workspace; a personal team holds its user alone. */
function members(call: SignedInCall) {
  const { world, user, query } = call;
  const teamId = query.text('team_id');
  if (!teamId.startsWith('team.')) return [user];
  const userIds = [...findWorkspace(call, teamId).members.keys()];
  // A member whose user record is gone adds nothing to the list, as `flatMap` drops the empty
  // array.
  return userIds.flatMap((userId) => world.users.get(userId) ?? []);
}

/**
 * Answers by throwing, or returns nothing. Only workspaces count, so owning a personal team does
 * not stop anybody.
 */
export function checkMayLeave({ teams }: World, { id }: User): void {
  const isOwner = (team: Team) => isWorkspace(team) && team.members.get(id) === TeamRole.OWNER;
  if ([...teams.values()].some(isOwner)) {
    throw forbidden('the owner of a workspace must first give it away');
  }
}

export const userRoutes = [
  signedIn('PUT /users/me', ({ world, user, body }) => {
    user.displayName = body.required('display_name', 100);
    // Without an uploaded picture the initials are shown, and they follow the name. An uploaded
    // one does not depend on it and keeps its address.
    if (!user.avatar) user.avatarVersion += 1;
    world.changes.emit({ kind: 'profileChanged', user });
  }),
  signedIn(
    'POST /files/me/avatar',
    async ({ world, user, body }) => {
      const file = body.file('file');
      const bytes = file && new Uint8Array(await file.arrayBuffer());
      // The head is read first, so bytes that are no known picture are never unpacked. A missing
      // file, an unreadable head and a failed copy all end in the refusal below.
      const copy = bytes && readHead(bytes) && (await smallCopy(bytes, AVATAR_SIDE));
      if (!copy) throw badRequest('the file is no picture, or has too many pixels');
      // The encoding is awaited before the assignment, so if it fails the former picture and
      // version stay.
      user.avatar = { type: 'image/webp', bytes: await copy.encode('webp') };
      user.avatarVersion += 1;
      world.changes.emit({ kind: 'profileChanged', user });
      return { avatar_url: avatarUrl(world, user) };
    },
    { takesFile: true },
  ),
  signedIn('GET /users', (call) => ({
    users: members(call).map((user) => userRecord(call.world, user)),
  })),

  signedIn('GET /users/preference', ({ user }) => Object.fromEntries(user.preference)),
  // One preference comes at a time; the others stay.
  signedIn('PUT /users/preference', ({ user, body }) => {
    for (const name of PREFERENCES) {
      // Asks whether the field is there, not what it holds, so a preference can also be set to an
      // empty or false value.
      if (body.has(name)) user.preference.set(name, body.raw(name));
    }
  }),

  // The account goes only when the mail's reader agrees.
  signedIn('DELETE /users/profile', ({ world, user }) => {
    // Both refusals come before the secret is made, so no mail goes out for an account that may
    // not be deleted.
    checkMayLeave(world, user);
    if (user.email === '') throw forbidden('a device without an account has none to delete');
    const secret = newSecret();
    world.farewells.set(secret, { userId: user.id, expiresAt: Date.now() + DAY });
    sendMail(world, {
      to: user.email,
      subject: 'Delete your account',
      link: `${world.origin}/delete-account/${secret}`,
    });
  }),
];
