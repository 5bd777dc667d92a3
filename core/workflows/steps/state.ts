import { select } from 'typed-redux-saga';
import type { AppState } from '../../store/state';

/** The state as it is now; after the next step that waits, it may be another. */
export const readState = () => select((state: AppState) => state);
