/*
 * Gathers the routes of the whole service into one ordered list. The operations of the API are
 * collected first and moved under their base path; pages, uploads and pictures join them with the
 * paths they were declared with. The order matters where two patterns fit the same address.
 */
import type { Route } from '../http/router';
import { accountPageRoutes } from './accounts/account-pages';
import { consentRoutes, driveRoutes } from './accounts/drives';
import { providerRoutes } from './accounts/providers';
import { registrationRoutes } from './accounts/registration';
import { sessionRoutes } from './accounts/session';
import { teamRoutes } from './accounts/teams';
import { userRoutes } from './accounts/users';
import { boardChangeRoutes } from './boards/changes';
import { createOptionRoutes } from './boards/create-options';
import { boardCreationRoutes } from './boards/creation';
import { boardFileRoutes } from './boards/files';
import { folderRoutes } from './boards/folders';
import { boardListRoutes } from './boards/lists';
import { boardSharingRoutes } from './boards/sharing';
import { annotationRoutes } from './content/annotations';
import { fileRoutes, uploadRoutes } from './content/files';
import { frameRoutes } from './content/frames';
import { pageRoutes } from './content/pages';
import { helpPageRoutes } from './site/help-pages';
import { legalPageRoutes } from './site/legal-pages';
import { webPageRoutes } from './site/pages';
import { pictureRoutes } from './site/pictures';
import { portalPageRoutes } from './site/portal-pages';
import { versionRoutes } from './site/versions';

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

/**
 * Segments begin with an empty one, for the slash at the start of a path. The base goes right
 * after it: ['', 'boards', 'export_board'] becomes ['', 'v1', 'boards', 'export_board']. The route
 * itself is copied and not changed.
 */
const withBase = (route: Route): Route => ({
  ...route,
  segments: ['', BASE, ...route.segments.slice(1)],
});

/**
 * Only the operations get the base here. A route in the other lists that belongs under it has to
 * spell it out, as GET /v1/users/avatar does among the pictures. GET /portal/teams also fits the
 * pattern /:channel/:boardId of the web pages.
 */
export const routes: readonly Route[] = [
  ...operations.map(withBase),
  ...accountPageRoutes,
  ...consentRoutes,
  ...uploadRoutes,
  ...pictureRoutes,
  ...helpPageRoutes,
  ...legalPageRoutes,
  ...portalPageRoutes,
  // Last, as links to boards may begin with anything.
  ...webPageRoutes,
];
