/*
 * Builds a page of the mails, users and faults as they stand when it is asked for. Each section is
 * a function that turns records into an `Html` fragment, and the template joins the fragments into
 * one document.
 */
import { document, type Html, html } from '../http/html';
import type { Reply } from '../http/reply';
import { avatarUrl } from '../records/wire';
import type { World } from '../records/world';
import { FaultKind, type Faults } from './faults';

/** The page that takes the place of a mailbox, and holds the switches of `aidRoutes`. */
export const aidsPage = (world: World, faults: Faults): Reply =>
  document(
    'Stand-in service',
    html`
<p>Records live until the service ends. Sign in on the tablet or the phone with one of the
addresses below, then open the mail here.</p>
<h2>Mails</h2>
${mails(world)}
<h2>People</h2>
${people(world)}
<h2>Faults</h2>
${switches(faults)}
`,
  );

const mails = (world: World): Html =>
  world.mails.length === 0
    ? html`<p>No mail yet.</p>`
    : html`<ul>${world.mails.map(
        (mail) => html`<li><span>${mail.subject}<small>to ${mail.to}</small></span>
<a href="${mail.link}">Open</a></li>`,
      )}</ul>`;

/**
 * Users that `registerDevice` made have an empty address, with which nobody could sign in, so they
 * are left out.
 */
const people = (world: World): Html =>
  html`<ul>${[...world.users.values()]
    .filter((user) => user.email !== '')
    .map(
      (user) => html`<li><img alt="" src="${avatarUrl(world, user)}">
<span class="grow">${user.displayName}<small>${user.email}</small></span></li>`,
    )}</ul>`;

/**
 * An empty method is shown as "any". A fault without a limit has `left` undefined and gets no
 * count.
 */
const switches = (faults: Faults): Html => html`
<ul>${faults.all.map(
  (fault) => html`<li><code>${fault.method || 'any'} ${fault.path}</code> ${fault.kind}
${fault.left === undefined ? '' : `${fault.left} left`}</li>`,
)}</ul>
<form><select name="kind">${Object.values(FaultKind).map(
  (kind) => html`<option>${kind}</option>`,
)}</select></form>`;
