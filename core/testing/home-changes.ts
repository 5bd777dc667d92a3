import type { BoardInfo } from '../model/boards/board-info';
import type { ChannelInfo } from '../model/channels/channel-info';
import { isFolderChannel, isTrashChannel } from '../model/channels/channel-kinds';
import { SmartChannels } from '../model/channels/smart-channels';
import { type AppAction, actions } from '../store/actions';
import type { Client } from './client';
import type { SeededRandom } from './seeded-random';

const { channel } = actions;
const { ALL_BOARDS, PRIVATE_BOARDS, STARRED_BOARDS, DELETED_BOARDS } = SmartChannels;

export const foldersOf = ({ state }: Client) => state.channel.channels.filter(isFolderChannel);

/** Does one of the things that people do at home, to something that this client shows. */
export function changeHome(client: Client, random: SeededRandom): void {
  const { activeChannelId, boards } = client.state.channel;
  const name = `Name ${random.below(1000)}`;
  const folder = random.pick(foldersOf(client));
  const board = random.pick(boards);
  const place = random.pick([
    ALL_BOARDS,
    PRIVATE_BOARDS,
    STARRED_BOARDS,
    DELETED_BOARDS,
    ...foldersOf(client),
  ]);
  const shown = client.state.channel.channels.find((each) => each.channelId === activeChannelId);
  const changes: (() => AppAction | undefined)[] = [
    () => channel.setActiveChannelId(place?.channelId ?? ''),
    () => {
      // Nobody waits for it: the answer may get lost.
      client.api.createBoard({ boardName: name, folderId: folder?.channelId }).catch(() => {});
      return undefined;
    },
    () => channel.sagaAddFolder(name, '', 'private'),
    ...(folder ? folderChanges(folder, name) : []),
    ...(board && shown ? boardChanges(board, shown, folder, name) : []),
  ];
  const action = random.pick(changes)?.();
  if (action) client.dispatch(action);
}

const folderChanges = (folder: ChannelInfo, name: string) => [
  () => channel.sagaRenameFolder(folder, name),
  () => channel.sagaToggleFolderStar(folder.channelId, !folder.isStarred),
  () => channel.sagaDeleteFolder([folder.channelId]),
];

function boardChanges(
  board: BoardInfo,
  shown: ChannelInfo,
  folder: ChannelInfo | undefined,
  name: string,
) {
  const remove = () => channel.sagaDeleteBoards(shown, [board]);
  if (isTrashChannel(shown.channelId)) return [remove, () => channel.sagaUndeleteBoards([board])];
  return [
    remove,
    () => channel.sagaRenameBoard(board, name),
    () => channel.sagaToggleStarOfBoard(board),
    () => channel.sagaToggleStarOfBoard(board),
    () => (folder ? channel.sagaAddBoardsToFolder(folder, [board]) : undefined),
    () => (board.folderId ? channel.sagaMoveOutFromFolder([board]) : undefined),
  ];
}
