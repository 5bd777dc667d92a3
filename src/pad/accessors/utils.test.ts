/*
 * Holds the text and link helpers to tables of input and expected result: shortening, name search,
 * board links and the tokens in app links.
 */
import { expect, test } from 'vitest';
import { prodServerConfig } from '#core';
import { truncate } from '../kit/text/truncate';
import { fuzzyMatchReg } from './fuzzy-match';
import { useGetAccessTokenInLink, useGetAppTokenInLink } from './links/link-tokens';
import { parseAccessibleLink } from './links/parse-accessible-link';

// Without a length, 16 characters stay whole and 20 keep eight at either end. An odd length gives
// the extra one to the front: 5 keeps "123" and "90".
test.each([
  [undefined, undefined, ''],
  ['1234567890123456', undefined, '1234567890123456'],
  ['12345678901234567890', undefined, '12345678...34567890'],
  ['1234567890', 5, '123...90'],
])('"%s" cut to %s characters is "%s"', (text, length, cut) => {
  expect(truncate(text, length)).toBe(cut);
});

// Letters must come in order, though not side by side, and signs such as "." or "^" stand for
// themselves.
test.each([
  [' ad ', 'Ada', true],
  ['ak', 'Ada Kim', true],
  ['ka', 'Ada Kim', false],
  ['a.c', 'abc', false],
  ['a^-]', 'x a^ -]', true],
  ['aa', 'bab', false],
  ['', 'anything', true],
  ['ab', 'a\nb', false],
])('searching for "%s" in "%s" gives %s', (search, name, isFound) => {
  expect(fuzzyMatchReg(search).test(name)).toBe(isFound);
});

// With no "b" to find, a backtracking pattern could try a vast number of ways to place the seven
// letters.
test('a name made to hold up the search does not', () => {
  const started = performance.now();
  expect(fuzzyMatchReg('aaaaaaab').test('a'.repeat(10_000))).toBe(false);
  expect(performance.now() - started).toBeLessThan(1000);
});

const id = 'AAAAAAAAAAAAAAAAAAAAAA';
test.each([
  [`folder.f1/${id}`, id],
  [`smart.RECENT/${id}?page=2`, id],
  [`team/channel.c1/${id}`, id],
  [`team/channel.c1`, ''],
  [`${id}/BBBBBBBBBBBBBBBBBBBBBB`, id],
  [id, ''],
  ['pricing/teams', ''],
])('the link to /%s leads to board "%s"', (path, boardId) => {
  expect(parseAccessibleLink(`${prodServerConfig.domain}${path}`)).toBe(boardId);
  // The same path under another domain leads to no board.
  expect(parseAccessibleLink(`https://elsewhere.example/${path}`)).toBe('');
});

test('each reader takes only its own kind of link', () => {
  const [accessToken, appToken] = [useGetAccessTokenInLink(), useGetAppTokenInLink()];
  // The %2B must come out decoded, as "+".
  const signedIn = 'plim-pad://auth?access_token=t%2B1';
  const authorised = 'plim-pad://app_oauth_done?token=t2';
  expect([accessToken(signedIn), accessToken(authorised)]).toEqual(['t+1', '']);
  expect([appToken(signedIn), appToken(authorised)]).toEqual(['', 't2']);
  expect(accessToken('plim-pad://auth?access_token=')).toBe('');
});
