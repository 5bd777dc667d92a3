/*
 * Describes changes to the home screen: how boards are sorted and grouped, which side areas show,
 * and where to land after loading. A landing target is set as one object and later cleared by an
 * action of its own.
 */
import type { ViewTypes } from '../../../model/interface-options';
import type {
  BoardGroups,
  BoardsSortings,
  SidebarModes,
  TemplateBoardGroups,
} from '../../vocabulary/home';
import { action } from '../action';
import { flag } from './flag';

/** Where the interface is to go once teams, boards and pages have arrived. */
export interface LandingInfo {
  /**
   * Each identifier is optional, so even an empty object fits the type and readers must check each
   * one.
   */
  teamId?: string;
  channelId?: string;
  boardId?: string;
  pageId?: string;
}

export const home = {
  setLoading: flag('UI_SET_LOADING'),
  showChannelList: flag('UI_SHOW_CHANNEL_LIST'),
  expandBoardsGrid: flag('UI_EXPAND_BOARDS_GRID'),
  setBoardsGridEditable: flag('UI_SET_BOARDS_GRID_EDITABLE'),
  setBoardsSorting: (sorting: BoardsSortings) => action('UI_SET_BOARDS_SORTING', { sorting }),
  setBoardGroup: (group: BoardGroups) => action('UI_SET_BOARD_GROUP', { group }),
  // Shares the key `group` with `setBoardGroup` but takes other values; only the type tells them
  // apart.
  setTemplateBoardGroup: (group: TemplateBoardGroups) =>
    action('UI_SET_TEMPLATE_BOARD_GROUP', { group }),
  setHomeVisible: flag('UI_SET_HOME_VISIBLE'),
  setHomeFloatingSidePanelVisible: flag('UI_SET_HOME_FLOATING_SIDE_PANEL_VISIBLE'),
  setSidebarMode: (mode: SidebarModes) => action('UI_SET_SIDEBAR_MODE', { mode }),
  setSidebarContainerVisible: flag('UI_SET_SIDEBAR_CONTAINER_VISIBLE'),
  setDefaultCanvasView: (viewType: ViewTypes) => action('SET_DEFAULT_CANVAS_VIEW', { viewType }),
  setLandingInfo: (info: LandingInfo) => action('UI_SET_LANDING_INFO', { info }),
  // Sends no payload, just the type.
  clearLandingInfo: () => action('UI_CLEAR_LANDING_INFO'),
};
