/*
 * Tests pictures of users through a service that each test starts for itself and closes when it
 * ends, passed or failed. The address of a picture is read from the user records and the upload's
 * answer, as clients get it.
 */
import { createCanvas } from '@napi-rs/canvas';
import { expect, onTestFinished, test } from 'vitest';
import { startService } from '../../index';
import { readHead } from '../../pictures/picture-head';
import { TestUser } from '../../testing/test-user';

test('new initials have an address of their own, as devices keep what they have loaded', async () => {
  const service = await startService({ port: 0, quiet: true });
  onTestFinished(() => service.close());
  const user = await TestUser.signIn(service, 'maya@harbour.example');
  const address = async () => (await user.call('GET /users')).body.users[0].avatar_url;
  const before = await address();
  await user.call('PUT /users/me', { json: { display_name: 'Zoe' } });
  expect(await address()).not.toBe(before);
});

test('whoever meets somebody gets a small picture of them, however large theirs was', async () => {
  const service = await startService({ port: 0, quiet: true });
  onTestFinished(() => service.close());
  const user = await TestUser.signIn(service, 'maya@harbour.example');
  const upload = (picture: Buffer) =>
    user.call('POST /files/me/avatar', { form: { file: new Blob([new Uint8Array(picture)]) } });

  // The longer side is brought down to 320, a factor of 6.25, so 2000 x 1000 becomes 320 x 160.
  const wide = createCanvas(2000, 1000).toBuffer('image/png');
  const { avatar_url } = (await upload(wide)).body;
  const kept = new Uint8Array(await (await fetch(avatar_url)).arrayBuffer());
  expect(readHead(kept)).toEqual({ type: 'image/webp', width: 320, height: 160 });

  // It says of itself that it has 16,000 x 16,000 pixels.
  wide.writeUInt32BE(16_000, 16);
  // A PNG keeps its width at byte 16 and its height at byte 20, four bytes each. Only these claims
  // change; the pixels behind them are still the small picture's.
  wide.writeUInt32BE(16_000, 20);
  expect((await upload(wide)).status).toBe(400);
});
