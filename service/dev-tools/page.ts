/*
 * Builds the page on which a tester looks at the service's records and changes them. Each section
 * is a function that turns `World` or `Faults` into an `Html` fragment, and `devToolsPage` joins
 * them in order. Changes go through the forms: the page's script sends the fields of a form as
 * JSON to its `action`, then opens the `page` that the answer names, loads this page again, or
 * shows the error's message within the form. A new form therefore needs only an `action` and named
 * fields.
 */
import { document, Html, html } from '../http/html';
import type { Reply } from '../http/reply';
import { isWorkspace, type Team, TeamRole } from '../records/teams';
import { avatarUrl } from '../records/wire';
import type { World } from '../records/world';
import { FaultKind, type Faults } from './faults';

/** The page that takes the place of a mailbox, and holds the switches of `devToolRoutes`. */
export const devToolsPage = (world: World, faults: Faults, pageUrl?: string): Reply =>
  document(
    'Stand-in service',
    html`
<p>Sign in on the tablet or the phone with one of the addresses below, then open the mail here.
Everything is forgotten when the service ends.</p>
<h2>Mails</h2>
${mails(world)}
<h2>People</h2>
${people(world)}
<h2>Workspaces</h2>
${workspaces(world)}
${pageUrl === undefined ? '' : boards(world, pageUrl)}
<h2>Codes to scan</h2>
${codes(world)}
<h2>Connected drives</h2>
${drives(world)}
<h2>Faults</h2>
${switches(faults)}
<h2>Start again</h2>
<form action="/dev-tools/reset"><button class="quiet">Forget everything and begin anew</button></form>
${new Html(`<script>${SCRIPT}</script>`)}`,
  );

/**
 * Forms are sent as the JSON requests that tests also make. Their answers lead to a page of their own,
 * or else this one shows the new state.
 */
const SCRIPT = `
document.addEventListener('submit', async (event) => {
  event.preventDefault();
  const form = event.target;
  const reply = await fetch(form.getAttribute('action'), {
    method: form.dataset.method ?? 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(Object.fromEntries(new FormData(form))),
  });
  const record = await reply.json();
  if (record.page) return location.assign(record.page);
  if (reply.ok) return location.reload();
  const output = form.querySelector('output') ?? form.appendChild(document.createElement('output'));
  output.textContent = record.message;
});`;

/**
 * The page doesn't look for new mail by itself, so the empty state offers a link that loads it
 * again.
 */
const mails = (world: World): Html =>
  world.mails.length === 0
    ? html`<p>No mail yet. <a href="/">Look again</a></p>`
    : html`<ul>${world.mails.map(
        (mail) => html`<li><span>${mail.subject}<small>to ${mail.to}</small></span>
<a href="${mail.link}">Open</a></li>`,
      )}</ul>`;

/**
 * Only users with an address are listed, for the address is what a tester types to sign in. The
 * users that `registerDevice` makes for tablets have none.
 */
const people = (world: World): Html =>
  html`<ul>${[...world.users.values()]
    .filter((user) => user.email !== '')
    .map(
      (user) => html`<li><img alt="" src="${avatarUrl(world, user)}">
<span class="grow">${user.displayName}<small>${user.email}</small></span></li>`,
    )}</ul>`;

/**
 * The team's id is part of the `action` of its own form, so the body carries just the address and
 * the role. The roles come from the values of `TeamRole`: one that is added there turns up here
 * too, while `EDITOR` stays the one chosen beforehand.
 */
const workspaces = (world: World): Html => html`
<ul>${[...world.teams.values()].filter(isWorkspace).map(
  (team) => html`<li><span>${team.name}<small>${memberNames(world, team)}</small></span>
<form action="/dev-tools/workspaces/${team.id}/members">
<input name="email" type="email" required placeholder="E-mail address" aria-label="New member of ${team.name}">
<select name="role" aria-label="Role">${Object.values(TeamRole).map(
    (role) => html`<option${role === TeamRole.EDITOR ? ' selected' : ''}>${role}</option>`,
  )}</select>
