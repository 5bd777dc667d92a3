/*
 * Turns the service's records into flat objects with snake_case keys for the client. Where stars,
 * roles or permissions differ between users, a builder also takes the user and asks the rules in
 * rights. The smaller builders at the end need only the record itself and, where its identifier
 * must be named, the page or thread it belongs to. Addresses of pictures are put together here
 * too, from the world's origin and a version.
 */
import { boundsOfAll, type Rect } from '#drawing';
import { pageArea } from '../drawing/page-area';
import type { User } from './accounts';
import type { Comment, Position, Sticker, Thread } from './annotations';
import type { Board } from './boards';
import { isoDate, seconds } from './clock';
import { calledShareType, type Folder } from './folders';
import type { Frame, Page } from './pages';
import {
  boardPermission,
  folderPermission,
  isShared,
  listedFolderPermission,
  sharedPermission,
} from './rights';
import { isWorkspace, type Team } from './teams';
import type { World } from './world';

/**
 * When the avatar changes, the path stays and only v moves, so a cached picture isn't taken for
 * the new one.
 */
export const avatarUrl = (world: World, user: User) =>
  `${world.origin}/pictures/users/${user.id}?v=${user.avatarVersion}`;

/**
 * The path has pictureId, so knowing a page's own identifier doesn't lead to its picture. At
 * version 3 the address ends in ?v=3; pageRecord relies on that query when it appends more with
 * "&".
 */
export const pageUrl = (world: World, page: Page) =>
  `${world.origin}/pictures/pages/${page.pictureId}?v=${page.version}`;

/** A board looks like its first page. */
export const boardUrl = (world: World, board: Board) =>
  board.pages[0] ? pageUrl(world, board.pages[0]) : '';

/**
 * On a paid plan, an address at harbour.example gives harbour.example as the domain to display; on
 * the free one the text is empty.
 */
export const userRecord = (world: World, user: User) => ({
  user_id: user.id,
  email: user.email,
  avatar_url: avatarUrl(world, user),
  display_name: user.displayName,
  user_type: user.type,
  plan: user.plan,
  created_at: isoDate(user.createdAt),
  // Offered where a domain stands for a company.
  allow_limit_share_by_domain: user.plan !== 'free',
  limit_share_by_domain_display: user.plan !== 'free' ? user.email.replace(/^.*@/, '') : '',
});

/**
 * For somebody who isn't a member the role is undefined, and JSON leaves the key out. The icon's
 * address must already have a query, since the client's addition begins with "&".
 */
export const teamRecord = (world: World, team: Team, user: User) => ({
  team_id: team.id,
  display_name: team.name,
  // The client appends "&scale_denom=…" to the address of a workspace's icon.
  icon_url: isWorkspace(team) ? `${world.origin}/pictures/teams/${team.id}?v=1` : '',
  role: team.members.get(user.id),
});

/** A board as one user sees it. */
export function boardRecord(world: World, board: Board, user: User) {
  // Looked up without useOf, which would add a record to the board merely because it was listed.
  // Without one, favorite is false and open_at is absent.
  const use = board.uses.get(user.id);
  const isCreator = board.creatorId === user.id;
  const folder = board.folderId ? world.folders.get(board.folderId) : undefined;
  // Somebody with whom only the board was shared doesn't learn which folder it lies in. This asks
  // folderPermission rather than the listed one, so those who left a workspace's folder but may
  // still see it get its identifier.
  const seesFolder = folder && folderPermission(world, folder, user) !== 'none';
  // A board outside the trash has expire_at 0 and deleted false. The field shared_perm covers
  // explicit grants and visits by join code alone, not what the share type or the folder allows; a
  // visit by itself gives read permission there but leaves shared false.
  return {
    board_id: board.id,
    board_name: board.name,
    description: board.description,
    created_at: seconds(board.createdAt),
    last_edit_at: seconds(board.editedAt),
    expire_at: board.expiresAt === undefined ? 0 : seconds(board.expiresAt),
    deleted: board.expiresAt !== undefined,
    page_count: board.pages.length,
    creator_id: board.creatorId,
    creator: isCreator,
    own: isCreator,
    favorite: use?.starred ?? false,
    open_at: use?.openedAt ? isoDate(use.openedAt) : undefined,
    thumbnail_url_v2: boardUrl(world, board),
    preview_url_v2: boardUrl(world, board),
    background_color: board.backgroundColor,
    background_grid: board.backgroundGrid,
    board_type: board.template ? 'template' : 'normal',
    tag: board.template?.tag,
    public: board.template?.isPublic,
    folder_id: seesFolder ? board.folderId : undefined,
    // The client drops boards that name a team from the lists of the personal space, unless they are shared.
    team_id: board.teamId,
    share_type: board.shareType,
    shared_perm: sharedPermission(world, board, user),
    shared: isShared(board, user.id),
    restricted_type: board.restriction?.type,
    restricted_width: board.restriction?.width,
    restricted_height: board.restriction?.height,
    limit_share_by_domain: board.limitShareByDomain,
  };
}

