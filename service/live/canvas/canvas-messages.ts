import { BinaryWriter, WireType } from '@bufbuild/protobuf/wire';
import { stepsOf } from '#drawing';
import * as pb from '#protocol';
import { type Board, Permission } from '../../records/boards';
import { boardPermission } from '../../records/rights';
import type { Guest } from '../guest';
import { deliver, guestsOn, type Live, tell } from '../live';
import { Outgoing } from '../outgoing';
import { contentOf } from './content-of';
import { pagesSnapshot } from './pages-snapshot';

const { COMPOSER_EVENT } = pb.PlimMessage.EventCase;
/** Every edit names its page in its first field. */
const PAGE_ID = 1;

/**
 * What a client does with the board it has open: the only one it can change. Everything else
 * that such an event can hold is told by the service alone.
 */
export function receiveCanvas(
  live: Live,
  guest: Guest,
  event: pb.ComposerEvent,
  envelope: Uint8Array,
): void {
  const { board } = guest.place;
  if (!board) return;
  const permission = boardPermission(live.world, board, guest.user);
  if (permission === Permission.NONE) return;

  const request = event.getRequestPages();
  if (request) {
    const wanted = new Set(request.getPageIdsList());
    const pages = board.pages.filter((page) => wanted.has(page.id));
    tell(live, [guest], pagesSnapshot(board, pages));
    return;
  }

  if (permission !== Permission.WRITE) return;
  const order = event.getSetPageOrder();
  if (order) movePage(live, board, order);
  else if (event.hasStreamUpdate()) relay(live, guest, board, event, envelope);
  else draw(live, guest, board, event, envelope);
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
function draw(
  live: Live,
  guest: Guest,
  board: Board,
  event: pb.ComposerEvent,
  envelope: Uint8Array,
) {
  const steps = stepsOf(event);
  const edit = contentOf(contentOf(envelope, COMPOSER_EVENT), event.getActionCase());
  const pageId = Buffer.from(contentOf(edit, PAGE_ID)).toString();
  const page = board.pages.find((each) => each.id === pageId);
  if (steps.length === 0 || !page) return;
  const now = Date.now();
  for (const step of steps) {
    page.log.add(step.setGuestId(guest.id).setUserId(guest.user.id).setTimestamp(now));
  }
  board.lastCommit += 1;
  board.editedAt = now;
  live.drawnPages.add(board, page);
  relay(live, guest, board, event, envelope);
}

/**
 * Passes an event on with the very bytes that came: canvases may put more into it than is known
 * here. What the service has to say follows them, as the last one of two equal fields counts.
 */
function relay(
  live: Live,
  guest: Guest,
  board: Board,
  event: pb.ComposerEvent,
  envelope: Uint8Array,
) {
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
  const receivers = guestsOn(live, board).filter(
    (each) => each !== guest || !event.getNoAcceptedEcho(),
  );
  deliver(live, receivers, new Outgoing(message));
}
