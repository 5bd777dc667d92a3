/*
 * Runs a client against a started service and counts the requests for teams, to tell whether
 * `listTeams` uses an answer asked for ahead or sends a request of its own. A first client signs
 * in only to learn the user's id, and in most cases another signs in and leaves its cookie behind.
 * The client under test then asks ahead with what cookies there are, signs in itself and asks for
 * the teams twice.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import { cookieFetch } from '../../service/testing/cookie-fetch';
import { devTool } from '../../service/testing/dev-tool';
import { configOf } from '../testing/service-client';
import { PlimApi } from './plim-api';
import { AHEAD_TIME } from './request/answers-ahead';

let service: RunningService;
let send = vi.fn<typeof fetch>();
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
});
beforeEach(() => {
  send = vi.fn(cookieFetch());
  vi.stubGlobal('fetch', send);
  vi.spyOn(console, 'info').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});
afterAll(() => service.close());

const maya = 'maya@harbour.example';
const jonas = 'jonas@fieldnote.example';

async function signIn(api: PlimApi, email: string) {
  const { access_token: accessToken } = await devTool(service, 'tokens', { email });
  const { user } = await api.authUser({ accessToken });
  return user.userId;
}

const onNotAuthenticated = vi.fn();
/** Each start of the application has a client of its own, and the cookies of the last one. */
const start = () => new PlimApi(configOf(service), { userAgent: 'tablet', onNotAuthenticated }, {});

const questions = () => send.mock.calls.filter(([url]) => String(url).endsWith('/teams/teams'));

interface Case {
  /** Whose session the cookie is. */
  last?: string;
  /** Before the teams are asked for. */
  meanwhile?: (api: PlimApi) => unknown;
  repeatsUntilAnswered: boolean;
}

test.each<[string, Case]>([
  ['serves the user whose session it was', { last: maya, repeatsUntilAnswered: false }],
  ['serves nobody else', { last: jonas, repeatsUntilAnswered: true }],
  ['is asked again when that session has run out', { repeatsUntilAnswered: true }],
  [
    'is asked again after a change',
    {
      last: maya,
      meanwhile: (api) => api.updateProfile({ displayName: 'Maya Lindqvist' }),
      repeatsUntilAnswered: true,
    },
  ],
  [
    'is soon out of date',
    { last: maya, meanwhile: () => vi.advanceTimersByTime(AHEAD_TIME), repeatsUntilAnswered: true },
  ],
])('what is asked ahead %s', async (_, { last, meanwhile, repeatsUntilAnswered }) => {
  const teamId = `plim.${await signIn(new PlimApi(configOf(service), {}, {}), maya)}`;
  if (last) await signIn(start(), last);

  // Comes before the client starts, as `advanceTimersByTime` moves only timeouts that were set on
  // the fake clock. Other timers stay real.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const api = start();
  // Takes the bare user id, without the prefix of the team id. The callback tells whether the
  // answer fits that user, by looking for the user's team in it.
  api.askAhead(teamId.slice('plim.'.length), async (ahead) => {
    const { teams } = await ahead.listTeams();
    return teams.some((team) => team.teamId === teamId);
  });
  await signIn(api, maya);
  await meanwhile?.(api);
  // Counted after sign-in, so that the question sent ahead is not taken for one of `listTeams`.
  const asked = questions().length;
  const { teams } = await api.listTeams();
  expect(teams.map((team) => team.teamId)).toContain(teamId);
  expect(questions().length > asked).toBe(repeatsUntilAnswered);

  await api.listTeams();
  // An answer got ahead serves one call. Where it is used, the first `listTeams` sends nothing and
  // the second one request, which makes `asked + 1`; where it is not, both send, which makes
  // `asked + 2`.
  expect(questions().length).toBe(asked + (repeatsUntilAnswered ? 2 : 1));
  expect(onNotAuthenticated).not.toHaveBeenCalled();
});