<button>Add</button></form></li>`,
)}</ul>
<form action="/dev-tools/workspaces">
<input name="name" required placeholder="Name" aria-label="Name of the workspace">
<input name="email" type="email" required placeholder="Owner’s e-mail address" aria-label="Owner">
<button>Make a workspace</button></form>`;

/**
 * A member without a user record is shown as "Somebody", so that one missing record doesn't keep
 * the whole page from being built.
 */
const memberNames = (world: World, team: Team) =>
  [...team.members]
    .map(([userId, role]) => `${world.users.get(userId)?.displayName ?? 'Somebody'} (${role})`)
    .join(', ');

/**
 * Leaves out templates and whatever is in the trash, where `trashBoard` has set `expiresAt`. The
 * list of boards and the choice of a board to share both use this, so they offer the same boards.
 */
const boardsOf = (world: World) =>
  [...world.boards.values()].filter((board) => !board.template && board.expiresAt === undefined);

/** Each opens the application on the board, for whoever is signed in there and may see it. */
const boards = (world: World, pageUrl: string): Html => html`
<h2>Boards</h2>
<ul>${boardsOf(world).map((board) => {
  const link = encodeURIComponent(`${world.origin}/smart.SHARED_WITH_ME/${board.id}`);
  return html`<li><span class="grow">${board.name || 'Untitled'}</span>
<a href="${pageUrl}?device=ipad&link=${link}">Tablet</a>
<a href="${pageUrl}?device=iphone&link=${link}">Phone</a></li>`;
})}</ul>`;

/**
 * The first form has no fields and sends an empty object. The second sends the board's id, so
 * boards with the same name, or with none, can still be told apart. Without any board the choice
 * is empty and `board_id` isn't sent at all.
 */
const codes = (world: World): Html => html`
<p>A phone scans them.</p>
<form action="/dev-tools/waiting-devices"><button>Sign in a waiting device</button></form>
<form action="/dev-tools/share-codes">
<select name="board_id" aria-label="Board">${boardsOf(world).map(
  (board) => html`<option value="${board.id}">${board.name || 'Untitled'}</option>`,
)}</select>
<button>Share a board</button></form>`;

const drives = (world: World): Html => {
  // Makes one row for each grant, not for each user: somebody with two connected drives gets two
  // rows, and somebody with none gets no row. A withdrawn grant can still be among the user's
  // `drives`, so it has to be filtered out here.
  const connected = [...world.users.values()].flatMap((user) =>
    [...user.drives.values()]
      .filter(({ isWithdrawn }) => !isWithdrawn)
      .map((grant) => ({ user, grant })),
  );
  // The hidden fields name the grant by its user's address and its app, as the `action` is the
  // same for all rows.
  return html`
<p>Requests to drives can be made to fail below by the path <code>/drives/*</code>.</p>
<ul>${connected.map(
    ({ user, grant }) => html`<li><span>${grant.app}<small>of ${user.displayName}</small></span>
<form action="/dev-tools/withdrawals">
<input type="hidden" name="email" value="${user.email}"><input type="hidden" name="app" value="${grant.app}">
<button class="quiet">Withdraw the consent</button></form></li>`,
  )}</ul>`;
};

/**
 * HTML forms can't send DELETE, so the "End" form names it in `data-method`, which the script
 * reads before it falls back to POST. A fault for every method on "/v1/boards*" of the kind
 * "error" with `left` at 2 reads "any /v1/boards* error, 2 more". The script sends `times` as
 * text, which is empty when the field is.
 */
const switches = (faults: Faults): Html => html`
<ul>${faults.all.map(
  (fault) => html`<li><span><code>${fault.method || 'any'} ${fault.path}</code> ${fault.kind}${
    fault.left === undefined ? '' : `, ${fault.left} more`
  }</span>
<form action="/dev-tools/faults/${fault.id}" data-method="DELETE"><button class="quiet">End</button></form></li>`,
)}</ul>
<form action="/dev-tools/faults">
<select name="kind" aria-label="Fault">${Object.values(FaultKind).map(
  (kind) => html`<option>${kind}</option>`,
)}</select>
<input name="path" required value="/v1/boards*" aria-label="Path">
<input name="times" type="number" min="1" placeholder="How often" aria-label="How often">
<button>Let requests fail</button></form>`;
