import type * as pb from '#protocol';
import type { BoardInfo } from '../../model/boards/board-info';
import type { PageInfo } from '../../model/boards/page-info';
import type { BoardSource } from '../../model/boards/sources';
import type { ChannelInfo } from '../../model/channels/channel-info';
import type { PageFrames } from '../../model/frames/page-frame';
import { OFFLINE_TEAM_ID, type TeamRoles } from '../../model/people/team-info';
import type { UserTypes } from '../../model/people/user-profile';
import type { AppAction, AppDispatch } from '../../store/actions';
import type { AppState } from '../../store/state';
import { UpdateBatcher } from './update-batcher';

/** What the live session knows of the state; empty texts stand for what there isn't. */
export interface GuestSocketProps {
  teamId: string;
  teamRole: TeamRoles | '';
  boardId: string;
  pageId: string;
  pages: PageInfo[];
  frames: PageFrames[];
  boards: BoardInfo[];
  channels: ChannelInfo[];
  /** Of which the home lists boards and folders. */
  source: BoardSource;
  starredBoardIds: ReadonlySet<string>;
  guests: pb.Guest[];
  presentationOn: boolean;
  deviceName: string;
  userId: string;
  userType: UserTypes | '';
  displayName: string;
  /**
   * In a burst the actions wait a moment and keep their order. Those that depend on the state are
   * given as a function, which makes one, several or none when its turn has come.
   */
  dispatch: (action: AppAction | (() => AppAction | AppAction[] | undefined)) => void;
}

export const updateBatcher = new UpdateBatcher(500);

export function mapGuestSocketProps(dispatch: AppDispatch, state: AppState): GuestSocketProps {
  const { auth, channel, quill, source, team, ui } = state;
  const { userId = '', userType = '', displayName = '' } = auth.result?.user ?? {};
  const chosen = team.activeTeamId || ui.landingTeamId;
  // The service would turn the session away, again and again.
  const known = team.teams.find((each) => each.teamId !== OFFLINE_TEAM_ID);
  const teamId = chosen === OFFLINE_TEAM_ID && known ? known.teamId : chosen;
  return {
    teamId,
    teamRole: team.teams.find((each) => each.teamId === teamId)?.role ?? '',
    boardId: channel.activeBoard.boardId,
    pageId: quill.activePageId,
    pages: quill.pages,
    frames: quill.frames,
    boards: channel.boards,
    channels: channel.channels,
    source: source.source,
    starredBoardIds: channel.starredBoardIds,
    guests: team.guests,
    presentationOn: ui.presentationOn,
    deviceName: ui.deviceName,
    userId,
    userType,
    displayName,
    dispatch: (given) =>
      updateBatcher.registerUpdate(() => {
        const made = typeof given === 'function' ? given() : given;
        for (const action of [made ?? []].flat()) dispatch(action);
      }),
  };
}
