import { dispatchRoutes, getRouteTemplate, router, SceneRouter } from '../router';
import { routes } from './routes';

router.start(getRouteTemplate(dispatchRoutes(routes)));

/** All pages of the phone, of which the history says what shows. */
export const PhoneRouter = SceneRouter;
