import * as pb from '#protocol';
import { debounce } from '../../base/async/rate-limits';
import { IdleBoard, isOfflineBoard } from '../../model/boards/board-info';
import type { BoardSource } from '../../model/boards/sources';
import { makeGuestEvent } from '../../model/messages/guest-event';
import { makePlimMessage } from '../../model/messages/plim-message';
import type { AppDispatch, Viewport } from '../../store/actions';
import type { ChannelState } from '../../store/slices/channel';
import type { QuillState } from '../../store/slices/quill';
import type { AppState } from '../../store/state';
import { guestSocketHandler } from '../session/guest-socket-handler';
import { StateController } from './controller';

/** Wants to know of a board before the service does. */
export interface BoardPageModule {
  setBoardSource(source: BoardSource): void;
  setActiveBoardId(boardId: string): PromiseLike<unknown>;
}

type Props = Pick<ChannelState, 'activeBoard' | 'activeChannelId' | 'channels'> &
  Pick<QuillState, 'activePageId' | 'viewport'> & {
    guestAction: pb.GuestAction;
  };

/** Hands the state to the live session, and tells the service where this user is. */
export class GuestSocketController extends StateController<Props> {
  protected readonly defaults: Props = {
    activeBoard: IdleBoard,
    activePageId: '',
    activeChannelId: '',
    channels: [],
    viewport: { pageId: '', boardId: '', left: 0, top: 0, right: 0, bottom: 0 },
    // No action at all, so that the first real one is news.
    guestAction: -1,
  };
  boardPageModule?: BoardPageModule;
  private readonly sendViewport = debounce(sendViewport, 1000);

  constructor() {
    super();
    // On a new connection the service knows nothing of this guest.
    guestSocketHandler.on('state_changed', ({ welcomed }) => {
      if (!welcomed) return;
      announceChannel(this.props, this.defaults);
      announceBoard(this.props, this.defaults);
    });
  }

  override onUpdate(dispatch: AppDispatch, state: AppState): void {
    guestSocketHandler.onStoreUpdate(dispatch, state);
    super.onUpdate(dispatch, state);
  }

  /** Or the session could be opened again for a user who has signed out. */
  override reset(): void {
    super.reset();
    guestSocketHandler.props = undefined;
  }

  protected mapProps({ channel, quill }: AppState): Props {
    return {
      activeBoard: channel.activeBoard,
      activePageId: quill.activePageId,
      activeChannelId: channel.activeChannelId,
      channels: channel.channels,
      viewport: quill.viewport,
      guestAction: quill.guestAction,
    };
  }

  protected act(props: Props, previous: Props): void {
    if (!guestSocketHandler.welcomed || guestSocketHandler.isMocked) return;
    const { boardId, source } = props.activeBoard;
    if (this.boardPageModule && boardId && boardId !== previous.activeBoard.boardId) {
      this.boardPageModule.setBoardSource(source);
      this.boardPageModule.setActiveBoardId(boardId).then(() => this.announce(props, previous));
    } else {
      this.announce(props, previous);
    }
  }

  private announce(props: Props, previous: Props): void {
    announceChannel(props, previous);
    announceAction(props, previous);
    if (props.viewport !== previous.viewport) this.sendViewport(props.viewport);
    announceBoard(props, previous);
  }
}

function send(action: Parameters<typeof makeGuestEvent>[0]): void {
  guestSocketHandler.send(makePlimMessage({ guestEvent: makeGuestEvent(action) }));
}

function announceChannel({ activeChannelId, channels }: Props, previous: Props): void {
  if (!activeChannelId || activeChannelId === previous.activeChannelId) return;
  const active = channels.find(({ channelId }) => channelId === activeChannelId);
  send(
    active?.type === 'folder'
      ? { setGuestFolder: new pb.SetGuestFolder().setFolderId(activeChannelId) }
      : { setGuestChannel: new pb.SetGuestChannel().setChannelId(activeChannelId) },
  );
}

function announceAction({ activeBoard: { boardId }, guestAction }: Props, previous: Props): void {
  if (!boardId || guestAction === previous.guestAction) return;
  const setGuestAction = new pb.SetGuestAction().setGuestAction(guestAction).setBoardId(boardId);
  send({ setGuestAction });
}

function sendViewport(viewport: Viewport): void {
  const updateGuestViewport = new pb.UpdateGuestViewport()
    .setPageId(viewport.pageId)
    .setBoardId(viewport.boardId)
    .setLeft(viewport.left)
    .setTop(viewport.top)
    .setRight(viewport.right)
    .setBottom(viewport.bottom);
  send({ updateGuestViewport });
}

function announceBoard({ activeBoard, activePageId }: Props, previous: Props): void {
  const { boardId } = activeBoard;
  const isOtherBoard = boardId !== previous.activeBoard.boardId;
  const isOtherPage = activePageId !== previous.activePageId;
  // The service doesn't know the boards of the device: to others, this guest is on none.
  const isHidden = isOfflineBoard(boardId);
  if (!isOtherBoard && (isHidden || !isOtherPage)) return;
  const setGuestBoard = new pb.SetGuestBoard()
    .setBoardId(isHidden ? '' : boardId)
    .setPageId(isOtherPage && !isHidden ? activePageId : '');
  send({ setGuestBoard });
}
