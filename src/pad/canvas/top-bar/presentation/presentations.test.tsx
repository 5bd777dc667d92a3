/*
 * Runs the presentation and following components together over one store and checks what they do
 * without being asked. The tests dispatch what a server or a user would cause, then look at the
 * state, the toasts, the text of the bar and the stop messages sent. onBoard sets the common
 * scene, with the user and two others on board 'b'. The list of stop messages is shared by the
 * tests and emptied before each.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  type AppAction,
  actions,
  type BoardInfo,
  EventBus,
  guestSocketHandler,
  IdleBoard,
  mockPage,
  NetStatuses,
} from '#core';
import { Guest, SetSpotlightAction } from '#protocol';
import { toastEventNames } from '../../../kit';
import { atWork } from '../../../testing/at-work';
import { FollowingWork } from '../../following';
import { CanvasTopBar } from '..';
import { FollowBar } from '../follow-bar';
import { OptionMenu } from '../option-menu';
import { PresentationWork } from './presentation-work';

const { channel, quill, team, ui } = actions;

let ended: string[] = [];
beforeEach(() => {
  ended = [];
  // Nothing is sent. A stop is noted with its type and board, and other messages are dropped.
  vi.spyOn(guestSocketHandler, 'send').mockImplementation((message) => {
    const call = message.getGuestEvent()?.getSetSpotlightAction();
    if (call?.getAction() !== SetSpotlightAction.Action.STOP) return;
    const isPresentation = call.getType() === SetSpotlightAction.Type.PRESENTATION;
    ended.push(`${isPresentation ? 'presentation' : 'call'} on ${call.getBoardId()}`);
  });
});
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

/**
 * The user id equals the guest id at first. A test can then change the guest id alone, to bring
 * the same person back as a new guest.
 */
const guest = (guestId: string, name: string) =>
  new Guest().setGuestId(guestId).setUserId(guestId).setDisplayName(name).setBoardId('b');
const open = (boardId: string, more?: Partial<BoardInfo>) =>
  channel.setActiveBoard({ ...IdleBoard, boardId, ...more });

/** On a board with Ada and Bo. */
async function onBoard(...more: AppAction[]) {
  const tablet = await atWork(
    ui.setNetStatus(NetStatuses.Valid),
    ui.setHomeVisible(false),
    open('b'),
    team.setGuests([guest('me', 'Me'), guest('ada', 'Ada'), guest('bo', 'Bo')], 'me'),
  );
  const view = tablet.draw(
    <>
      <FollowingWork />
      <PresentationWork />
      <FollowBar />
    </>,
  );
  // The async act lets effects and settled promises finish before the next check.
  const dispatch = (...made: AppAction[]) =>
    act(async () => {
      for (const action of made) tablet.store.dispatch(action);
    });
  await dispatch(...more);
  // Mounting PresentationWork already runs its end of a visit, so stops from the set-up must not
  // count.
  ended = [];
  return { ...tablet, dispatch, bar: () => view.container.textContent };
}

test('who presents invites the others, who leave with everything in sight again', async () => {
  const { store, dispatch, toasts, bar } = await onBoard(team.setPresentationIds(['ada']));
  expect(toasts).toMatchObject([{ key: 'presentation-toast', avatar: { displayName: 'Ada' } }]);
  expect(store.getState().ui.presentationOn).toBe(false);
  // Stands for a tap on the button that joins.
  await act(async () => toasts[0]?.positiveCallback?.());
  expect(store.getState().ui.presentationOn).toBe(true);
  // The page isn't among the known ones yet, so the bar can give the name but no number.
  await dispatch(team.updateGuest('ada', { boardId: 'b', pageId: 'new' }));
  expect(bar()).toBe('WatchingAda');
  await dispatch(quill.setPages([{ ...mockPage, pageId: 'new' }], 'new'));
  expect(bar()).toBe('WatchingAdaon page 1');

  // Leaving has to undo the clean mode, whose switch goes with the presentation.
  await dispatch(ui.setCleanMode(true), ui.setPresentationOn(false));
  expect(store.getState().ui.cleanMode).toBe(false);
});

test('who joins from the home comes to the canvas, and leaves with the next visit to the home', async () => {
  const { store, dispatch, toasts } = await onBoard(
    ui.setHomeVisible(true),
    team.setPresentationIds(['ada']),
  );
  // Joining from the home marks the user as coming, so the change of visit that follows doesn't
  // stop the presentation just joined.
  await act(async () => toasts[0]?.positiveCallback?.());
  expect(store.getState()).toMatchObject({
    ui: { homeVisible: false, presentationOn: true },
    team: { followGuestId: 'ada' },
  });
  // That mark was used up by the first change of visit, so this one ends the presentation.
  await dispatch(ui.setHomeVisible(true));
  expect(store.getState().ui.presentationOn).toBe(false);
});

