import { put } from 'typed-redux-saga';
import { isPlimSource, Sources } from '../../model/boards/sources';
import { actions } from '../../store/actions';
import { readState } from './state';

/** Lets the home show the service, where that board is found, from wherever the user was. */
export function* leadToService(boardId: string) {
  const { source } = yield* readState();
  if (isPlimSource(source.source)) return;
  yield* put(actions.ui.setLandingInfo({ boardId }));
  yield* put(actions.source.setSource(Sources.PLIM));
}
