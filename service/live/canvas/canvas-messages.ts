import { BinaryWriter, WireType } from '@bufbuild/protobuf/wire';
import { areHandmade, stepsOf } from '#drawing';
import * as pb from '#protocol';
import { findDeletedPage, restorePage } from '../../actions/deleted-pages';
import { isSound } from '../../drawing/is-sound';
import { type Board, Permission } from '../../records/boards';
import { boardPermission, permissionInUse } from '../../records/rights';
import type { Guest } from '../guest';
import { deliver, guestsOn, type Live, tell } from '../live';
import { Outgoing } from '../outgoing';
import { contentOf } from './content-of';
import { pagesSnapshot } from './pages-snapshot';
import { noteGrowth } from './shorten-logs';
import { noteStream } from './streams';

const { COMPOSER_EVENT } = pb.PlimMessage.EventCase;
/** Every edit names its page in its first field. */
const PAGE_ID = 1;

interface Sent {
  readonly guest: Guest;
  readonly board: Board;
  readonly event: pb.ComposerEvent;
  /** The bytes in which it came. */
  readonly envelope: Uint8Array;
}

/**
 * What a client does with the board it has open. On another one it can only bring what it did there
 * before. Everything else that such an event can hold is told by the service alone.
 */
export function receiveCanvas(
  live: Live,
  guest: Guest,
  event: pb.ComposerEvent,
  envelope: Uint8Array,
): void {
  const { board } = guest.place;
  const boardId = event.getBoardId();
  if (boardId && boardId !== board?.id) {
    receiveRest(live, guest, event, envelope);
    return;
  }
  if (!board) return;
  const permission = boardPermission(live.world, board, guest.user);
  if (permission === Permission.NONE) return;

  const request = event.getRequestPages();
  if (request) {
    tell(live, [guest], pagesSnapshot(board, askedFor(request, board)));
    return;
  }

  const sent: Sent = { guest, board, event, envelope };
  const order = event.getSetPageOrder();
  const update = event.getStreamUpdate();
  if (permission !== Permission.WRITE) {
    // What was drawn without a network is sent again and again, until the board is back from the trash.
    const mayWait = permissionInUse(live.world, board, guest.user) === Permission.WRITE;
    if (stepsOf(event).length > 0 && !mayWait) refuse(live, guest, event.setBoardId(board.id));
  } else if (order) {
    movePage(live, board, order);
  } else if (update) {
    if (noteStream(guest, update)) relay(live, sent);
  } else {
    draw(live, sent);
  }
}

/**
 * What was drawn on a board before its user went elsewhere, and before it came to the trash. Who isn't
 * there gets the pages that they ask for without the list of all: by that list canvases know that they
 * have come to a board.
 */
function receiveRest(live: Live, guest: Guest, event: pb.ComposerEvent, envelope: Uint8Array) {
  const boardId = event.getBoardId();
  const board = live.world.boards.get(boardId);
  const permission = board ? permissionInUse(live.world, board, guest.user) : Permission.NONE;
  const request = event.getRequestPages();
  if (request) {
    const seen = board && permission !== Permission.NONE ? board : NOTHING;
    const unlisted = { ...seen, id: boardId, pages: [] };
    tell(live, [guest], pagesSnapshot(unlisted, askedFor(request, seen)));
  } else if (stepsOf(event).length > 0) {
    if (board && permission === Permission.WRITE) draw(live, { guest, board, event, envelope });
    else refuse(live, guest, event);
  }
}

const NOTHING = { pages: [], lastCommit: 0 };

function askedFor(request: pb.RequestPages, { pages }: Pick<Board, 'pages'>) {
  const wanted = new Set(request.getPageIdsList());
  return pages.filter((page) => wanted.has(page.id));
}

/** The page takes the place that the other one had; without such a page it goes to the end. */
function movePage({ world }: Live, board: Board, order: pb.SetPageOrder) {
  const { pages } = board;
  const from = pages.findIndex((page) => page.id === order.getPageId());
  const to = pages.findIndex((page) => page.id === order.getInsertAtId());
  const [page] = from < 0 ? [] : pages.splice(from, 1);
  if (!page) return;
  pages.splice(to < 0 ? pages.length : to, 0, page);
  board.editedAt = Date.now();
  world.changes.emit({ kind: 'pagesChanged', board });
}

/** Keeps what was drawn, so that it is there for whoever opens the board later. */
function draw(live: Live, sent: Sent) {
  const { guest, board, event, envelope } = sent;
  const steps = stepsOf(event);
  if (steps.length === 0) return;
  const edit = contentOf(contentOf(envelope, COMPOSER_EVENT), event.getActionCase());
  const pageId = Buffer.from(contentOf(edit, PAGE_ID)).toString();
  const page =
    board.pages.find((each) => each.id === pageId) ?? findDeletedPage(board, pageId, guest.cameAt);
  if (!page || !steps.every(isSound) || !areHandmade(steps, page.log.content)) {
    refuse(live, guest, event.setBoardId(board.id));
    return;
  }
  if (page.deletion) {
    restorePage(board, page);
    live.world.changes.emit({ kind: 'pagesChanged', board });
  }
  const now = Date.now();
  for (const step of steps) {
    page.log.add(step.setGuestId(guest.id).setUserId(guest.user.id).setTimestamp(now));
  }
  board.lastCommit += 1;
  board.editedAt = now;
  if (board === guest.place.board) guest.streams.clear();
  live.drawnPages.add(board, page);
  relay(live, sent);
  noteGrowth(live, board, page, envelope.length);
}

/** The sender has drawn it already, and must take it back. */
function refuse(live: Live, guest: Guest, event: pb.ComposerEvent) {
  const message = new pb.PlimMessage()
    .setGuestId(guest.id)
    .setUserId(guest.user.id)
    .setComposerEvent(event.setAccepted(false));
  tell(live, [guest], message);
}

/**
 * Passes an event on with the very bytes that came: canvases may put more into it than is known
 * here. What the service has to say follows them, as the last one of two equal fields counts.
 */
function relay(live: Live, { guest, board, event, envelope }: Sent) {
  const stamp = new pb.ComposerEvent()
    .setBoardId(board.id)
    .setAccepted(true)
    .setCommitIndex(board.lastCommit)
    .setTimestamp(Date.now());
  const sender = new pb.PlimMessage().setGuestId(guest.id).setUserId(guest.user.id);
  const message = new BinaryWriter()
    .raw(sender.serializeBinary())
    .tag(COMPOSER_EVENT, WireType.LengthDelimited)
    .bytes(Buffer.concat([contentOf(envelope, COMPOSER_EVENT), stamp.serializeBinary()]))
    .finish();
  const receivers = new Set([...guestsOn(live, board), guest]);
  if (event.getNoAcceptedEcho()) receivers.delete(guest);
  deliver(live, receivers, new Outgoing(message));
}
