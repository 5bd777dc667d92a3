import { type ChannelInfo, mockChannel } from '../model/channels/channel-info';
import { mockTeam, type TeamInfo } from '../model/people/team-info';
import { mockUser, type UserProfile } from '../model/people/user-profile';
import type { AppState } from '../store/state';

type Slices<Name extends keyof AppState> = Pick<AppState, Name>;

export const userOf = ({ auth }: Slices<'auth'>): UserProfile => auth.result?.user ?? mockUser;

export const activeTeamOf = ({ team }: Slices<'team'>): TeamInfo =>
  team.teams.find(({ teamId }) => teamId === team.activeTeamId) ?? mockTeam;

export const channelOf = ({ channel }: Slices<'channel'>, id: string): ChannelInfo | undefined =>
  channel.channels.find(({ channelId }) => channelId === id);

export const activeChannelOf = (state: Slices<'channel'>): ChannelInfo =>
  channelOf(state, state.channel.activeChannelId) ?? mockChannel;

/** Nothing is drawn on the open board, and nobody has commented on it. */
export const isBoardEmpty = ({ quill, annotation }: Slices<'quill' | 'annotation'>): boolean =>
  quill.pageEmpty &&
  quill.pages.length < 2 &&
  annotation.thread.annotations.length === 0 &&
  annotation.sticker.annotations.length === 0;
