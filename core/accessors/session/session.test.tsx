import { act } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { guestSocketHandler } from '../../live/session/guest-socket-handler';
import { guestManager } from '../../model/guests/guest-manager';
import { type AppAction, actions } from '../../store/actions';
import type { TeamState } from '../../store/slices/team';
import type { UiState } from '../../store/slices/ui';
import { makeBoard } from '../../store/testing';
import { openStore } from '../testing';
import * as avatars from './avatars';
import * as follow from './follow';
import * as guests from './guests';
import * as presentation from './presentation';

const { channel, quill, team, ui } = actions;

const guest = (guestId: string, boardId = 'board') =>
  new pb.Guest().setGuestId(guestId).setBoardId(boardId).setDisplayName(guestId);
const everybody = [guest('me'), guest('ann'), guest('bob'), guest('eve', 'elsewhere')];

/** On the board "board" with ann and bob. */
const session = [
  channel.setActiveBoard(makeBoard('board')),
  team.setGuests(everybody, 'me'),
  quill.setCanvasFollowLockFollowersScreen(true),
];

const { START } = pb.SetSpotlightAction.Action;
const { PRESENTATION } = pb.SetSpotlightAction.Type;
let sent: string[] = [];

beforeEach(() => {
  sent = [];
  guestManager.onSocketWelcome(new pb.Welcome().setGuestsList(everybody));
  vi.spyOn(guestSocketHandler, 'send').mockImplementation((message) => {
    const event = message.getGuestEvent();
    const followee = event?.getSetGuestFollowee();
    if (followee) sent.push(`${followee.getGuestId()} follows ${followee.getFolloweeId()}`);
    const spotlight = event?.getSetSpotlightAction();
    if (!spotlight) return;
    const action = spotlight.getAction() === START ? 'starts' : 'stops';
    const type = spotlight.getType() === PRESENTATION ? 'presenting' : 'the spotlight';
    const lock = spotlight.getLockFollower() ? ', locked' : '';
    sent.push(`${spotlight.getGuestId()} ${action} ${type} on ${spotlight.getBoardId()}${lock}`);
  });
});
afterEach(() => {
  vi.restoreAllMocks();
});

interface Case {
  what: string;
  before?: AppAction[];
  act: () => () => void;
  sent: string[];
  state?: { team?: Partial<TeamState>; ui?: Partial<UiState> };
}

const using =
  <Given extends unknown[]>(useAccessor: () => (...given: Given) => void, ...given: Given) =>
  () => {
    const callback = useAccessor();
    return () => callback(...given);
  };
const spotlightOn = team.setSpotlightMeStart(true);
const followingAnn = team.setFollowedGuestId('ann');
const presenting = [team.setPresentationIds(['me']), ui.setPresentationOn(true)];

test.each<Case>([
  {
    what: 'following ann',
    before: [team.pauseFollow(true)],
    act: using(follow.useSetFollow, 'ann'),
    sent: ['me follows ann'],
    state: { team: { followGuestId: 'ann', followPaused: false } },
  },
  { what: 'following oneself', act: using(follow.useSetFollow, 'me'), sent: [] },
  {
    what: 'following a presenter while in the spotlight',
    before: [spotlightOn, team.setPresentationIds(['bob'])],
    act: using(follow.useSetFollowAndStopSpotlight, 'bob'),
    sent: ['me stops the spotlight on board, locked', 'me follows ', 'me follows bob'],
    state: {
      team: { followGuestId: 'bob', spotlightMeStart: false },
      ui: { presentationOn: true },
    },
  },
  {
    what: 'taking the spotlight while following ann',
    before: [followingAnn, team.setSpotlightedGuestId('ann')],
    act: using(follow.useSetSpotlightAndStopFollow, 'start'),
    sent: ['me follows ', 'me starts the spotlight on board, locked'],
    state: { team: { followGuestId: '', spotlightedGuestId: '', spotlightMeStart: true } },
  },
  {
    what: 'pausing without following anybody',
    act: using(follow.usePauseFollow, true),
    sent: [],
    state: { team: { followPaused: false } },
  },
  {
    what: 'starting a presentation',
    act: using(presentation.useStartPresentation),
    sent: ['me starts presenting on board, locked', 'me follows '],
    state: {
      team: { presenterGuestIds: ['me'], spotlightMeStart: true },
      ui: { presentationOn: true, showLaser: true },
    },
  },
  {
    what: 'stopping an own presentation',
    before: [...presenting, team.addAudience('ann', 'me')],
    act: using(presentation.useStopPresentation),
    sent: ['me stops presenting on board, locked'],
    state: { team: { presenterGuestIds: [], audiences: [] }, ui: { presentationOn: false } },
  },
  {
    what: 'leaving the board on which others were called',
    before: [spotlightOn],
    act: using(presentation.useStopPresentationSpotlightAndStopFollow, 'the last board'),
    sent: ['me stops the spotlight on the last board, locked', 'me follows '],
    state: { team: { spotlightMeStart: false } },
  },
  {
    what: 'leaving the board of an own presentation',
    before: [...presenting, spotlightOn],
    act: using(presentation.useStopPresentationSpotlightAndStopFollow, 'the last board'),
    sent: ['me stops presenting on the last board, locked', 'me follows '],
    state: { team: { presenterGuestIds: [] }, ui: { presentationOn: false } },
  },
  {
    what: 'ending a presentation that was begun during a call',
    before: [team.setSpotlightMeStart(true, true), ...presenting],
    act: using(presentation.useStopPresentationSpotlightAndStopFollow),
    sent: [
      'me stops presenting on board, locked',
      'me stops the spotlight on board, locked',
      'me follows ',
    ],
    state: { team: { spotlightMeStart: false, isCalling: false } },
  },
  {
    what: 'following somebody from an own presentation',
    before: [...presenting, spotlightOn],
    act: using(follow.useSetFollowAndStopSpotlight, 'ann'),
    sent: ['me stops presenting on board, locked', 'me follows ', 'me follows ann'],
    state: {
      team: { presenterGuestIds: [], followGuestId: 'ann' },
      ui: { presentationOn: false },
    },
  },
  {
    what: 'joining a presentation',
    before: [team.setPresentationIds(['ann'])],
    act: using(presentation.useJoinPresentationAndFollow, 'ann'),
    sent: ['me follows ann'],
    state: {
      team: {
        audiences: [{ guestId: 'me', joinedGuestId: 'ann' }],
        lastPresentationGuestId: '',
        followGuestId: 'ann',
      },
      ui: { presentationOn: true, showLaser: true },
    },
  },
  {
    what: 'leaving a presentation by stopping it',
    before: [followingAnn, team.addAudience('me', 'ann'), ui.setPresentationOn(true)],
    act: using(presentation.useStopPresentation),
    sent: ['me follows '],
    state: { team: { audiences: [], followGuestId: '' }, ui: { presentationOn: false } },
  },
])('$what', ({ before = [], act: useAct, sent: expected, state = {} }) => {
  const { store, draw } = openStore(...session, ...before);
  const { result } = draw(useAct);
  act(() => result.current());
  expect(sent).toEqual(expected);
  expect(store.getState()).toMatchObject(state);
});

