/*
 * Follows a link from its arrival to the home page of whoever signs in next. At first the link is
 * the one that started the application; later it comes while the sign-in pages are open. In
 * between, a second user signs in and must not get the first one's board.
 */
import { act, waitFor } from '@testing-library/react';
import { Linking } from 'react-native';
import { expect, test, vi } from 'vitest';
import { actions, getServerConfig, mockUser } from '#core';
import { receiveLink } from '../../../host/testing';
import { installPhone, startPages, withState } from '../testing/phone';

const { takeToasts } = await installPhone();
await startPages();
const { router } = await import('../router');
const { PhoneStartup } = await import('./startup');

const { setAuthDone, setAuthIdle } = actions.auth;

test('the link that started the application is for the first who signs in', async () => {
  const link = `${getServerConfig().domain}smart.RECENT/linked`;
  // Has to be in place before `PhoneStartup` is drawn, so that the link is there when the
  // application starts.
  vi.spyOn(Linking, 'getInitialURL').mockResolvedValue(link);
  const { store, draw } = withState();
  draw(<PhoneStartup store={store} />);
  // Reduces the open pages to key and props, so that one comparison covers which pages are open
  // and with which board.
  const pages = () => router.getState().open.map(({ scene, props }) => [scene.key, props]);
  const signIn = (userId: string) => {
    const user = { ...mockUser, userId };
    act(() => void store.dispatch(setAuthDone({ accessToken: '', sessionKey: '', user })));
  };
  signIn('maya');
  await waitFor(() => expect(pages()).toEqual([['HomePage', { boardId: 'linked' }]]));
  act(() => void store.dispatch(setAuthIdle()));
  await waitFor(() => expect(pages()).toMatchObject([['OtherLoginPage', {}]]));
  signIn('sam');
  // The first sign-in has used the link up, so the home opens without a board.
  await waitFor(() => expect(pages()).toEqual([['HomePage', { boardId: undefined }]]));

  // So is one that comes while nobody is signed in, who need not begin to sign in anew.
  act(() => void store.dispatch(setAuthIdle()));
  await waitFor(() => expect(pages()).toMatchObject([['OtherLoginPage', {}]]));
  act(() => router.push('EmailLoginPage', {}));
  // Kept to compare with afterwards: the link may add a toast but must leave the sign-in that was
  // begun as it is.
  const open = pages();
  // Empties what was collected so far, so that the next reading holds only what the link brought
  // about.
  takeToasts();
  act(() => receiveLink(link));
  expect([takeToasts(), pages()]).toEqual([['Sign in to open the board'], open]);
  signIn('maya');
  await waitFor(() => expect(pages()).toEqual([['HomePage', { boardId: 'linked' }]]));
});
