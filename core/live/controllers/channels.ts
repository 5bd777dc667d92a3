import type { ApiAccess } from '../../api/api-access';
import type { LocalOrDriveApi } from '../../api/sources/board-source';
import { Apps, appManager } from '../../base/app-manager';
import { isSlow } from '../../base/async/is-slow';
import { isRefusal } from '../../base/errors';
import { Log } from '../../base/logging/log';
import { stringComparison } from '../../base/ordering';
import { isPlimSource, Sources } from '../../model/boards/sources';
import type { ChannelInfo } from '../../model/channels/channel-info';
import {
  isCustomChannel,
  isFolderChannel,
  isSearchChannel,
  isSmartChannels,
} from '../../model/channels/channel-kinds';
import {
  DEFAULT_ACTIVE_CHANNEL,
  SmartChannelIds,
  SmartChannels,
} from '../../model/channels/smart-channels';
import type { TeamInfo } from '../../model/people/team-info';
import { UserTypes } from '../../model/people/user-profile';
import type { AppAction, AppDispatch } from '../../store/actions';
import { channel } from '../../store/actions/channel';
import type { ChannelState } from '../../store/slices/channel';
import type { SourceState } from '../../store/slices/source';
import type { TeamState } from '../../store/slices/team';
import type { UiState } from '../../store/slices/ui';
import type { AppState } from '../../store/state';
import { showFolders } from '../events/show-folders';
import type { GuestSocketHandler } from '../session/guest-socket-handler';
import { showNewest } from '../show-newest';
import { StateController } from './controller';
import { hasNewTeam } from './has-new-team';

interface Props
  extends Pick<TeamState, 'teams' | 'activeTeamId'>,
    Pick<ChannelState, 'channels' | 'activeChannelId'>,
    Pick<UiState, 'landingChannelId'> {
  source: SourceState['source'] | '';
  userType?: UserTypes;
}

const defaultChannelId = DEFAULT_ACTIVE_CHANNEL.channelId;

/** Lists the folders of all teams anew when the teams or the source change. */
export class ChannelsController extends StateController<Props> {
  private readonly session: GuestSocketHandler;
  private readonly access: ApiAccess;
  protected readonly defaults: Props = {
    source: '',
    teams: [],
    activeTeamId: '',
    channels: [],
    activeChannelId: '',
    landingChannelId: '',
  };
  /** Stands for the last listing; an earlier one that comes in late is out of date. */
  private listing?: object;
  /** The same for what is asked after a cut. */
  private catchingUp?: object;

  constructor(session: GuestSocketHandler, access: ApiAccess) {
    super();
    this.session = session;
    this.access = access;
    session.on('resumed', ({ dispatch }) => void this.catchUp(dispatch));
  }

  protected mapProps({ source, team, channel, ui, auth }: AppState): Props {
    return {
      source: source.source,
      teams: team.teams,
      activeTeamId: team.activeTeamId,
      channels: channel.channels,
      activeChannelId: channel.activeChannelId,
      landingChannelId: ui.landingChannelId,
      userType: auth.result?.user.userType,
    };
  }

  protected act(props: Props, previous: Props, dispatch: AppDispatch): void {
    const { source, teams, activeTeamId, activeChannelId } = props;
    if (props.channels !== previous.channels) this.session.folderNews += 1;
    const isOtherTeam =
      previous.activeTeamId && activeTeamId && activeTeamId !== previous.activeTeamId;
    if (isOtherTeam && activeChannelId && !isSmartChannels(activeChannelId)) {
      dispatch(channel.setActiveChannelId(defaultChannelId));
    }

    const isOtherSource = source !== previous.source;
    if (isOtherSource) this.access.setFolderSource(source || Sources.PLIM);
    const hasOtherTeams =
      teams.length !== previous.teams.length || hasNewTeam(teams, previous.teams);
    const needsListing = isOtherSource || hasOtherTeams;
    if (needsListing || activeTeamId !== previous.activeTeamId) this.moveSmartChannels(dispatch);
    if (!needsListing) return;
    // What was found is out of date elsewhere, and for another user; a new workspace changes nothing in it.
    const keepsSearch =
      !isOtherSource && previous.teams.length > 0 && props.userType === UserTypes.NORMAL;
    void this.listChannels(props, dispatch, keepsSearch);
  }

  /** They belong to the active team, whose role decides what the user may do in them. */
  private moveSmartChannels(dispatch: AppDispatch): void {
    for (const smartChannel of Object.values(SmartChannels)) {
      const { channelId, teamId } = smartChannel;
      if (teamId === this.props.activeTeamId) continue;
      dispatch(channel.updateChannel({ channelId, teamId: this.props.activeTeamId }));
      // Every new list of channels starts with these records.
      smartChannel.teamId = this.props.activeTeamId;
    }
  }

