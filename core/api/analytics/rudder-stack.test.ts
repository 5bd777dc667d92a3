/*
 * Runs the reporters, `rudderIdentify` and the queue of `rudderStack` together against a fake
 * native client: before setup, through one failed and one successful setup, and afterwards, when
 * calls go straight through.
 */
import { expect, test, vi } from 'vitest';
import { installModules } from '../../../host/testing';
import { RudderStackReporter, rudderIdentify, rudderInitialize } from '.';

const { presentationReporter, shareReporter, toolReporter } = RudderStackReporter;
/**
 * `rudderInitialize` gives no promise to await. A timer runs after the promise callbacks already
 * waiting, so `setUp` has finished by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

test('reports wait for the client and arrive in order, as they were made', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const setup = vi.fn().mockRejectedValueOnce(new Error('no network')).mockResolvedValue(undefined);
  const client = { setup, identify: vi.fn(), track: vi.fn() };
  installModules({ AnalyticsClient: client });
  const board = { boardId: 'b', pageCount: 2 };

  // No presentation has started, so this must leave no trace: the first call expected below is
  // `Share`.
  presentationReporter.presentationEnd(board);
  // Nobody is signed in yet, so `t` is kept and goes out with the traits of `me`. The later `u` is
  // sent alone.
  rudderIdentify.updateTraits({ teamId: 't' });
  shareReporter.report({ action: 'OPEN_DIALOG', boardId: 'b' });
  rudderInitialize();
  await settled();
  expect(client.track).not.toHaveBeenCalled();
  rudderInitialize();
  await settled();

  presentationReporter.presentationStart(board);
  presentationReporter.presentationEnd(board);
  toolReporter.switchTool({ canvasMode: 'pen/marker', brushId: 3 });
  rudderIdentify.identify('me', { userType: 'normal' });
  rudderIdentify.updateTraits({ teamId: 'u' });

  const uuid = expect.any(String);
  expect(client.track.mock.calls).toStrictEqual([
    [
      'Share',
      {
        action: 'OPEN_DIALOG',
        linkOrCode: '',
        boardId: 'b',
        permission: 'NONE',
        shareType: 'NONE',
      },
      undefined,
    ],
    ['Presentation', { action: 'PRESENTATION_START', uuid, ...board }, undefined],
    ['Presentation', { action: 'PRESENTATION_END', uuid, ...board }, undefined],
    ['SwitchTool', { action: 'SWITCH_TOOL', toolName: 'MARKER', brushId: 3 }, undefined],
  ]);
  // `expect.any(String)` would accept two different ids, so their equality needs its own check.
  expect(client.track.mock.calls[1]?.[1].uuid).toBe(client.track.mock.calls[2]?.[1].uuid);
  expect(client.identify.mock.calls).toEqual([
    ['me', { teamId: 't', userType: 'normal' }, undefined],
    ['me', { teamId: 'u' }, undefined],
  ]);
});
