/*
 * Runs the account workflows against a real store and a stubbed API, and checks what the user sees
 * afterwards. Each test fills a store, dispatches saga actions and then compares the store or the
 * outcome handed to the callback. Where timing matters, `holdAnswers` keeps requests open, so that
 * the test decides when each reply or refusal arrives and what happens in between.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { getApi } from '../api/current-api';
import { ApiError } from '../base/errors';
import { mockUser } from '../model/people/user-profile';
import { actions } from '../store/actions';
import { makeBoard } from '../store/testing';
import { holdAnswers } from '../testing/hold-answers';
import { outcomeOf, startStore } from './testing';

/**
 * The spies replace methods on this object, and the workflows look their methods up through
 * `getApi()` when they run, so they meet the stubs.
 */
const api = getApi();
afterEach(() => void vi.restoreAllMocks());

test('the user is shown under the new name and picture', async () => {
  vi.spyOn(api, 'updateProfile').mockResolvedValue({ status: 200 } as never);
  vi.spyOn(api, 'uploadAvatarFile').mockResolvedValue({ avatarUrl: 'new.png' });
  const store = startStore(
    actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }),
  );
  await outcomeOf(store, (callback) => actions.auth.sagaRenameUser('Maya', callback));
  const upload = await outcomeOf<{ avatarUrl: string }>(store, (callback) =>
    actions.auth.sagaUploadAvatarFile(new Blob(), callback),
  );
  expect(upload.data).toEqual({ avatarUrl: 'new.png' });
  expect(store.getState().auth.result?.user).toMatchObject({
    displayName: 'Maya',
    avatarUrl: 'new.png',
  });
});

test('of names and pictures chosen quickly, the last one stays', async () => {
  const store = startStore(
    actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }),
  );
  const names = holdAnswers(api, 'updateProfile');
  const pictures = holdAnswers(api, 'uploadAvatarFile');
  for (const name of ['Mia', 'Maya']) {
    store.dispatch(actions.auth.sagaRenameUser(name));
    store.dispatch(actions.auth.sagaUploadAvatarFile(new Blob([name])));
  }
  // Two names and two pictures were chosen, but only the first of each has been asked for: the
  // second waits its turn, while names and pictures do not wait for each other.
  expect([names.asked.length, pictures.asked.length]).toEqual([1, 1]);
  // A refused first name must not block the second one, which is sent only now.
  await names.answer(new ApiError('refused', { status: 400 }));
  await names.answer({ status: 200 } as never);
  await pictures.answer({ avatarUrl: 'first.png' });
  await pictures.answer({ avatarUrl: 'second.png' });
  expect(names.asked).toEqual([{ displayName: 'Mia' }, { displayName: 'Maya' }]);
  expect(store.getState().auth.result?.user).toMatchObject({
    displayName: 'Maya',
    avatarUrl: 'second.png',
  });
});

test('a name and a picture chosen on another device meanwhile stay', async () => {
  const store = startStore(
    actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }),
  );
  const name = holdAnswers(api, 'updateProfile');
  const picture = holdAnswers(api, 'uploadAvatarFile');
  store.dispatch(actions.auth.sagaRenameUser('Mia'));
  store.dispatch(actions.auth.sagaUploadAvatarFile(new Blob()));
  const newer = { displayName: 'Maya', avatarUrl: 'newer.png' };
  // This plays the part of the live session. Both replies come after it and are older news, so
  // neither may overwrite it.
  store.dispatch(actions.auth.updateUserProfile(newer));
  await name.answer({ status: 200 } as never);
  await picture.answer({ avatarUrl: 'older.png' });
  expect(store.getState().auth.result?.user).toMatchObject(newer);
});

test('whoever leaves a team loses sight of its open board', async () => {
  const leaveTeam = vi.spyOn(api, 'leaveTeam').mockResolvedValue({ status: 204 } as never);
  const lost = vi.spyOn(api, 'getBoardByIds').mockResolvedValue({ boards: [] });
  const store = startStore(
    actions.channel.setActiveBoard(makeBoard('b', { teamId: 'garden' })),
    actions.ui.setHomeVisible(false),
  );
  const leave = (teamId: string) =>
    outcomeOf(store, (callback) => actions.team.sagaLeaveTeam(teamId, callback));
  expect(await leave('garden')).toEqual({
    errMsg: 'failed',
    errData: 'Failed in handlerLeaveTeam status: 204',
  });
  // Only status 200 counts as having left, which is why the 204 above was a failure.
  leaveTeam.mockResolvedValue({ status: 200 } as never);
  expect(await leave('another')).toEqual({ errMsg: 'success' });
  // The open board belongs to `garden`, so leaving another team must not touch it.
  expect(lost).not.toHaveBeenCalled();
  expect(await leave('garden')).toEqual({ errMsg: 'success' });
  // The callback may come before the board's removal has been worked through, hence the wait.
  await vi.waitFor(() => expect(store.getState().ui.homeVisible).toBe(true));
});
