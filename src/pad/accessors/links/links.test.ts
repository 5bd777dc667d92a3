/*
 * Checks what is read out of links: the board id in an address of the service's site, and the
 * tokens in the application's own links. Whatever doesn't fit gives the empty text instead of an
 * error.
 */
import { expect, test } from 'vitest';
import { parseAccessibleLink } from '#common/links/parse-accessible-link';
import { prodServerConfig } from '#core';
import { useGetAccessTokenInLink, useGetAppTokenInLink } from './link-tokens';

const id = 'AAAAAAAAAAAAAAAAAAAAAA';
// An id alone in the path leads nowhere, and of two ids in a row the first counts.
test.each([
  [`folder.f1/${id}`, id],
  [`smart.RECENT/${id}?page=2`, id],
  [`all_folders/${id}/page`, id],
  [`team/channel.c1/${id}`, id],
  [`team/channel.c1`, ''],
  [`${id}/BBBBBBBBBBBBBBBBBBBBBB`, id],
  [id, ''],
  ['pricing/teams', ''],
])('the link to /%s leads to board "%s"', (path, boardId) => {
  expect(parseAccessibleLink(`${prodServerConfig.domain}${path}`)).toBe(boardId);
  expect(parseAccessibleLink(`https://elsewhere.example/${path}`)).toBe('');
});

test('each reader takes only its own kind of link', () => {
  const [accessToken, appToken] = [useGetAccessTokenInLink(), useGetAppTokenInLink()];
  // The encoded %2B must come back as a plus sign, so the reader has to decode the value.
  const signedIn = 'plim-pad://auth?access_token=t%2B1';
  const authorised = 'plim-pad://app_oauth_done?token=t2';
  expect([accessToken(signedIn), accessToken(authorised)]).toEqual(['t+1', '']);
  expect([appToken(signedIn), appToken(authorised)]).toEqual(['', 't2']);
  expect(accessToken('plim-pad://auth?access_token=')).toBe('');
});
