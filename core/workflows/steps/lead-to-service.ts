/*
 * Dispatches in order the steps that `wayToService` derives from one reading of the state.
 */
import { put } from 'typed-redux-saga';
import { wayToService } from '../../store/way-to-service';
import { readState } from './state';

export function* leadToService(boardId: string) {
  for (const step of wayToService(yield* readState(), boardId)) yield* put(step);
}
