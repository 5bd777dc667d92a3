import {
  type AppState,
  BoardPermissions,
  backgroundColors,
  boardTypes,
  type ChannelInfo,
  getActiveBoardPermission,
  getActiveChannel,
  getChannel,
  isFolderChannel,
  isKeptBy,
  isLocalSource,
  isPrivateBoardsChannel,
  isSharedChannel,
  isStarredChannel,
  makeReader,
  useDefaultViewType,
  useActiveChannel as useKnownActiveChannel,
  ViewTypes,
} from '#core';
import { StorageManager } from '../../data/settings';
import { useAuthState } from '../account/auth-state';

export const useActiveBoard = makeReader((state) => ({
  activeBoard: state.channel.activeBoard,
  permission: getActiveBoardPermission(state),
  activePageId: state.quill.activePageId,
}));

/** The open board is packed or on its way: what is changed now would be lost. */
export const isBoardResting = ({ ui }: AppState): boolean => ui.loading;
export const useIsBoardResting = makeReader(isBoardResting);

export function isActiveBoardEditable(state: AppState): boolean {
  const { source, isDeleted } = state.channel.activeBoard;
  const isWritable =
    isLocalSource(source) || getActiveBoardPermission(state) === BoardPermissions.WRITE;
  return isWritable && !isDeleted && !isBoardResting(state);
}
export const useIsActiveBoardEditable = makeReader(isActiveBoardEditable);

/** Whether the user may draw on the open board now: some let those who follow them only watch. */
export function isDrawingAllowed(state: AppState): boolean {
  const isLocked = state.quill.canvasFollowLockScreen && state.team.followGuestId !== '';
  return isActiveBoardEditable(state) && !isLocked;
}

/** Whether the place of the open board keeps that of its boards. */
export const useIsKeptByOpenBoard = makeReader(
  ({ channel }, what: Parameters<typeof isKeptBy>[1]) => isKeptBy(channel.activeBoard.source, what),
);

export const useIsTemplateBoard = makeReader(({ channel }) => ({
  isTemplateBoard: channel.activeBoard.boardType === boardTypes.TEMPLATE,
}));
export const useBoardBackgroundColor = makeReader(({ channel }) => ({
  backgroundColor: channel.activeBoard.backgroundColor || backgroundColors.BC01,
}));
export const useBoards = makeReader(({ channel: { boards, cachedBoards } }) => ({
  boards,
  cachedBoards,
}));

export const useActiveChannelId = makeReader(({ channel: { activeChannelId } }) => ({
  activeChannelId,
}));
export const useFindChannelById = makeReader(getChannel);
export const useActiveChannel = makeReader(getActiveChannel);

const hasChoiceOfView = (channel: ChannelInfo) =>
  isPrivateBoardsChannel(channel.channelId) ||
  isSharedChannel(channel.channelId) ||
  isStarredChannel(channel.channelId) ||
  isFolderChannel(channel);

/** As the user last chose for this channel, or for all. */
export function useActiveChannelViewType(): ViewTypes {
  const channel = useKnownActiveChannel();
  const { userId } = useAuthState();
  const usual = useDefaultViewType();
  if (!hasChoiceOfView(channel)) return ViewTypes.GRID;
  return StorageManager.userChannelViewType[userId]?.[channel.channelId] ?? usual;
}
