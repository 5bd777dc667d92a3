import { isPlimSource, Sources } from '../model/boards/sources';
import { actions, type ViewAction } from './actions';
import type { AppState } from './state';

/** Lets the home show the service, where that board is found, from wherever the user was. */
export const wayToService = (state: AppState, boardId: string): ViewAction[] =>
  isPlimSource(state.source.source)
    ? []
    : [actions.ui.setLandingInfo({ boardId }), actions.source.setSource(Sources.PLIM)];
