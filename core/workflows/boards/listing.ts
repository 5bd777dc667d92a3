/*
 * Loads the boards of the active channel and the starred ones, and puts them into the store if the
 * home still shows what was asked for. A first load marks the list as pending and lets the
 * device's copies step in when the service is slow; a catch-up leaves the list alone until it has
 * an answer. Both end in `showBoards`, which notes openings and stars, arranges the boards and
 * applies again what changed meanwhile. Where the service gives no list, a first load asks for a
 * catch-up, unless the service refused.
 */
import { all, call, delay, fork, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { PATIENCE } from '../../base/async/is-slow';
import { isLostSignIn, isRefusal } from '../../base/errors';
import { Log } from '../../base/logging/log';
import { AsyncStates } from '../../model/async-states';
import type { BoardInfo } from '../../model/boards/board-info';
import { SortTypes } from '../../model/boards/sort-types';
import { isPlimSource } from '../../model/boards/sources';
import type { ChannelInfo } from '../../model/channels/channel-info';
import {
  isRecentChannel,
  isStarredChannel,
  isTemplatesChannel,
  isTrashChannel,
} from '../../model/channels/channel-kinds';
import { SmartChannelIds } from '../../model/channels/smart-channels';
import type { TeamInfo } from '../../model/people/team-info';
import { type ActionOf, type AppAction, actions } from '../../store/actions';
import { reportStars } from '../../store/contested-fields';
import { asyncStateManager } from '../../store/optimistic-updates';
import { getActiveChannel, getActiveTeam } from '../../store/selectors';
import type { AppState } from '../../store/state';
import { insist } from '../steps/insist';
import { logFailure } from '../steps/log-failure';
import { meanwhile } from '../steps/meanwhile';
import { readState } from '../steps/state';
import { putOwnChange, withNews } from '../steps/with-news';
import { workflow } from '../workflow';
import {
  type Listing,
  loadChannelBoards,
  loadTemplates,
  loadTrashBoards,
  refused,
} from './channel-boards';
import { listCopies } from './device-copies';
import { idsOf } from './group-by-team';
import { arrange, boardToOpen, isDeviceHome, isSameSource, isSameView } from './home-view';

/** What other workflows and the live session do to the list of boards. */
const listChanges: AppAction['type'][] = [
  'SET_BOARDS',
  'ADD_BOARDS',
  'DELETE_BOARDS',
  'UPDATE_BOARD_FIELDS',
  'UPDATE_BOARDS_FOLDER_ID',
  'ADD_OR_UPDATE_BOARD_RECORDS',
];

/** Fills the list of the active channel. The caller hears of its end, but not of a failure. */
export function* loadBoards(action: ActionOf<'SAGA_LOAD_BOARDS'>): SagaGenerator<void> {
  const { callback, isCatchUp } = action;
  // This snapshot is what the answer belongs to; later states are compared with it to tell whether
  // the user has moved on.
  const state = yield* readState();
  const { activeChannelId } = state.channel;
  if (!isCatchUp) yield* put(actions.channel.setBoardsPending());
  const list = listingOf(state);
  if (!list) {
    Log.error(`handlerLoadBoards can not find activeChannel by: channelId = ${activeChannelId}`);
    return;
  }
  const isOnScreen = (now: AppState) => isSameView(state, now);
  // A function, because each attempt of `insist` needs a fresh generator. Changes count as news
  // only while the same view is up.
  const ask = () => withNews(list(), listChanges, (_change, now) => isOnScreen(now));
  let isDone = false;
  try {
    const answer = yield* isCatchUp
      ? insist(() => listed(ask()), isOnScreen, action)
      : meanwhile(fork(showCopies, state), ask());
    // A refused catch-up changes nothing on the screen. A refused first load goes on to
    // `showBoards`, which empties the list and marks it as unknown.
    if (!answer || (isCatchUp && answer.reply === refused)) return;
    isDone = yield* showBoards(state, answer);
    if (!answer.reply) yield* keepAsking(state);
  } catch (error) {
    // A failure for a view that was left concerns nobody any more, but a lost sign-in concerns the
    // whole app and is logged even then.
    if (!isLostSignIn(error) && !isOnScreen(yield* readState())) return;
    const type = getActiveChannel(state)?.type;
    const place = `${activeChannelId} channelType=${type}`;
    const line = `Failed to list board in channel:${place}`;
    if (isCatchUp) {
      logFailure(error, line, error);
    } else {
      yield* emptyList(error, line);
      // A refusal is an answer, so asking again is kept for other failures.
      if (!isRefusal(error)) yield* keepAsking(state);
    }
  }
  // Not reached with true after a failure or when a device has just made its first board.
  if (isDone) callback?.();
}

/** The device's own copies stand in for a list that doesn't come. */
function* showCopies(asked: AppState) {
  // Taken before the wait, so that the copies count as old as the question and not as the moment
  // they are shown.
  const askedAt = asyncStateManager.noteQuestion();
  yield* delay(PATIENCE);
  try {
    const reply = yield* call(listCopies, asked);
    const { boardsState } = (yield* readState()).channel;
    // That the device has none says nothing of the list. Another request may have brought it.
    if (reply.length === 0 || boardsState !== AsyncStates.PENDING) return;
    yield* showBoards(asked, { reply, news: [], putReply: putOwnChange, askedAt });
  } catch (error) {
    Log.info('The device could not list its copies: ', error);
  }
}

/** Until the service answers, what is shown instead of the list stays. */
function* keepAsking({ source }: AppState) {
  // Only this source gets a catch-up; lists of other places stay as the first load left them.
  if (isPlimSource(source.source)) yield* put(actions.channel.sagaLoadBoards(undefined, true));
}

export function* loadStarredBoards(
  action: ActionOf<'SAGA_LOAD_STARRED_BOARDIDS'>,
): SagaGenerator<void> {
  const asked = yield* readState();
  if (!action.isCatchUp) yield* put(actions.channel.setBoardsPending());
  try {
    // Stars are the same in every channel of a source, so a change of channel or team doesn't stop
    // the asking, unlike with the list of boards.
    const answer = yield* action.isCatchUp
      ? insist(askForStars, (now) => isSameSource(asked, now), action)
      : askForStars();
    // Each place has stars of its own.
    if (answer && isSameSource(asked, yield* readState())) {
      yield* showStars(answer.boards, answer.askedAt);
    }
  } catch (error) {
    // The list is another request's, which may have succeeded.
    logFailure(error, 'Failed to list starred boards', error);
    const { source } = (yield* readState()).source;
    // A catch-up doesn't call for another one, since `insist` does the repeating.
    const mayFollow = !action.isCatchUp && !isRefusal(error) && isPlimSource(source);
    if (mayFollow) yield* put(actions.channel.sagaLoadStarredBoards(true));
  }
}

function* askForStars() {
  // Noted before the request goes out, so that `reportStars` gets the time of the question rather
  // than that of the answer.
  const askedAt = asyncStateManager.noteQuestion();
  const { boards } = yield* call(getApi().listBoards, {
    channelId: SmartChannelIds.STARRED_BOARDS,
  });
  return { boards, askedAt };
}

function* showStars(starred: BoardInfo[], askedAt: number) {
  const { starredBoardIds } = (yield* readState()).channel;
  const listed = new Set(idsOf(starred));
  yield* put(actions.channel.setStarredBoardIds(reportStars(listed, starredBoardIds, askedAt)));
}

export const sortBoards = workflow<'SAGA_SORT_BOARDS'>({
  *steps({ sorting, guests }) {
    // The order of last views needs the records first; for other orders this returns at once. If
    // the records fail to load, the order is not changed.
    yield* loadBoardRecordsIfNeeded(sorting);
    yield* put(actions.channel.sortBoards(sorting, guests));
  },
  log: 'Failed to load the board records to sort by: ',
});

/** How to ask for the boards of the active channel, unless nobody knows that channel. */
function listingOf(state: AppState): (() => SagaGenerator<Listing>) | undefined {
  const { activeChannelId } = state.channel;
  const team = getActiveTeam(state);
  // Templates and trash are told by their id before the channel is looked up, so they can be
  // listed even if no such channel is found.
  if (isTemplatesChannel(activeChannelId)) return () => loadTemplates(team?.teamId);
  if (isTrashChannel(activeChannelId)) return () => loadTrashBoards(team);
  const channel = getActiveChannel(state);
  return channel && (() => loadWithRecords(channel, team));
}

/** Takes a listing without an answer for a failure. */
function* listed<Answer extends { reply: Listing }>(request: SagaGenerator<Answer>) {
  const answer = yield* request;
  if (!answer.reply) throw new Error('The boards were not listed.');
  return answer;
}

function* loadWithRecords(channel: ChannelInfo, team?: TeamInfo) {
  // `all` waits for both, so the records are in the store before the boards are sorted by them.
  // `tryLoadBoardRecords` keeps its failure to itself; otherwise it would take the boards down
  // with it.
  const { boards } = yield* all({
    boards: call(loadChannelBoards, channel, team),
    records: call(tryLoadBoardRecords),
  });
  return boards;
}

function* tryLoadBoardRecords() {
  try {
    yield* loadBoardRecordsIfNeeded();
  } catch (error) {
    Log.info('Failed to loadBoardRecords: ', error);
  }
}

/** Only the order of last views asks when the user opened what. */
function* loadBoardRecordsIfNeeded(sorting: SortTypes = SortTypes.LASTVIEW) {
  const { channel } = yield* readState();
  // Single records, such as that of a board just opened, don't count as listed; otherwise the
  // older ones would never be asked for.
  if (channel.areRecordsListed || sorting !== SortTypes.LASTVIEW) return;
  const records = yield* call(getApi().listUserBoardRecords);
  // Only the service keeps them; elsewhere each board tells when it was opened.
  if (records.length > 0) yield* put(actions.channel.setBoardRecords(records));
}

interface Listed {
  reply: Listing;
  news: AppAction[];
  putReply(change: AppAction): SagaGenerator<void>;
  askedAt: number;
}

/** Says whether whoever asked is to be told. */
function* showBoards(
  asked: AppState,
  { reply, news, putReply, askedAt }: Listed,
): SagaGenerator<boolean> {
  // From here on, undefined means that the list is unknown, while an empty array means that there
  // are no boards.
  const listed = reply === refused ? undefined : reply;
  const { activeChannelId } = asked.channel;
  if (listed && isRecentChannel(activeChannelId)) {
    // The recent channel is itself the record of what was opened, so its answer replaces the
    // records; a board without a time gets the present one.
    const records = listed.map(({ boardId, openAt = new Date() }) => ({ boardId, openAt }));
    yield* put(actions.channel.setBoardRecords(records));
  }
  // Openings and stars are stored before the view is compared, so they are kept even when the list
  // comes too late to be shown.
  if (listed) yield* noteOpenings(listed);
  const isOfHome = isSameSource(asked, yield* readState());
  if (listed && isOfHome && isStarredChannel(activeChannelId)) {
    yield* showStars(listed, askedAt);
  }

  // Read again after the steps above, because `arrange` sorts by the records and filters by the
  // stars they have just stored.
  const state = yield* readState();
  // Somebody has set a whole list since the question, and that one is newer. The caller is still
  // told that the loading is over.
  const isOutdated = news.some(({ type }) => type === 'SET_BOARDS');
  if (!isSameView(asked, state) || isOutdated) return true;
  // An unknown list has no length here, so an outage or a refusal doesn't make a board.
  if (isDeviceHome(state) && listed?.length === 0) {
    yield* makeFirstBoard(state);
    return false;
  }
  const boards = arrange(listed ?? [], state);
  yield* putReply(actions.channel.setBoards(boards, boardToOpen(boards, state), !listed));
  // The new list replaces the old one along with its changes, so they are applied again in their
  // order: a board renamed during the request would otherwise get its old name back.
  for (const change of news) yield* put(change);
  return true;
}

/**
 * Boards tell it themselves where nobody else does: without the network, too, and outside the service.
 * What has been opened since is known already.
 */
function* noteOpenings(listed: readonly BoardInfo[]) {
  const { boardRecords } = (yield* readState()).channel;
  const records = listed.flatMap(({ boardId, openAt }) => {
    const known = boardRecords.get(boardId)?.openAt;
    // Skips boards without a time and those known to have been opened as late or later: a known 4
    // stands against a listed 1, while a listed 3 with nothing known is noted.
    return openAt && !(known && known >= openAt) ? [{ boardId, openAt }] : [];
  });
  if (records.length > 0) yield* put(actions.channel.addOrUpdateBoardRecords(records));
}

function* makeFirstBoard(asked: AppState) {
  const channelId = SmartChannelIds.PRIVATE_BOARDS;
  const board = yield* call(getApi().createBoard, { channelId });
  // Creating takes time as well; if the home has moved on, the new board exists but is not shown.
  if (!isSameView(asked, yield* readState())) return;
  yield* put(actions.channel.setBoards([board], board.boardId));
}

function* emptyList(error: unknown, line: string) {
  logFailure(error, line, error);
  // After a lost sign-in the list keeps its boards and its pending state.
  if (!isLostSignIn(error)) yield* put(actions.channel.setBoardsIdle());
}