const ids = (shown: readonly { guestId: string }[]) => shown.map(({ guestId }) => guestId).join();

test('the others on the board stay shown while it closes', () => {
  const { store, draw } = openStore(...session, team.setPresentationIds(['me', 'bob']));
  const online = draw(avatars.useOnlineAvatars);
  const presenters = draw(avatars.usePresenters);
  expect([online, presenters].map(({ result }) => ids(result.current))).toEqual(['ann,bob', 'bob']);

  const drawn = online.values.length;
  act(() => {
    guestManager.onSocketAddGuest(new pb.AddGuest().setGuest(guest('joe', 'elsewhere')));
    store.dispatch(team.addGuest(guest('joe', 'elsewhere')));
  });
  expect(online.values).toHaveLength(drawn);

  act(() => {
    store.dispatch(team.deleteGuest('ann'));
  });
  expect(ids(online.result.current)).toBe('bob');
  act(() => {
    store.dispatch(channel.setActiveBoard());
    store.dispatch(team.setGuests([], ''));
  });
  expect(ids(online.result.current)).toBe('bob');
});

test('a presentation is offered until one is on', () => {
  const { store, draw } = openStore(...session, team.setPresentationIds(['ann']));
  const last = draw(avatars.useLastPresentation);
  const joined = draw(avatars.useJoinedPresentation);
  expect([last.result.current?.guestId, joined.result.current]).toEqual(['ann', undefined]);
  act(() => {
    store.dispatch(team.addAudience('me', 'ann'));
    store.dispatch(ui.setPresentationOn(true));
  });
  expect([last.result.current, joined.result.current?.guestId]).toEqual([undefined, 'ann']);
  expect(store.getState().team.lastPresentationGuestId).toBe('');
});

test('a guest who leaves loses the spotlight', () => {
  const { store, draw } = openStore(...session, team.setSpotlightedGuestId('ann'));
  const { result } = draw(guests.useGetSpotlightedGuestId);
  expect(result.current).toBe('ann');
  act(() => {
    store.dispatch(team.deleteGuest('ann'));
  });
  expect(result.current).toBe('');
  expect(store.getState().team.spotlightedGuestId).toBe('');
});

test('a board shows its guests anew only when they look different', () => {
  const { store, draw } = openStore(...session);
  const shown = draw(() => guests.useBoardGuestAvatars({ boardId: 'board' }));
  act(() => {
    store.dispatch(team.updateGuest('me', { viewportLeft: 5 }));
  });
  expect(shown.values.map(ids)).toEqual(['me,ann,bob']);
  act(() => {
    store.dispatch(team.updateGuest('eve', { boardId: 'board' }));
  });
  expect(shown.values.map(ids)).toEqual(['me,ann,bob', 'ann,bob,me,eve']);
});
