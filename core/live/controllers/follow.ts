/*
 * Keeps the active page in step with the page of a followed guest. Every store update looks the
 * guest up in the guest list and compares that guest's board and page with this user's. On the
 * same board the page is turned; on different boards the following can end, which clears the id in
 * the store. A change of the id is also told on the event bus, for listeners outside the store.
 */
import { EventBus } from '../../base/events/event-bus';
import { IdleBoard } from '../../model/boards/board-info';
import type { AppDispatch } from '../../store/actions';
import { quill } from '../../store/actions/quill';
import { team } from '../../store/actions/team';
import { ui } from '../../store/actions/ui';
import type { ChannelState } from '../../store/slices/channel';
import type { QuillState } from '../../store/slices/quill';
import type { TeamState } from '../../store/slices/team';
import type { AppState } from '../../store/state';
import { StateController } from './controller';

declare module '../../base/events/event-bus' {
  interface BusEvents {
    /**
     * An empty id means that nobody is followed any more.
     */
    edge_followGuestId: [guestId: string];
  }
}

type Props = Pick<TeamState, 'followGuestId' | 'followPaused' | 'guests'> &
  Pick<QuillState, 'pages' | 'activePageId'> &
  Pick<ChannelState, 'activeBoard'>;

/** Turns to the page of the guest whom the user follows, until that guest leaves the board. */
export class FollowController extends StateController<Props> {
  protected readonly defaults: Props = {
    followGuestId: '',
    followPaused: false,
    guests: [],
    pages: [],
    activePageId: '',
    activeBoard: IdleBoard,
  };

  protected mapProps({ team, quill, channel }: AppState): Props {
    return {
      followGuestId: team.followGuestId,
      followPaused: team.followPaused,
      guests: team.guests,
      pages: quill.pages,
      activePageId: quill.activePageId,
      activeBoard: channel.activeBoard,
    };
  }

  protected act(props: Props, previous: Props, dispatch: AppDispatch): void {
    const { followGuestId, followPaused, pages, activePageId, activeBoard } = props;
    // Choosing somebody lifts an earlier pause. If it was paused, the local `followPaused` is
    // still true below, so this pass stops there and the one set off by the dispatch turns the
    // page.
    if (followGuestId !== previous.followGuestId) {
      EventBus.default.emit('edge_followGuestId', followGuestId);
      if (followGuestId) {
        dispatch(ui.setLandingInfo({ boardId: '', pageId: '' }));
        dispatch(team.pauseFollow(false));
      }
    }

    // A guest who is missing from the list changes nothing: the id stays in the store, and
    // following goes on if the guest turns up again.
    const followed = followPaused ? undefined : findFollowed(props);
    if (!followed) return;
    const pageId = followed.getPageId();
    if (followed.getBoardId() === activeBoard.boardId) {
      // A page that isn't among the known pages is passed over; a later update tries again. Since
      // any update leads here, a user who turns the page without a pause is brought back.
      const isOtherPage = pageId !== activePageId && pages.some((page) => page.pageId === pageId);
      if (isOtherPage) dispatch(quill.setActivePageId(pageId));
    } else if (pageId !== activePageId || followed !== findFollowed(previous)) {
      // Guests are compared by identity, so a new object for the same guest counts as news. With
      // the same object and equal page ids, a difference in boards alone doesn't end the following
      // yet.
      dispatch(team.setFollowedGuestId(''));
    }
  }
}

const findFollowed = ({ followGuestId, guests }: Props) =>
  followGuestId ? guests.find((guest) => guest.getGuestId() === followGuestId) : undefined;
