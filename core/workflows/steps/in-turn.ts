import { call } from 'typed-redux-saga';
import { fromHere } from '../../api/current-api';
import { inTurn } from '../../base/async';

/** Asks the service once nothing else is under way that changes the same thing. */
export const callInTurn = <Reply>(thing: string, ask: () => Promise<Reply>) =>
  call(() => inTurn(thing, fromHere(ask)));
