import {
  type Avatar,
  type BoardPermissions,
  type ChannelPermissions,
  createOfflineAvatarFromUser,
  isSameEmail,
} from '#core';
import { fuzzyMatchReg } from '../../../accessors';
import { T } from '../../../i18n';

export type Permissions = BoardPermissions | ChannelPermissions;

/** A row of the share dialog: somebody who takes part, or might. */
export interface CollaboratorUser {
  /** Missing for addresses of whom nothing else is known. */
  avatar?: Avatar;
  displayName: string;
  userId: string;
  email: string;
  permission: Permissions;
  isCreator: boolean;
  isTeamMember: boolean;
  /** May edit the folder in which the board lies. */
  isSharedFolderEditor: boolean;
  /** The address can be forgotten. */
  deletable: boolean;
}

interface Person {
  userId: string;
  displayName: string;
  email?: string;
  avatarUrl: string;
}

type Marks = Partial<
  Pick<
    CollaboratorUser,
    'permission' | 'isCreator' | 'isTeamMember' | 'isSharedFolderEditor' | 'deletable'
  >
>;

const marks = {
  permission: 'write',
  isCreator: false,
  isTeamMember: false,
  isSharedFolderEditor: false,
  deletable: false,
} as const;

const nameOf = ({ userId, displayName, email = '' }: Person, myId: string): string => {
  const name = displayName.trim() || email;
  return userId === myId ? name + T('share-modal-you') : name || T('default-name');
};

export const toCollaborator = (person: Person, myId: string, given: Marks): CollaboratorUser => ({
  ...marks,
  avatar: createOfflineAvatarFromUser(person),
  displayName: nameOf(person, myId),
  userId: person.userId,
  email: person.email ?? '',
  ...given,
});

/** The creator, then the user, then everybody else by their names. */
export function creatorFirst(users: readonly CollaboratorUser[], myId: string): CollaboratorUser[] {
  const rank = ({ isCreator, userId }: CollaboratorUser) => {
    if (isCreator) return 0;
    return userId === myId ? 1 : 2;
  };
  const key = ({ displayName, email }: CollaboratorUser) => (displayName || email).toLowerCase();
  const byName = (a: CollaboratorUser, b: CollaboratorUser) => {
    if (key(a) === key(b)) return 0;
    return key(a) < key(b) ? -1 : 1;
  };
  return users.toSorted((a, b) => rank(a) - rank(b) || byName(a, b));
}

const isSamePerson = (one: CollaboratorUser, other: CollaboratorUser) =>
  (one.userId !== '' && one.userId === other.userId) || isSameEmail(one.email, other.email);

/** The addresses that the user invited last, without those who take part already. */
export function suggestionsOf(
  recentEmails: readonly string[],
  team: readonly Person[],
  participants: readonly CollaboratorUser[],
  myId: string,
): CollaboratorUser[] {
  return recentEmails
    .map((email): CollaboratorUser => {
      const given = { permission: 'read', deletable: true } as const;
      const member = team.find((person) => isSameEmail(email, person.email));
      if (member) return toCollaborator({ ...member, avatarUrl: '' }, myId, given);
      return { ...marks, ...given, displayName: '', userId: '', email };
    })
    .filter((row) => !participants.some((participant) => isSamePerson(row, participant)));
}

/** Those that hold the text come before those that hold its letters in their order. */
export function searchSuggestions(
  suggestions: readonly CollaboratorUser[],
  search: string,
  chosenEmails: readonly string[],
): CollaboratorUser[] {
  const text = search.trim();
  const free = suggestions.filter(
    ({ email }) => !chosenEmails.some((chosen) => isSameEmail(chosen, email)),
  );
  if (text === '') return free;
  const pattern = fuzzyMatchReg(text);
  const holds = ({ displayName, email }: CollaboratorUser) =>
    displayName.includes(text) || email.includes(text);
  const resembles = ({ displayName, email }: CollaboratorUser) =>
    pattern.test(displayName) || pattern.test(email);
  return [
    ...free.filter(holds),
    ...free.filter((suggestion) => !holds(suggestion) && resembles(suggestion)),
  ];
}
