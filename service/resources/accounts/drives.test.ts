/*
 * Connects two drives, disconnects the default one and expects the other to take its place.
 */
import { expect, onTestFinished, test } from 'vitest';
import { startService } from '../../index';
import { TestUser } from '../../testing/test-user';

test('whoever disconnects their default drive is offered another one that is connected', async () => {
  const service = await startService({ port: 0, quiet: true });
  onTestFinished(() => service.close());
  const user = await TestUser.signIn(service, 'maya@harbour.example');
  for (const app of ['google', 'box']) {
    const { redirect } = (await user.call(`GET /oauth/app-r/${app}`)).body;
    // Posting stands for the user's consent. The redirect that follows isn't needed, so it is left
    // alone.
    await fetch(redirect, { method: 'POST', redirect: 'manual' });
  }
  await user.call('DELETE /oauth/app-disconnect/google');
  const { body } = await user.call('GET /oauth/app/all');
  // The list must hold no trace of the disconnected drive.
  expect(body).toMatchObject([{ app: 'box', default: true }]);
});
