/*
 * Makes boards: empty ones, ones from a template or a PDF, and copies of existing boards. The
 * first three wrap their request in a make function and hand it to runNewBoardFlow, which waits
 * for the board, merges what was told of it meanwhile, lists it where it belongs, reports it
 * through a callback and opens it unless the user has moved on. Copies skip that flow: they wait
 * for the reply and list the boards only if the view is still the same. Both ways prepare
 * watchForLostBoards before the request goes out and pass orMade a function that looks for boards
 * already made.
 */
import { call, delay, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { orMade } from '../../api/or-made';
import { Log } from '../../base/logging/log';
import type { BoardInfo } from '../../model/boards/board-info';
import { isLocalSource, isPlimSource, Sources } from '../../model/boards/sources';
import { type ChannelInfo, ChannelPermissions } from '../../model/channels/channel-info';
import {
  isAllBoardsChannel,
  isFolderChannel,
  isRecentChannel,
  isSharedChannel,
  isSmartChannels,
  isStarredChannel,
  isTemplatesChannel,
  isTrashChannel,
} from '../../model/channels/channel-kinds';
import { SmartChannels } from '../../model/channels/smart-channels';
import { isWorkspaceTeam } from '../../model/people/team-info';
import { UserTypes } from '../../model/people/user-profile';
import { type AskedPlace, actions, type MayOpen } from '../../store/actions';
import { fateReports, isGoneBy } from '../../store/fate-reports';
import { getChannelPermission } from '../../store/permissions';
import { getActiveTeam, getAskedPlace } from '../../store/selectors';
import type { AppState } from '../../store/state';
import { isStillOpen } from '../steps/boards';
import { leadToService } from '../steps/lead-to-service';
import { readState } from '../steps/state';
import { withNews } from '../steps/with-news';
import { withSlowNotice } from '../steps/with-slow-notice';
import { noAnswer, workflow } from '../workflow';
import { isSameView } from './home-view';
import { watchForLostBoards } from './lost-boards';

export const newBoard = workflow<'SAGA_NEW_BOARD'>({
  *steps({ dist, boardName, options, mayOpen }, answer, state) {
    const asked = getAskedPlace(state);
    // A template is made by naming the channel; what other smart channels show follows by itself.
    const isNamed = dist.type === 'channel' || isTemplatesChannel(dist.channelId);
    // The place comes after the options and so overrides them, even with undefined. A folder gives
    // a folderId, while a smart channel other than templates gives neither folderId nor channelId.
    const board = {
      ...options,
      ...placeOf(asked, dist),
      channelId: isNamed ? dist.channelId : undefined,
      boardName,
    };
    const api = yield* apiOf(asked);
    const make = () => api.createBoard(board);
    return yield* runNewBoardFlow({ dist, mayOpen }, asked, make, (board) =>
      answer(madeIn(dist, board)),
    );
  },
  log: creationFailure,
  errorAs: 'data',
});

export const newBoardFromTemplate = workflow<'SAGA_NEW_BOARD_FROM_TEMPLATE'>({
  *steps({ boardId, dist, mayOpen }, answer, state) {
    const asked = getAskedPlace(state);
    const template = { boardId, ...placeOf(asked, dist) };
    const api = yield* apiOf(asked);
    const make = async () => {
      const board = await api.createBoardFromTemplate(template);
      return isLocalSource(asked.source) ? filed(board, template.folderId, api) : board;
    };
    return yield* runNewBoardFlow({ dist, mayOpen }, asked, make, answer);
  },
  log: creationFailure,
  errorAs: 'data',
});

export const newBoardFromPdf = workflow<'SAGA_NEW_BOARD_FROM_PDF'>({
  *steps({ dist, fileId, boardName, options, place, mayOpen }, answer, state) {
    const from = place ?? getAskedPlace(state);
    const isFromService = isPlimSource(from.source);
    // Folders of other places mean nothing to the service.
    const folder = isFromService ? dist : SmartChannels.PRIVATE_BOARDS;
    // The source is replaced because the board is made on the service wherever the user came from.
    // Lost boards are therefore looked for there, and a home that still shows another source does
    // not get the board into its list.
    const asked = { ...from, source: Sources.PLIM };
    const { restrictedType, fixedType, backgroundColor } = options;
    const pdf = { fileId, boardName, restrictedType, fixedType, backgroundColor };
    const { teamId, folderId } = placeOf(asked, folder);
    const make = async () => {
      const board = await getApi().createPdfBoard({ teamId, folderId, ...pdf });
      return isWorkspaceTeam(teamId) ? board : filed(board, folderId);
    };
    let boardId = '';
    yield* runNewBoardFlow({ dist: folder, mayOpen }, asked, make, (board) => {
      boardId = board.boardId;
      answer(madeIn(folder, board));
    });
    // The callback has filled in boardId by now, because runNewBoardFlow calls it before opening
    // the board and throws if none was made. If the new board was not opened, or was left again,
    // the user is not led away.
    if (!isFromService && (yield* isStillOpen(boardId))) yield* leadToService(boardId);
    return noAnswer;
  },
  log: creationFailure,
  errorAs: 'data',
});

const allIsWell = { status: 200 };

/** Copies go to the root of the team when the user may not write where they were meant to go. */
export const cloneBoards = workflow<'SAGA_CLONE_BOARDS'>({
  *steps({ dist, boardIds }, _answer, asked) {
    const { team, channel } = asked;
    const isPlace = !isSmartChannels(dist) || isTemplatesChannel(dist.channelId);
    const permission = getChannelPermission(channel.channels, dist.channelId);
    // The key follows the kind of channel: a writable folder 'f1' gives { folderId: 'f1' }, and
    // writable templates give their channelId. Other smart channels, such as the starred one, give
    // an empty object.
    const place =
      isPlace && permission === ChannelPermissions.WRITE
        ? { [isFolderChannel(dist) ? 'folderId' : 'channelId']: dist.channelId }
        : {};
    const teamId = team.activeTeamId;
    const findLost = watchForLostBoards(asked, teamId, dist);
    const findCopies = async () => {
      const isOnService = isPlimSource(asked.source.source);
      return isOnService && (await findLost()).length >= boardIds.length ? allIsWell : undefined;
    };
    const copy = () => getApi().cloneBoards({ boardIds, teamId, ...place });
    const copyOnce = () => orMade<Awaited<ReturnType<typeof copy>>>(copy, findCopies);
    const reply = yield* withSlowNotice(call(copyOnce));

    // The service tells of the copies through the live session, other sources hand them back.
    if ('boards' in reply) {
      const now = yield* readState();
      const { activeChannelId } = now.channel;
      const isElsewhere = isSharedChannel(activeChannelId) || isStarredChannel(activeChannelId);
      const isShown = isSameView(asked, now) && !isElsewhere;
      if (isShown) yield* put(actions.channel.addBoards(reply.boards));
    } else if ([reply].flat().some(({ status }) => status !== 200)) {
      // The reply may be one status or a list of them, and flat() brings both into one form. A
      // single status other than 200 is enough to end here, as with 200 followed by 500.
      return noAnswer;
    }
  },
  log: 'Failed to clone boards: ',
});

const placeOf = ({ teamId }: AskedPlace, dist?: ChannelInfo) => ({
  teamId,
  folderId: isFolderChannel(dist) ? dist?.channelId : undefined,
});

/**
 * Outside workspaces, the service puts what it makes of a PDF into no folder, and the device what begins
 * with a template.
 */
async function filed(
  board: BoardInfo,
  folderId: string | undefined,
  api: Pick<ReturnType<typeof getApi>, 'addBoardsToFolder'> = getApi('plim'),
): Promise<BoardInfo> {
  if (!folderId) return board;
  const { boardId } = board;
  // The board exists by now, so a failure to file it must not look like a failed creation. The
  // error is logged and the board returned without the folderId, which keeps the store from
  // showing it in a folder it isn't in.
  try {
    await api.addBoardsToFolder({ folderId, boardIds: [boardId] });
    return { ...board, folderId };
  } catch (error) {
    Log.error(`The new board '${boardId}' stays outside its folder: `, error);
    return board;
  }
}

/** The home may show another source by now. */
function* apiOf({ source }: AskedPlace) {
  const now = yield* readState();
  return now.source.source === source ? getApi() : getApi(source);
}

const madeIn = (channel: ChannelInfo, { boardId, boardName }: BoardInfo) => ({
  boardId,
  boardName,
  channel,
});

function creationFailure(error: unknown, { dist }: { dist?: ChannelInfo }): string {
  const place = dist ? ` in channel '${dist.channelId}'` : '';
  return `Failed to create board${place}: ${error}`;
}

/** Lists the new board where the home shows its place, and opens it. */
function* runNewBoardFlow(
  { dist, mayOpen }: { dist: ChannelInfo | undefined; mayOpen: MayOpen | undefined },
  asked: AskedPlace,
  make: () => Promise<BoardInfo>,
  onMade: (board: BoardInfo) => void,
): SagaGenerator<typeof noAnswer> {
  const before = yield* readState();
  const findLost = watchForLostBoards(before, asked.teamId, dist);
  const find = async () => (isPlimSource(asked.source) ? (await findLost())[0] : undefined);
  // Asking mayOpen belongs to the part that withNews wraps, so that news arriving while it decides
  // is still merged into the board. Without mayOpen the board counts as wanted.
  const makeAndWait = function* () {
    const board = yield* withSlowNotice(call(() => orMade(make, find)));
    return { board, isWanted: mayOpen ? yield* call(mayOpen) : true };
  };
  // The filter lets everything through because the id of the new board is unknown until the reply.
  // The loop below picks out what concerns it.
  const { reply, news } = yield* withNews(
    makeAndWait(),
    [...fateReports, 'UPDATE_BOARD_FIELDS'],
    () => true,
  );
  // Other devices may have renamed the board or deleted it before the answer came.
  let { board } = reply;
  // Later news wins over earlier: if isGoneBy gives true and then false, the board counts as
  // present, and undefined leaves the verdict as it was. Of two renames the last one stands.
  let isGone = false;
  for (const told of news) {
    if (told.type !== 'UPDATE_BOARD_FIELDS') isGone = isGoneBy(told, board.boardId) ?? isGone;
    else if (told.boardId === board.boardId) board = { ...board, ...told.fields };
  }
  if (isGone) throw new Error('The new board was deleted elsewhere.');

  // The user may have opened another board meanwhile, whose canvas is not to be disturbed.
  const opens = function* () {
    return reply.isWanted && (yield* isNoOtherOpen(asked));
  };
  if (yield* opens()) yield* put(actions.ui.setCanvasReady(false));
  // The views take the old canvas down first.
  yield* delay(0);

  const now = yield* readState();
  if (isSameHome(asked, now) && isInList(dist, now.channel.activeChannelId)) {
    yield* put(actions.channel.addBoards([board]));
    yield* put(actions.ui.setSidebarContainerVisible(false));
  }
  const isStarred = isStarredChannel(dist?.channelId);
  // The workflow for stars flips the isStarred it is given, so the board is passed as it was made.
  // The flag is added only to the copy that is opened below; adding it sooner would ask for the
  // star to be removed.
  if (isStarred) yield* put(actions.channel.sagaToggleStarOfBoard(board));
  onMade(board);
  // This is asked again rather than remembered from before the delay, since the user may have
  // opened another board in between.
  if (yield* opens()) {
    yield* put(actions.channel.setActiveBoard(isStarred ? { ...board, isStarred } : board));
  }

  const userType = before.auth.result?.user.userType;
  if (userType === UserTypes.DEVICE || userType === UserTypes.MOBILE) {
    yield* put(actions.channel.sagaLoadBoards());
  }
  return noAnswer;
}

/** What was open may have been deleted or left, which makes room. */
function* isNoOtherOpen({ boardId }: AskedPlace) {
  return (yield* isStillOpen(boardId)) || (yield* isStillOpen(''));
}

/** Whether the home still shows the boards of that team and source. */
const isSameHome = ({ teamId, source }: AskedPlace, now: AppState) =>
  getActiveTeam(now)?.teamId === teamId && now.source.source === source;

/** Whether a new board shows up in the list of the active channel. */
function isInList(dist: ChannelInfo | undefined, activeChannelId: string): boolean {
  const isMixed = isRecentChannel(activeChannelId) || isAllBoardsChannel(activeChannelId);
  if (isMixed) return !isTemplatesChannel(dist?.channelId);
  const isForeign = isSharedChannel(activeChannelId) || isTrashChannel(activeChannelId);
  // Elsewhere the board must have been made in the very channel that is showing: one made in
  // folder 'f1' is not listed while 'f2' is active. The shared list and the trash never take a new
  // board, even when dist names them.
  return dist?.channelId === activeChannelId && !isForeign;
}
