import type { Route } from '../http/router';
import { accountPageRoutes } from './account-pages';
import { annotationRoutes } from './annotations';
import { boardChangeRoutes } from './board-changes';
import { boardCreationRoutes } from './board-creation';
import { boardFileRoutes } from './board-files';
import { boardListRoutes } from './board-lists';
import { boardSharingRoutes } from './board-sharing';
import { createOptionRoutes } from './create-options';
import { consentRoutes, driveRoutes } from './drives';
import { fileRoutes, uploadRoutes } from './files';
import { folderRoutes } from './folders';
import { frameRoutes } from './frames';
import { pageRoutes } from './pages';
import { pictureRoutes } from './pictures';
import { providerRoutes } from './providers';
import { registrationRoutes } from './registration';
import { sessionRoutes } from './session';
import { teamRoutes } from './teams';
import { userRoutes } from './users';
import { versionRoutes } from './versions';
import { webPageRoutes } from './web-pages';

/** Operations of the API; the client appends their paths to its base path. */
const operations: readonly Route[] = [
  ...sessionRoutes,
  ...registrationRoutes,
  ...providerRoutes,
  ...driveRoutes,
  ...userRoutes,
  ...teamRoutes,
  ...boardListRoutes,
  ...createOptionRoutes,
  ...boardCreationRoutes,
  ...boardChangeRoutes,
  ...boardSharingRoutes,
  ...boardFileRoutes,
  ...folderRoutes,
  ...pageRoutes,
  ...fileRoutes,
  ...frameRoutes,
  ...annotationRoutes,
  ...versionRoutes,
];

const BASE = 'v1';

const withBase = (route: Route): Route => ({
  ...route,
  segments: ['', BASE, ...route.segments.slice(1)],
});

export const routes: readonly Route[] = [
  ...operations.map(withBase),
  ...accountPageRoutes,
  ...consentRoutes,
  ...uploadRoutes,
  ...pictureRoutes,
  // Last, as links to boards may begin with anything.
  ...webPageRoutes,
];