/**
 * A workspace member who left a folder that the team may edit gets no permission here, though
 * folderMemberRecord would still report the right to write. For a personal folder with members
 * share_type is undefined.
 */
export const folderRecord = (world: World, folder: Folder, user: User) => ({
  folder_id: folder.id,
  folder_name: folder.name,
  creator_id: folder.creatorId,
  // With a team the client takes the folder for one of a workspace.
  team_id: folder.teamId,
  created_at: isoDate(folder.createdAt),
  last_edit_at: isoDate(folder.editedAt),
  favorite: folder.stars.has(user.id),
  share_type: calledShareType(folder),
  shared_perm: listedFolderPermission(world, folder, user),
});

/**
 * Here the user is the member being described, not the one who looks at the list.
 */
export const folderMemberRecord = (world: World, folder: Folder, user: User) => ({
  user_id: user.id,
  avatar_url: avatarUrl(world, user),
  display_name: user.displayName,
  is_creator: folder.creatorId === user.id,
  perm: folderPermission(world, folder, user),
});

/**
 * An explicit grant comes before the computed permission: with a grant to read on a board that
 * anyone may edit, the member is listed as a reader, though boardPermission would say write.
 */
export const boardMemberRecord = (world: World, board: Board, user: User) => ({
  user_id: user.id,
  avatar_url: avatarUrl(world, user),
  display_name: user.displayName,
  email: user.email,
  is_creator: board.creatorId === user.id,
  permission: board.grants.get(user.id) ?? boardPermission(world, board, user),
});

/**
 * The order counts from 0 by the place in board.pages; a page that is no longer there gets -1.
 */
export function pageRecord(world: World, board: Board, page: Page) {
  const { left, top, right, bottom } = page.landing;
  // A landing area from 0,0 to 400,300 gives view=landing&area=0,0,400,300.
  const landing = `view=landing&area=${[left, top, right, bottom].join()}`;
  return {
    board_id: board.id,
    page_id: page.id,
    order: board.pages.indexOf(page),
    name: page.name,
    thumbnail_url_v2: pageUrl(world, page),
    preview_url_v2: pageUrl(world, page),
    // An empty address would show an empty picture in place of the preview.
    landing_url: right > left ? `${pageUrl(world, page)}&${landing}` : undefined,
    ...edges('', pageArea(board, page)),
    ...edges('landing_', page.landing),
    ...edges('content_', boundsOfAll(page.log.content.stacked())),
  };
}

/**
 * With the prefix "content_", left becomes content_left. The prefixes keep the three rectangles of
 * a page from overwriting each other when they are spread into one record. The type checker sees
 * these keys only as strings, so it won't notice a mistyped prefix.
 */
const edges = (prefix: string, { left, top, right, bottom }: Rect) => ({
  [`${prefix}left`]: left,
  [`${prefix}top`]: top,
  [`${prefix}right`]: right,
  [`${prefix}bottom`]: bottom,
});

/**
 * The rectangle is spread whole, so a field added to it would go out as well, unlike with edges.
 */
export const frameRecord = (frame: Frame) => ({
  frame_id: frame.id,
  ...frame.rect,
  skip: frame.skip,
  transition: frame.transition,
  direction: frame.direction,
});

/**
 * Spread into the records of threads and stickers, so its keys must differ from theirs.
 */
const positionRecord = (position: Position) => ({
  x: position.x,
  y: position.y,
  magnet_id: position.magnetId,
  offset_x: position.offsetX,
  offset_y: position.offsetY,
});

/**
 * The comments aren't included: commentRecord makes a record of each. Times go out as they are
 * stored, not converted as for boards and folders.
 */
export const threadRecord = (page: Page, thread: Thread) => ({
  page_id: page.id,
  thread_id: thread.id,
  created_at: thread.createdAt,
  update_at: thread.updatedAt,
  edit_at: thread.editedAt,
  ...positionRecord(thread.position),
  message: thread.message,
  order: thread.order,
  resolved: thread.resolved,
});

/**
 * Names its thread but no page; the page is found through the thread's record.
 */
export const commentRecord = (thread: Thread, comment: Comment) => ({
  thread_id: thread.id,
  comment_id: comment.id,
  created_at: comment.createdAt,
  message: comment.message,
  order: comment.order,
});

/**
 * Like a thread's record, but without edit_at and resolved.
 */
export const stickerRecord = (page: Page, sticker: Sticker) => ({
  page_id: page.id,
  sticker_id: sticker.id,
  created_at: sticker.createdAt,
  update_at: sticker.updatedAt,
  ...positionRecord(sticker.position),
  message: sticker.message,
  order: sticker.order,
});
