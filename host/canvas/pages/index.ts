export { newNumber, newObjectId } from './identifiers';
export type { OpenPage, PageListener } from './open-page';
export { type BoardPlace, Pages } from './pages';
export { socketModule } from './socket-module';
