/*
 * Checks which links reach the application, by sending messages as other windows and channels
 * would. The first test starts the links with one in the address and collects what the listener
 * hears; the second tries links of the application's own scheme.
 */
import { waitFor } from '@testing-library/react';
import { Linking } from 'react-native';
import { expect, test, vi } from 'vitest';
import { linkChannel, openWindow, startLinks } from './links';

const post = (data: unknown, origin: string, source: Window | null = null) =>
  window.dispatchEvent(new MessageEvent('message', { data, origin, source }));

test('links come from the address, from other windows and from nobody else', async () => {
  // A frame lends its window to the sign-in, as the source of a message must be a real window.
  const signIn = document.createElement('iframe');
  document.body.append(signIn);
  vi.spyOn(window, 'open').mockReturnValue(signIn.contentWindow);
  // Set before startLinks, which reads the address once.
  window.history.replaceState(null, '', '/?link=https%3A%2F%2Fboards.test%2Fb%2F1');
  startLinks('ipad');
  const links: string[] = [];
  Linking.addEventListener('url', ({ url }) => links.push(url));

  expect(await Linking.getInitialURL()).toBe('https://boards.test/b/1');
  openWindow('http://service.test/sign-in', 'sign-in');
  post({ link: 'plim-pad://signed-in' }, 'http://service.test', signIn.contentWindow);
  post({ link: 'plim-pad://stranger' }, 'http://stranger.test');
  post({ link: 'plim-pad://same-origin' }, window.location.origin);
  post('no link', window.location.origin);
  linkChannel('iphone').postMessage({ link: 'plim://other-device' });
  // Channels deliver later than the events above. Waiting for this last link gives the unwanted
  // ones time to show up before the list is compared.
  linkChannel('ipad').postMessage({ link: 'plim-pad://channel' });

  await waitFor(() => expect(links).toContain('plim-pad://channel'));
  expect(links).toEqual(['plim-pad://signed-in', 'plim-pad://same-origin', 'plim-pad://channel']);
});

test('links of the application itself open nowhere in a browser', async () => {
  expect(await Linking.canOpenURL('plim://')).toBe(false);
  // The pattern fails if 'secret' occurs in the message, so the error must not repeat the token.
  await expect(Linking.openURL('plim://auth?access_token=secret')).rejects.toThrow(/^(?!.*secret)/);
});
