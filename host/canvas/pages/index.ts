export { framing } from './exchange/pictures';
export { newNumber, newObjectId } from './identifiers';
export { showNotice } from './notices';
export type { OpenPage, PageListener } from './open-page';
export { type BoardPlace, Pages } from './pages';
export { socketModule } from './socket-module';
