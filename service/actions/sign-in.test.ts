/*
 * Checks which user agent a session keeps once another one has used it: a name with "plim/" in it
 * gives way only to another such name.
 */
import { expect, test } from 'vitest';
import type { Session } from '../records/accounts';
import { keepSession } from './sign-in';

test.each([
  ['plim/pad 3', 'Mozilla/5.0', 'plim/pad 3'],
  ['plim/pad 3', 'plim/pad 4', 'plim/pad 4'],
  ['Mozilla/5.0', 'plim/pad 3', 'plim/pad 3'],
  ['Mozilla/5.0', 'Mozilla/5.1', 'Mozilla/5.1'],
])('a session of "%s" that is used by "%s" is one of "%s"', (known, used, kept) => {
  const session = { userAgent: known } as Session;
  keepSession(session, used);
  expect(session.userAgent).toBe(kept);
});
