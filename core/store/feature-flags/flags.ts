/** The kinds of application that flags are for; they have names of their own here. */
export type FlagApp = 'tv' | 'web' | 'ipad';

export interface Flag {
  isDefaultOn: boolean;
  /** Follows the service while the application runs. */
  evalOnUpdate: boolean;
  apps: readonly FlagApp[];
}

/** The features that the service can switch. */
export const flags: Readonly<Record<string, Flag>> = {
  canvas_font_size_edit: {
    isDefaultOn: false,
    evalOnUpdate: true,
    apps: ['tv', 'web', 'ipad'],
  },
  pen_smart_draw: { isDefaultOn: true, evalOnUpdate: true, apps: ['tv', 'ipad', 'web'] },
  sign_in_with_ethereum: { isDefaultOn: false, evalOnUpdate: true, apps: ['web'] },
  ui_team_workspace: { isDefaultOn: false, evalOnUpdate: true, apps: ['tv', 'web', 'ipad'] },
  is_new_toolbar_on: { isDefaultOn: false, evalOnUpdate: true, apps: ['web'] },
  canvas_type_on: { isDefaultOn: false, evalOnUpdate: true, apps: ['web'] },
};
