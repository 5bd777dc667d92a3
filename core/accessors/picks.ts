import type { BoardInfo } from '../model/boards/board-info';
import { type ChannelInfo, mockChannel } from '../model/channels/channel-info';
import { mockTeam, type TeamInfo } from '../model/people/team-info';
import { mockUser, type UserProfile } from '../model/people/user-profile';
import type { AppState } from '../store/state';
import { remembered } from './remembered';

type Slices<Name extends keyof AppState> = Pick<AppState, Name>;

/** Views always get a record: one that says nothing stands in while the state has none. */
export const userOf = ({ auth }: Slices<'auth'>): UserProfile => auth.result?.user ?? mockUser;

export const activeTeamOf = ({ team }: Slices<'team'>): TeamInfo =>
  team.teams.find(({ teamId }) => teamId === team.activeTeamId) ?? mockTeam;

export const channelOf = ({ channel }: Slices<'channel'>, id: string): ChannelInfo | undefined =>
  channel.channels.find(({ channelId }) => channelId === id);

export const activeChannelOf = (state: Slices<'channel'>): ChannelInfo =>
  channelOf(state, state.channel.activeChannelId) ?? mockChannel;

/** Each view of a long list looks its board up after every action. */
export const boardsById = remembered(
  (boards: BoardInfo[]) => new Map(boards.map((board) => [board.boardId, board])),
);

/** In the order of the identifiers; those that the list has no board for are left out. */
export const boardsOf = ({ channel }: Slices<'channel'>, boardIds: string[]): BoardInfo[] =>
  boardIds.flatMap((boardId) => boardsById(channel.boards).get(boardId) ?? []);

/** Nothing is drawn on the open board, and nobody has commented on it. */
export const isBoardEmpty = ({ quill, annotation }: Slices<'quill' | 'annotation'>): boolean =>
  quill.pageEmpty &&
  quill.pages.length < 2 &&
  annotation.thread.annotations.length === 0 &&
  annotation.sticker.annotations.length === 0;
