/*
 * Plays the deletion of an account against a running service, from the request through the mailed
 * link to the erasure.
 */
import { expect, onTestFinished, test } from 'vitest';
import { startService } from '../../index';
import { devTool } from '../../testing/dev-tool';
import { TestUser } from '../../testing/test-user';

test('an account goes when its user agrees, unless it has come to own a workspace since', async () => {
  const service = await startService({ port: 0, quiet: true });
  onTestFinished(() => service.close());
  const email = 'leaving@harbour.example';
  const user = await TestUser.signIn(service, email);
  const ask = () => user.call('DELETE /users/profile');
  const agree = async () => {
    const { mails } = await (await fetch(`${service.url}/dev-tools/mails`)).json();
    return (await fetch(mails[0].link, { method: 'POST' })).status;
  };

  await ask();
  const workspace = await devTool(service, 'workspaces', { name: 'Harbour', email });
  // The workspace was made after the mail went out, so the new request and the agreement are both
  // refused.
  expect((await ask()).status).toBe(403);
  expect(await agree()).toBe(403);

  const members = `workspaces/${workspace.team_id}/members`;
  await devTool(service, members, { email, role: 'editor' });
  // A refused agreement doesn't use up the link: once the user is a mere editor, it works.
  expect(await agree()).toBe(200);
  expect((await ask()).status).toBe(403);
});