  private async listChannels(
    props: Props,
    dispatch: AppDispatch,
    keepsSearch: boolean,
  ): Promise<void> {
    const { source, teams, userType } = props;
    const listing = {};
    this.listing = listing;

    const wanted = props.activeChannelId || props.landingChannelId || defaultChannelId;
    const channelId = !keepsSearch && isSearchChannel(wanted) ? SmartChannelIds.RECENT : wanted;
    dispatch(channel.setActiveChannelId(channelId));
    const isNormalUser = userType === UserTypes.NORMAL;
    if (!isNormalUser && isPlimSource(source)) {
      dispatch(
        isSmartChannels(channelId) ? channel.setChannels([], channelId) : channel.setChannelsIdle(),
      );
      return;
    }

    dispatch(channel.setChannelsPending());
    const { channels: asked } = this.props;
    const { folderNews } = this.session;
    const show = (listed: ChannelInfo[]) => {
      const folders = withChangesSince(listed, asked, this.props.channels);
      // The user may have gone elsewhere meanwhile.
      const { activeChannelId } = this.props;
      const isListed = folders.some((folder) => folder.channelId === activeChannelId);
      const isKept = isNormalUser || isListed;
      this.setChannels(folders, isKept ? activeChannelId : defaultChannelId, dispatch);
      // All folders together are in no list.
      if (isCustomChannel(activeChannelId)) dispatch(channel.setActiveChannelId(activeChannelId));
    };
    try {
      const answer = this.listFolders(teams);
      if (await isSlow(answer)) {
        const copies = await this.listCopies(teams);
        // A new device knows of none yet, which doesn't mean that there are none.
        if (copies?.length && !this.isOutdated(listing, source)) show(copies);
      }
      const listed = await answer;
      if (this.isOutdated(listing, source)) return;
      const needsMore = this.session.folderNews !== folderNews;
      show(listed);
      if (needsMore) void this.catchUp((make) => make().forEach(dispatch));
    } catch (error) {
      if (this.isOutdated(listing, source)) return;
      const { activeChannelId } = this.props;
      // Phones have no list of private boards: they would turn back at once, to a list that is emptied by then.
      const stays = activeChannelId !== channelId || appManager.getApp() === Apps.PHONE;
      this.setChannels([], stays ? activeChannelId : defaultChannelId, dispatch);
      Log.withContext('ChannelsController').error('Failed to list channels or folder', error);
      if (!isRefusal(error)) void this.catchUp((make) => make().forEach(dispatch));
    }
  }

  /** New lists come in the usual order; where the user had chosen another one, that stays. */
  private setChannels(folders: ChannelInfo[], activeChannelId: string, dispatch: AppDispatch) {
    const known = byId(this.props.channels);
    dispatch(channel.setChannels(folders, activeChannelId));
    for (const { channelId, sort } of this.props.channels) {
      const chosen = known.get(channelId)?.sort;
      if (chosen && chosen !== sort) dispatch(channel.updateChannel({ channelId, sort: chosen }));
    }
  }

  /** What the device knows of the folders, unless the one that is open isn't among them. */
  private async listCopies(teams: TeamInfo[]): Promise<ChannelInfo[] | undefined> {
    const { copies } = this.access.dispatcher;
    const folders = copies && (await this.listFolders(teams, copies).catch(() => undefined));
    const { activeChannelId: id } = this.props;
    const isThere =
      isSmartChannels(id) || isCustomChannel(id) || (folders && byId(folders).has(id));
    return isThere ? folders : undefined;
  }

  private isOutdated(listing: object | undefined, source: Props['source']): boolean {
    return this.listing !== listing || this.props.source !== source;
  }

  /**
   * Unlike a new listing it leaves the active channel and the arrangement of every list alone. It asks
   * until the answer knows all that has become of folders.
   */
  private async catchUp(apply: (make: () => AppAction[]) => void): Promise<void> {
    const { listing } = this;
    const { source, teams, userType } = this.props;
    if (userType !== UserTypes.NORMAL || !isPlimSource(source)) return;
    const catchingUp = {};
    this.catchingUp = catchingUp;
    await showNewest(
      {
        ask: () => this.listFolders(teams),
        isWanted: () => this.catchingUp === catchingUp && !this.isOutdated(listing, source),
        news: () => this.session.folderNews,
        // When they are kept back, the folders stay as they were known.
        show: (folders) => this.show(folders),
      },
      apply,
    );
  }

  private show(folders: ChannelInfo[]): AppAction[] {
    const ids = new Set(folders.map(({ channelId }) => channelId));
    const gone = this.props.channels.filter(
      (known) => isFolderChannel(known) && !ids.has(known.channelId),
    );
    const deletion = channel.deleteChannels(gone.map(({ channelId }) => channelId));
    // People may have come and gone as well; whoever shows them has asked once and won't again.
    const people = this.props.channels
      .filter(({ channelId, users }) => users && ids.has(channelId))
      .map(({ channelId }) => channel.sagaListFolderUsers(channelId));
    return [deletion, ...showFolders(folders), ...people];
  }

  private async listFolders(
    teams: TeamInfo[],
    api: Pick<LocalOrDriveApi, 'listFolders'> = this.access.getApi(),
  ): Promise<ChannelInfo[]> {
    const lists = teams.map(async ({ teamId }) => {
      const { folders } = await api.listFolders({ teamId });
      return folders
        .filter((folder) => folder.visible && (!folder.teamId || folder.teamId === teamId))
        .sort((first, second) => stringComparison(first.name, second.name));
    });
    // Places other than the service know no teams, and name their folders for each.
    return [...byId((await Promise.all(lists)).flat()).values()];
  }
}

const byId = (channels: ChannelInfo[]) =>
  new Map(channels.map((channel) => [channel.channelId, channel]));

/** Adds to a list of folders which have come and gone since it was asked for. */
function withChangesSince(
  listed: ChannelInfo[],
  asked: ChannelInfo[],
  now: ChannelInfo[],
): ChannelInfo[] {
  const [isListed, before, known] = [byId(listed), byId(asked), byId(now)];
  const made = now.filter(({ channelId }) => !before.has(channelId) && !isListed.has(channelId));
  const kept = listed.filter(({ channelId }) => known.has(channelId) || !before.has(channelId));
  return [...kept, ...made];
}
