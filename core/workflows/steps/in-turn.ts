import { call } from 'typed-redux-saga';
import { fromHere } from '../../api/current-api';
import { giveInTurn, inTurn } from '../../base/async';

/** Asks the service once nothing else is under way that changes the same thing. */
export const callInTurn = <Reply>(thing: string, ask: () => Promise<Reply>) =>
  call(() => inTurn(thing, fromHere(ask)));

/** The same for what can be given twice without harm. */
export const callToGive = <Reply>(thing: string, give: () => Promise<Reply>) =>
  call(() => giveInTurn(thing, fromHere(give)));

export const callToName = <Reply>(thing: string, give: () => Promise<Reply>) =>
  callToGive(`name of ${thing}`, give);
