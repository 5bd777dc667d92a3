/*
 * Applies live reports about folders: changed fields, and members who join or leave. An update
 * that shares a folder the store does not hold first fetches the active team's folders. Member
 * changes go to the stored users and out on the event bus, and after an applied update the home
 * leaves an open folder that gives no permission any more.
 */
import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { EventBus, EventNames } from '../../base/events/event-bus';
import { isPlimSource } from '../../model/boards/sources';
import { ChannelPermissions, FolderShareTypes } from '../../model/channels/channel-info';
import { isCustomChannel, isSmartChannels } from '../../model/channels/channel-kinds';
import { DEFAULT_ACTIVE_CHANNEL } from '../../model/channels/smart-channels';
import { isWorkspaceTeam } from '../../model/people/team-info';
import { type ActionOf, actions } from '../../store/actions';
import { getChannelPermission } from '../../store/permissions';
import { getChannel } from '../../store/selectors';
import type { AppState } from '../../store/state';
import { insist } from '../steps/insist';
import { readState } from '../steps/state';
import { knowingNews } from '../steps/with-news';

export function* onUpdateFolder({
  folderId,
  updateFields,
}: ActionOf<'SAGA_ON_UPDATE_FOLDER'>): SagaGenerator<void> {
  if (!(yield* findFolder(folderId))) {
    // A report without a share type counts as private, so an unknown folder is looked up only when
    // the report says it is shared.
    const { shareType = FolderShareTypes.PRIVATE } = updateFields;
    if (shareType === FolderShareTypes.PRIVATE) return;
    const isReport = yield* addSharedFolder(folderId);
    // Without the folder there is nothing to update, and after newer news these fields would
    // overwrite later values.
    if (!isReport) return;
  }
  yield* put(actions.channel.updateChannel({ ...updateFields, channelId: folderId }));
  yield* fallBackToDefaultChannel();
}

export function* onShareFolderToUser({
  folderId,
  user,
}: ActionOf<'SAGA_ON_SHARE_FOLDER_TO_USER'>): SagaGenerator<void> {
  const folder = yield* findFolder(folderId);
  if (!folder) return;
  const { userId, permission } = user;
  // Keyed by user id, so a report on an existing member replaces the entry instead of adding a
  // second one. Users not loaded yet give an empty map.
  const members = new Map(folder.users?.map((member) => [member.userId, member]));
  members.set(userId, user);
  yield* put(actions.channel.setFolderUsers(folderId, [...members.values()]));

  const { auth } = yield* readState();
  // The signed-in user's permission is also kept on the folder itself, so it has to change along
  // with the list of members.
  if (userId === auth.result?.user.userId) {
    const changes = { channelId: folderId, sharePermission: permission };
    yield* put(actions.channel.updateChannel(changes));
  }
  EventBus.default.emit(EventNames.UPDATE_USER_FOLDER, { userId, folderId, permission });
  // Of the others nobody here has asked yet. In workspaces nobody does.
  if (!folder.users && !isWorkspaceTeam(folder.teamId)) {
    // The list stored above holds just the reported user, so the full one is requested.
    yield* put(actions.channel.sagaListFolderUsers(folderId));
  }
}

export function* onUnshareFolderFromUser({
  folderId,
  userId,
}: ActionOf<'SAGA_ON_UNSHARE_FOLDER_FROM_USER'>): SagaGenerator<void> {
  const folder = yield* findFolder(folderId);
  if (folder?.users) {
    const members = folder.users.filter((member) => member.userId !== userId);
    yield* put(actions.channel.setFolderUsers(folderId, members));
  }
  const permission = ChannelPermissions.NONE;
  // Emitted even when the folder or its users are not in the store.
  EventBus.default.emit(EventNames.UPDATE_USER_FOLDER, { userId, folderId, permission });
}

function* findFolder(folderId: string) {
  return getChannel(yield* readState(), folderId);
}

/**
 * A folder that its workspace may see from now on, or no more when the list comes. Answers whether the
 * report that told of it is still the latest.
 */
function* addSharedFolder(folderId: string) {
  const { activeTeamId: teamId } = (yield* readState()).team;
  // The list is asked for one team, so a switch of team or source makes its answer useless.
  const isWanted = ({ team, source }: AppState) =>
    team.activeTeamId === teamId && isPlimSource(source.source);
  const ask = () =>
    knowingNews(
      () => call(getApi().listFolders, { teamId }),
      ['SAGA_ON_UPDATE_FOLDER', 'DELETE_CHANNELS'],
      (told) =>
        told.type === 'DELETE_CHANNELS'
          ? told.channelIds.includes(folderId)
          : told.folderId === folderId,
    );
  const answer = yield* insist(ask, isWanted);
  if (!answer || !isWanted(yield* readState())) return false;
  const { reply, news } = answer;
  const folder = reply.folders.find(({ channelId }) => channelId === folderId);
  // The folder is added even if newer news came meanwhile; only the report's own fields are then
  // held back, by the false returned below.
  if (folder) yield* put(actions.channel.addChannels([folder]));
  return folder !== undefined && news.length === 0;
}

/** The home leaves a folder that the user can no longer see. */
function* fallBackToDefaultChannel() {
  const { activeChannelId, channels } = (yield* readState()).channel;
  if (isSmartChannels(activeChannelId) || isCustomChannel(activeChannelId)) return;
  // Reached only for channels that are neither smart nor custom, since those two kinds have
  // returned already.
  if (getChannelPermission(channels, activeChannelId) !== ChannelPermissions.NONE) return;
  yield* put(actions.channel.setActiveChannelId(DEFAULT_ACTIVE_CHANNEL.channelId));
}
