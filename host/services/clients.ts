import type { AnalyticsClient } from '#native/services/analytics';
import type { CrashReporter } from '#native/services/crash-reporter';
import type { FeatureFlagClient, Treatments } from '#native/services/feature-flags';
import type { ScriptUpdates } from '#native/services/script-updates';
import { sendEvent } from '../events';
import { note } from '../log';

/** Nothing leaves the page for these services: what they are told goes to the console. */

export const analyticsClient: AnalyticsClient = {
  async setup(_writeKey, { dataPlaneUrl }) {
    note('analytics')('set up for', dataPlaneUrl);
  },
  identify: note('analytics identify'),
  track: note('analytics track'),
};

export const crashReporter: CrashReporter = {
  start: note('crash reporter started'),
  notify: note('crash report'),
  leaveBreadcrumb: note('breadcrumb'),
  setUser: (userId) => note('crash reporter')('user', userId),
};

/** A flag that isn't here keeps the default of the application. */
const treatments: Treatments = {
  canvas_font_size_edit: 'on',
  canvas_new_shape: 'on',
  ui_team_workspace: 'on',
};

/** Everybody gets all of them, as the application also reads flags that it doesn't ask for. */
export const featureFlagClient: FeatureFlagClient = {
  async initialize() {},
  getTreatments: async () => treatments,
};

const statuses = { UP_TO_DATE: 0 };

/** The page always loads the present script. */
export const scriptUpdates: ScriptUpdates = {
  getConstants: () => ({ statuses }),
  async sync() {
    sendEvent('scriptUpdateStatus', { status: statuses.UP_TO_DATE });
  },
};
