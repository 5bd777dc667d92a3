/*
 * Sends actions through the store's cases and checks the state that results, without any
 * interface. A scenario starts from stateAfter, which applies actions to a fresh state, and goes
 * on with afterwards, which applies more to a given one. Checks with toBe ask for the identical
 * object, which proves that an action without news leaves the state untouched.
 */
import { describe, expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { getApi } from '../api/current-api';
import { Rect } from '../model/geometry/rect';
import { mockTeam } from '../model/people/team-info';
import { mockUser } from '../model/people/user-profile';
import { actions } from './actions';
import { getActiveTeam, getPersonalTeam, getWorkspaceTeams } from './selectors';
import { afterwards, makeBoard, stateAfter } from './testing';

const { auth, channel, quill, source, team, ui } = actions;
const guest = (guestId: string) => new pb.Guest().setGuestId(guestId);
/**
 * The prefix of the id decides the kind, so the tables below can describe teams as plain strings.
 */
const makeTeam = (teamId: string) => ({
  ...mockTeam,
  teamId,
  isWorkspace: teamId.startsWith('team.'),
});
const signIn = (userId: string) =>
  auth.setAuthDone({ accessToken: 't', sessionKey: 's', user: { ...mockUser, userId } });
const teamIds = (state = stateAfter()) => state.team.teams.map(({ teamId }) => teamId).join(' ');

test('starts with nine smart channels, a pen, and everything else empty', () => {
  const state = stateAfter();
  expect(state.channel.channels).toHaveLength(9);
  expect(state.quill).toMatchObject({ canvasMode: 'stroke', strokeSize: 'S', zoomScale: 1 });
  // The empty object matches whatever the second brush is, but the list must still hold three.
  expect(state.quill.diyBrushList).toMatchObject([{ color: '#090909' }, {}, { color: '#FCBD1B' }]);
  expect(state.ui).toMatchObject({ homeVisible: true, netStatus: 'connected_valid' });
  expect(afterwards(state, source.setSource('plim'))).toBe(state);
});

test('signing out keeps what belongs to the device, and the pen', () => {
  // The order counts: the empty token comes after a real one, to show that it doesn't erase it,
  // and the second landing info clears the page but keeps the board.
  const used = stateAfter(
    signIn('anon.1'),
    auth.setAccessToken('token'),
    auth.setAccessToken(''),
    channel.setBoards([makeBoard('a')], 'a'),
    team.setGuests([guest('g')], 'g'),
    quill.setStrokeColor('#ffffff'),
    quill.setMarkerSize('S'),
    source.setSource('local'),
    ui.setNetStatus('disconnected'),
    ui.setLandingInfo({ boardId: 'b', pageId: 'p' }),
    ui.setLandingInfo({ pageId: '' }),
    ui.setHomeVisible(false),
  );
  expect(used.auth).toMatchObject({ isAnon: true, accessToken: 'token' });

  const state = afterwards(used, auth.setAuthIdle());
  const fresh = stateAfter();
  expect(state.channel).toEqual(fresh.channel);
  expect(state.team).toEqual(fresh.team);
  expect(state.quill).toEqual({ ...fresh.quill, strokeColor: '#ffffff' });
  // Being hidden isn't carried over for the home, so homeVisible is back at its fresh value,
  // whereas the network and the landing board stay.
  expect(state.ui).toEqual({ ...fresh.ui, netStatus: 'disconnected', landingBoardId: 'b' });
  expect(state.auth).toMatchObject({ result: null, isAnon: false, accessToken: 'token' });
  expect(state.source.source).toBe('local');
  // Signing out twice must not produce a new state.
  expect(afterwards(state, auth.setAuthIdle())).toBe(state);
});

test('what stands on a board counts as unknown as soon as another one is open', () => {
  // Builds a new board object each time, so opening 'a' again shows that the id counts and not the
  // object.
  const open = (boardId: string) => channel.setActiveBoard(makeBoard(boardId));
  const loaded = stateAfter(open('a'), ui.setAttachmentsLoaded(true));
  expect(afterwards(loaded, open('a')).ui.attachmentsLoaded).toBe(true);
  expect(afterwards(loaded, open('b')).ui.attachmentsLoaded).toBe(false);
});

test('a dialog that closes forgets what it was about', () => {
  // The second action names no board, and the first one's must not linger.
  const state = stateAfter(ui.setNameBoardModal(true, makeBoard('a')), ui.setNameBoardModal(false));
  expect(state.ui.nameBoardModalInfo).toEqual({ visible: false });
  const placed = stateAfter(ui.updateSubmenuTargetRect(new Rect(1, 2, 3, 4)));
  expect(afterwards(placed, ui.updateSubmenuTargetRect(new Rect(1, 2, 3, 4)))).toBe(placed);
});

describe('teams', () => {
  // A slack team is taken as the personal one before a plim team, and the last slack team wins.
  // The personal team moves to the front, and other.1, being neither personal nor a workspace,
  // disappears.
  test.each([
    ['plim.1 team.1 slack.1', 'slack.1 team.1'],
    ['slack.1 slack.2 plim.1', 'slack.2'],
    ['team.1 plim.1 team.2', 'plim.1 team.1 team.2'],
    ['team.1 other.1', 'team.1'],
  ])('of %s are %s', (given, listed) => {
    // Replaces the real method, so that the shared API object isn't changed and the call can be
    // inspected.
    const setState = vi.spyOn(getApi('plim'), 'setState').mockReturnValue();
    const state = stateAfter(team.setTeams(given.split(' ').map(makeTeam)));
    expect(teamIds(state)).toBe(listed);
    const personal = getPersonalTeam(state)?.teamId;
    // Without a personal team the API must not be called at all.
    expect(setState.mock.calls).toEqual(personal ? [[{ personalTeamId: personal }]] : []);
    expect(getWorkspaceTeams(state).some(({ teamId }) => teamId === personal)).toBe(false);
    setState.mockRestore();
  });

  test('are chosen among those listed, once they are', () => {
    const early = stateAfter(team.setActiveTeamId('x'));
    expect(early.team.activeTeamId).toBe('x');
    // x was accepted while no teams were known and stays even though it isn't listed; y comes too
    // late and is refused. The active team then falls back to team.1.
    const state = afterwards(early, team.setTeams([makeTeam('team.1')]), team.setActiveTeamId('y'));
    expect(state.team.activeTeamId).toBe('x');
    expect(getActiveTeam(state)?.teamId).toBe('team.1');
  });
});

describe('the guests of a session', () => {
  const session = stateAfter(
    team.setGuests([guest('me'), guest('g1'), guest('g2')], 'me'),
    team.setFollowedGuestId('g1'),
  );

  test('keep what a report leaves out, and the old record stays as it was', () => {
    // The second report lacks zoomScale, so 2 remains, while its empty boardId does overwrite 'b'.
    const state = afterwards(
      session,
      team.updateGuest('g1', { boardId: 'b', zoomScale: 2 }),
      team.updateGuest('g1', { boardId: '', pageId: 'p' }),
    );
    // An update moves the guest to the end, so g1 is now last.
    const moved = state.team.guests.at(-1);
    expect(moved?.toObject()).toMatchObject({
      guestId: 'g1',
      boardId: '',
      pageId: 'p',
      zoomScale: 2,
    });
    // The session is shared by these tests, so the update must have worked on a copy of the guest.
    expect(session.team.guests[1]?.getPageId()).toBe('');
    expect(afterwards(session, team.updateGuest('x', { pageId: 'p' }))).toBe(session);
  });

  test('follow and can be followed while they are there', () => {
    expect(afterwards(session, team.setFollowedGuestId('x'))).toBe(session);
    const followed = afterwards(session, team.setFolloweeGuestsIds(['g1']));
    // Both ways of leaving have to clear the ids: a single deletion, and a new list that lacks the
    // guest while the user's own id stays the same.
    for (const leave of [team.deleteGuest('g1'), team.setGuests([guest('me')], 'me')]) {
      expect(afterwards(followed, leave).team).toMatchObject({
        followGuestId: '',
        followeeGuestIds: [],
      });
    }
  });

  test('present and watch', () => {
    const presenting = afterwards(session, team.setPresentationIds(['g1', 'me']));
    // The user's own id is last in the list but is passed over.
    expect(presenting.team.lastPresentationGuestId).toBe('g1');
    // g2 presents and stops again, which takes it off the list but leaves it as the last
    // presenter.
    const watched = afterwards(
      presenting,
      team.addPresenterGuestId('g2'),
      team.deletePresenterGuestId('g2'),
      team.addAudience('g2', 'g1'),
    );
    expect(watched.team).toMatchObject({
      presenterGuestIds: ['g1', 'me'],
      lastPresentationGuestId: 'g2',
      audiences: [{ guestId: 'g2', joinedGuestId: 'g1' }],
    });
    expect(afterwards(watched, team.addAudience('g2', 'g1'))).toBe(watched);
    expect(afterwards(watched, team.deleteAudience('g2')).team.audiences).toEqual([]);
  });
});
