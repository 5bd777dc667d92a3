/** What the home's board grid is doing with the boards that the user selects. */
export const boardGridModes = {
  NORMAL: 'normal',
  SELECTING: 'selecting',
  MOVING: 'moving',
  MOVING_OUT: 'movingOut',
  DUPLICATING: 'duplicating',
  DUPLICATING_TEMPLATES: 'duplicatingTemplates',
  DELETING: 'deleting',
  REMOVING: 'removing',
  DELETING_TEMPLATES: 'deletingTemplates',
  RESTORING: 'restoring',
} as const;
/**
 * The union of the values, such as 'movingOut', not of the keys.
 */
export type BoardGridMode = (typeof boardGridModes)[keyof typeof boardGridModes];

/**
 * The two alphabetical values have no `SORT_` prefix, so a value cannot be built from its key by a
 * rule.
 */
export const BoardsSortings = {
  None: 'SORT_NONE',
  MostActive: 'SORT_MOST_ACTIVE',
  CreatedAt: 'SORT_CREATED_AT',
  ModifiedAt: 'SORT_MODIFIED_AT',
  OpenAt: 'SORT_OPEN_AT',
  A2Z: 'A2Z',
  Z2A: 'Z2A',
} as const;
/**
 * Constant and type share one name: `BoardsSortings.None` is a value, while `BoardsSortings` in a
 * type position is the union of the values.
 */
export type BoardsSortings = (typeof BoardsSortings)[keyof typeof BoardsSortings];

export const BoardGroups = {
  All: 'All',
  MyTemplates: 'MyTemplates',
  SharedTemplates: 'SharedTemplates',
  PublicTemplates: 'PublicTemplates',
  TeamTemplates: 'TeamTemplates',
  MyTrashes: 'MyTrashes',
  TeamTrashes: 'TeamTrashes',
} as const;
export type BoardGroups = (typeof BoardGroups)[keyof typeof BoardGroups];

/**
 * Three of these strings also occur in `BoardGroups`, so the compiler accepts them for either
 * type. 'AllTemplates' exists only here, and 'TeamTemplates' only there.
 */
export const TemplateBoardGroups = {
  AllTemplates: 'AllTemplates',
  MyTemplates: 'MyTemplates',
  SharedTemplates: 'SharedTemplates',
  PublicTemplates: 'PublicTemplates',
} as const;
export type TemplateBoardGroups = (typeof TemplateBoardGroups)[keyof typeof TemplateBoardGroups];

export const SidebarModes = { ME: 'me', CHANNEL: 'channel', RTC: 'rtc', USER: 'user' } as const;
export type SidebarModes = (typeof SidebarModes)[keyof typeof SidebarModes];

export const ProfileModes = { ACCOUNT: 'account', WORKSPACE: 'workspace' } as const;
export type ProfileModes = (typeof ProfileModes)[keyof typeof ProfileModes];

/**
 * `NONE` is a string with text in it and therefore truthy: compare with it instead of testing the
 * value itself.
 */
export const TipModes = {
  NONE: 'none',
  TEAM_CREATED: 'team-created',
  TEAM_JOINED: 'team-joined',
  TEAM_INVITED: 'team-invited',
} as const;
export type TipModes = (typeof TipModes)[keyof typeof TipModes];