test('a presentation of somebody whom the user follows is joined at once', async () => {
  // Followed before the presentation begins, so it is joined without an invitation.
  const { store, dispatch, toasts } = await onBoard(team.setFollowedGuestId('bo'));
  await dispatch(team.setPresentationIds(['bo']));
  expect(toasts).toEqual([]);
  expect(store.getState().ui.presentationOn).toBe(true);
});

// In the last case the list of presenters names Bo, yet the user's own presentation is what must
// be stopped.
test.each<[string, AppAction[], string]>([
  ['call', [team.setSpotlightMeStart(true)], 'call on b'],
  [
    'presentation',
    [ui.setPresentationOn(true), team.setPresentationIds(['me']), team.setSpotlightMeStart(true)],
    'presentation on b',
  ],
  [
    'presentation during which somebody else has begun theirs',
    [ui.setPresentationOn(true), team.setPresentationIds(['bo']), team.setSpotlightMeStart(true)],
    'presentation on b',
  ],
])('a %s ends on its own board when another one opens', async (_what, start, end) => {
  const { dispatch } = await onBoard(...start);
  // When the effect runs 'c' is already active, so the stop needs the remembered id, 'b'.
  await dispatch(open('c'));
  expect(ended).toEqual([end]);
});

test('a template, too, ends the call on the board before and the invitation from there', async () => {
  const { dispatch, draw } = await onBoard();
  // Removes the components drawn by onBoard, so that those within CanvasTopBar have to do the work
  // alone.
  cleanup();
  draw(<CanvasTopBar />);
  ended = [];
  const hidden: string[] = [];
  EventBus.default.addListener(toastEventNames.HIDE_TOAST, ({ key }) => hidden.push(key));
  await dispatch(team.setPresentationIds(['ada']), team.setSpotlightMeStart(true));
  await dispatch(open('t', { boardType: 'template' }));
  expect(hidden).toEqual(['presentation-toast']);
  expect(ended).toEqual(['call on b']);
});

// The last column counts all invitations with the refused one: 1 means no new one, 2 means one
// more.
test.each([
  ['goes on after a short break is not asked again', 1000, 1],
  ['was the last one is asked about the next', 10_000, 2],
])('whoever refused a presentation that %s', async (_, pause, invitations) => {
  const { dispatch, toasts } = await onBoard(team.setPresentationIds(['ada']));
  await act(async () => toasts[0]?.negativeCallback?.());
  await dispatch(team.deletePresenterGuestId('ada'), team.deleteGuest('ada'));
  // Ada returns with another guest id but the same user id, so a refusal can be kept only by the
  // person.
  await dispatch(team.addGuest(guest('ada', 'Ada').setGuestId('ada again')));
  const now = Date.now() + pause;
  // Moves the clock on without waiting, and must come before she presents again.
  vi.spyOn(Date, 'now').mockReturnValue(now);
  await dispatch(team.setPresentationIds(['ada again']));
  expect(toasts).toHaveLength(invitations);
});

test('a presentation ends with the network', async () => {
  const { store, dispatch, takeTexts } = await onBoard(
    ui.setPresentationOn(true),
    team.setPresentationIds(['me']),
  );
  // The toast needs presentationOn to be still true, so it is shown before the stop; then the
  // presenters are removed.
  await dispatch(ui.setNetStatus(NetStatuses.Disconnected));
  expect(await takeTexts()).toEqual(['No connection: the presentation has ended']);
  expect(store.getState().team.presenterGuestIds).toEqual([]);
});

// In each of these places a presentation could not be started from the menu.
test.each<[string, AppAction]>([
  ['beside another application', ui.setWindowSize(320, 1024)],
  ['on a board of the device', open('b', { source: 'local' })],
  ['without a network', ui.setNetStatus(NetStatuses.Disconnected)],
])('a presentation can be left %s', async (_where, place) => {
  // The place comes first: losing the network during a presentation would end it before the button
  // could.
  const { store, dispatch, draw } = await onBoard(place);
  await dispatch(ui.setPresentationOn(true));
  draw(<OptionMenu isMirrored={false} presentingMarkRef={{ current: null }} />);
  fireEvent.click(screen.getByRole('button', { name: 'Exit' }));
  expect(store.getState().ui.presentationOn).toBe(false);
});

test('the bar tells a caller who follows', async () => {
  const { dispatch, bar } = await onBoard(team.setSpotlightMeStart(true));
  expect(bar()).toBe('Waiting for others to follow youCancel');
  // Of the three guests the user isn't counted, so Ada is one of two.
  await dispatch(team.setFolloweeGuestsIds(['ada']));
  expect(bar()).toBe('1 of 2 followingStop');
});
