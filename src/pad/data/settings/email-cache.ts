import { inOrder } from '#common/settings/key-order';
import { settings, userSettings } from './settings';

const MAX_USERS = 10;

const { emailUsers: users, sharedEmails } = settings;
const { emails: emailsOf } = userSettings;

/** The cache spreads over several keys, which change together. */
const inTurn = <Result>(work: () => Promise<Result>) => inOrder('e-mail cache', work);

/** The addresses that the users of this device shared boards with, joined with commas. */
export const emailCache = {
  save: (userId: string, emails: string) =>
    inTurn(async () => {
      await emailsOf(userId).write(emails);
      const known = await users.read();
      const others = known.filter((user) => user.userId !== userId);
      const isNew = others.length === known.length;
      const [oldest, ...newer] = others.toSorted((a, b) => a.time - b.time);
      const evicted = isNew && known.length >= MAX_USERS ? oldest : undefined;
      await users.write([...(evicted ? newer : others), { userId, time: Date.now() }]);
      if (evicted) await emailsOf(evicted.userId).remove();
    }),

  /** A user without any gets those that an earlier version kept for all. */
  read: (userId: string) =>
    inTurn(async () => (await emailsOf(userId).read()) || sharedEmails.read()),

  clear: (userId: string) =>
    inTurn(async () => {
      await users.write((await users.read()).filter((user) => user.userId !== userId));
      await emailsOf(userId).remove();
    }),

  /** The addresses themselves stay. */
  clearUsers: () => inTurn(() => users.remove()),
};
