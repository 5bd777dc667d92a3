import { call } from 'typed-redux-saga';
import { fromHere } from '../../api/current-api';
import { inTurn, Retry } from '../../base/async';
import { isRefusal } from '../../base/errors';

/** Asks the service once nothing else is under way that changes the same thing. */
export const callInTurn = <Reply>(thing: string, ask: () => Promise<Reply>) =>
  call(() => inTurn(thing, fromHere(ask)));

/**
 * The same for its name. Where no answer came, perhaps only that got lost: giving the name once more does no harm,
 * and tells.
 */
export const callToName = <Reply>(thing: string, ask: () => Promise<Reply>) =>
  call(() => {
    const give = fromHere(ask);
    const endIfRefused = (error: unknown) => {
      if (isRefusal(error)) throw error;
    };
    return inTurn(`name of ${thing}`, () => new Retry(2).wait(give, endIfRefused));
  });
