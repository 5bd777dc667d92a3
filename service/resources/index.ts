import type { Route } from '../http/router';
import { registrationRoutes } from './registration';
import { sessionRoutes } from './session';
import { signInPageRoutes } from './sign-in-pages';

/** Everything under the base path that the client appends its paths to. */
const underBase: readonly Route[] = [...sessionRoutes, ...registrationRoutes];

const BASE = 'v1';

const withBase = (route: Route): Route => ({
  ...route,
  segments: ['', BASE, ...route.segments.slice(1)],
});

export const routes: readonly Route[] = [...underBase.map(withBase), ...signInPageRoutes];
