import { anyone } from '../../http/router';

/** Not above any version of the app: an older app would ask its user to update. */
const VERSION = '0.1.0';

export const versionRoutes = [
  anyone('GET /r/app/canvas/config', () => ({ min_version: VERSION, cur_version: VERSION })),
];
