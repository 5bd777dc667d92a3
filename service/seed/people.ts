/*
 * Adds the users and workspaces that other seed data refers to by short keys. The keys of the two
 * tables give the types Person and Workspace, and personId and workspaceId turn a key into the id
 * used in the world, so people can be named without reading their records. Changing a key changes
 * the id; changing a display name does not.
 */
import { addUser } from '../actions/sign-in';
import { seedId } from '../records/ids';
import type { TeamRole } from '../records/teams';
import type { World } from '../records/world';

const DAY = 86_400_000;

/** Two studios whose main users, Maya and Jonas, also work on a project together. */
const PEOPLE = {
  maya: ['Maya Lindqvist', 'maya@harbour.example'],
  ines: ['Inés Castillo', 'ines@harbour.example'],
  tomas: ['Tomáš Novák', 'tomas@harbour.example'],
  priya: ['Priya Raman', 'priya@harbour.example'],
  jonas: ['Jonas Okafor', 'jonas@fieldnote.example'],
  aiko: ['Aiko Tanabe', 'aiko@fieldnote.example'],
  samuel: ['Samuel Reyes', 'samuel@fieldnote.example'],
  leila: ['Leila Haddad', 'leila@fieldnote.example'],
} as const;
export type Person = keyof typeof PEOPLE;

export const personId = (person: Person) => seedId(`person ${person}`);

/**
 * The satisfies clause checks members and roles against Person and TeamRole, while as const keeps
 * the exact keys for the Workspace type.
 */
const WORKSPACES = {
  harbour: {
    name: 'Harbour Studio',
    members: { maya: 'owner', ines: 'admin', tomas: 'editor', priya: 'editor', leila: 'guest' },
  },
  fieldnote: {
    name: 'Fieldnote Labs',
    members: { jonas: 'owner', aiko: 'admin', samuel: 'editor', leila: 'editor' },
  },
  lighthouse: {
    name: 'Lighthouse Project',
    members: { ines: 'owner', maya: 'admin', jonas: 'editor', aiko: 'editor', tomas: 'guest' },
  },
} as const satisfies Readonly<
  Record<string, { name: string; members: Partial<Record<Person, TeamRole>> }>
>;
export type Workspace = keyof typeof WORKSPACES;

export const workspaceId = (workspace: Workspace) => `team.${seedId(`workspace ${workspace}`, 16)}`;

export function seedPeople(world: World): void {
  // Accounts lie 30 days apart: the first is 400 days old, the eighth 190. From a fifteenth entry
  // on, the date would be in the future.
  for (const [index, [person, [displayName, email]]] of Object.entries(PEOPLE).entries()) {
    addUser(world, {
      id: personId(person as Person),
      email,
      displayName,
      plan: 'business',
      createdAt: Date.now() - (400 - 30 * index) * DAY,
    });
  }
  // Messages about the templates that the service itself offers name this user.
  addUser(world, { id: LIBRARY_ID, email: '', displayName: 'Template library' });

  for (const [workspace, { name, members }] of Object.entries(WORKSPACES)) {
    const id = workspaceId(workspace as Workspace);
    const roles = Object.entries(members).map(
      ([person, role]) => [personId(person as Person), role] as const,
    );
    world.teams.set(id, { id, name, members: new Map<string, TeamRole>(roles) });
  }
}

/**
 * Set when the module loads, so seedPeople can use it although it is declared further down.
 * Templates carry it as their creator.
 */
export const LIBRARY_ID = seedId('template library');
