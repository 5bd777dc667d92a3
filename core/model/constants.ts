/*
 * Builds one frozen object of shared values; since freezing reaches one level only, the nested
 * share permissions are frozen separately, and `satisfies` checks their values against
 * BoardShareTypes.
 */
import type { BoardShareTypes } from './boards/sharing';
import { personalTeamIcon, workspaceTeamIcon } from './default-team-icons';

/**
 * 20 of these make 20,971,520 bytes.
 */
const mebibyte = 1024 * 1024;

/** Limits and defaults that the whole client shares. */
export const Constants = Object.freeze({
  LOGOUT_DEBOUNCE_DELAY: 1000,
  MAX_CHARACTERS_LENGTH_PER_COMMENT: 10_000,
  MAX_PAGES_PER_BOARD: 100,
  NET_IMAGE_MAX_SIZE: 20 * mebibyte,
  OFFLINE_DEVICE_COVER_USER_ID: 'offline',
  PDF_MAX_SIZE: 200 * mebibyte,
  PERSONAL_TEAM_DEFAULT_AVATAR: personalTeamIcon,
  SHARE_LINK_PERMISSIONS: Object.freeze({
    edit: 'public_edit',
    view: 'public_view',
    private: 'private',
  } satisfies Record<string, BoardShareTypes>),
  WORKSPACE_TEAM_DEFAULT_AVATAR: workspaceTeamIcon,
});
