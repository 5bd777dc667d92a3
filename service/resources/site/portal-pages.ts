/*
 * Lets people see their workspaces in a browser and lets managers change the members. The app
 * opens the page with an access token, which is exchanged for a session, and a redirect then drops
 * it from the address. From there the session tells who is calling. Forms post to one handler,
 * which tests the rights again, whatever the page offered, and redirects back to the list.
 */
import { removeMember, setMember } from '../../actions/members';
import { userForEmail } from '../../actions/sign-in';
import { document, type Html, html } from '../../http/html';
import { badRequest, forbidden, notFound } from '../../http/refusal';
import { redirect } from '../../http/reply';
import { anyone, type Call } from '../../http/router';
import type { User } from '../../records/accounts';
import { isWorkspace, type Team, TeamRole } from '../../records/teams';
import type { World } from '../../records/world';
import { signIn } from '../accounts/session';

const { OWNER, ADMIN, EDITOR, GUEST } = TeamRole;

const TEAMS = '/portal/teams';

const roleNames: Readonly<Record<TeamRole, string>> = {
  [OWNER]: 'Owner',
  [ADMIN]: 'Admin',
  [EDITOR]: 'Member',
  [GUEST]: 'Guest',
};

/**
 * Undefined without a session, and also when the session's user no longer exists.
 */
const userOf = ({ world, session }: Call): User | undefined =>
  session && world.users.get(session.userId);

/**
 * Somebody who is no member has no role here and so manages nothing.
 */
const managesTeam = (team: Team, { id }: User) => {
  const role = team.members.get(id);
  return role === OWNER || role === ADMIN;
};

const teamsPage = (call: Call, user: User) => {
  const teams = [...call.world.teams.values()].filter(
    (team) => isWorkspace(team) && team.members.has(user.id),
  );
  const token = call.session?.csrfToken ?? '';
  return document(
    'Your workspaces',
    html`<p>You are signed in as ${user.displayName}.</p>
${teams.map((team) => describeTeam(call.world, team, user, token))}
${teams.length === 0 ? html`<p>You belong to no workspace.</p>` : html``}`,
  );
};

/**
 * Managers get a form beside each member but the owner, whose role changeMember would refuse to
 * touch, and one more form to add somebody. Others see the roles as text. Each form carries the
 * token of the session, without which the handler refuses it.
 */
function describeTeam(world: World, team: Team, user: User, token: string): Html {
  const isManager = managesTeam(team, user);
  // A member whose user record is gone is left out of the list.
  const members = [...team.members].flatMap(([userId, role]) => {
    const member = world.users.get(userId);
    return member ? [{ member, role }] : [];
  });
  const secret = html`<input type="hidden" name="csrf_token" value="${token}">`;
  return html`<h2>${team.name}</h2>
<ul>${members.map(
    ({ member, role }) => html`<li><span>${member.displayName}<small>${member.email}</small></span>
${
  isManager && role !== OWNER
    ? html`<form method="post" action="${TEAMS}/${team.id}/members">${secret}
<input type="hidden" name="email" value="${member.email}">
<select name="role" aria-label="Role of ${member.displayName}">${choices(team, user, role)}</select>
<button class="quiet">Save</button>
<button class="quiet" name="leaves" value="yes">Remove</button></form>`
    : html`<small>${roleNames[role]}</small>`
}</li>`,
  )}</ul>
${
  isManager
    ? html`<form method="post" action="${TEAMS}/${team.id}/members">${secret}
<input name="email" type="email" required placeholder="Email address" aria-label="New member of ${team.name}">
<select name="role" aria-label="Role">${choices(team, user, EDITOR)}</select>
<button>Add</button></form>`
    : html``
}`;
}

/** Only the owner can hand a workspace over. */
const choices = (team: Team, user: User, current: TeamRole): Html[] =>
  (team.members.get(user.id) === OWNER
    ? [OWNER, ADMIN, EDITOR, GUEST]
    : [ADMIN, EDITOR, GUEST]
  ).map(
    (role) =>
      html`<option value="${role}"${role === current ? html` selected` : html``}>${roleNames[role]}</option>`,
  );

/**
 * The tests run from the caller to the request: session and token, membership, role, and only then
 * the address and the person behind it. Nothing is changed before they have passed. Adding
 * somebody and changing a role are the same step, as both end in setMember.
 */
function changeMember(call: Call<'teamId'>) {
  const { world, at, body, session } = call;
  const user = userOf(call);
  if (!user || body.text('csrf_token') !== session?.csrfToken) {
    throw forbidden('the page is too old: open it again');
  }
  const team = world.teams.get(at.teamId);
  // Somebody who is no member gets the same answer as for a workspace that does not exist.
  if (!team || !isWorkspace(team) || !team.members.has(user.id)) throw notFound('The workspace');
  if (!managesTeam(team, user)) throw forbidden('only its managers may change a workspace');

  const email = body.required('email', 64);
  if (!/^[^\s@]+@[^\s@]+$/.test(email)) throw badRequest('the e-mail address is not valid');
  const member = userForEmail(world, email);
  // This also stops owners from changing or removing themselves; they have to hand the workspace
  // over first.
  if (team.members.get(member.id) === OWNER) throw forbidden('a workspace keeps its owner');
  // A browser sends the name and value of a button only when that button was pressed, so Save
  // leaves this field out. The role chosen in the same form is ignored on removal.
  if (body.text('leaves') === 'yes') {
    removeMember(world, team, member.id);
    return redirect(TEAMS);
  }
  const role = body.choice('role', TeamRole) ?? EDITOR;
  if (role === OWNER) {
    if (team.members.get(user.id) !== OWNER) throw forbidden('only the owner can hand it over');
    // The old owner steps down to Admin, and the call below then raises the member, so one owner
    // remains. The two are different people here: the caller is the owner, and an owner as the
    // member was refused above.
    setMember(world, team, user.id, ADMIN);
  }
  setMember(world, team, member.id, role);
  return redirect(TEAMS);
}

/** Where people manage their workspaces, in a browser and not in the app. */
export const portalPageRoutes = [
  anyone('GET /portal/', () => redirect(TEAMS)),

  anyone(`GET ${TEAMS}`, (call) => {
    const { world, query } = call;
    if (query.has('token')) {
      // An unknown token ends in the same redirect without signing anybody in. The page then shows
      // the workspaces of an earlier session, if there is one, or asks to be opened from the app.
      const token = world.accessTokens.get(query.text('token'));
      const user = token && world.users.get(token.userId);
      if (user) signIn(call, user);
      // At once to an address that can be seen and kept by anybody.
      return redirect(TEAMS);
    }
    const user = userOf(call);
    if (user) return teamsPage(call, user);
    return document(
      'Your workspaces',
      html`<p>Open this page from the app, which tells it who you are: press “Manage” beside a
workspace in your profile.</p>`,
    );
  }),

  anyone(`POST ${TEAMS}/:teamId/members`, changeMember),
];
