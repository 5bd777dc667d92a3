import { put, type SagaGenerator } from 'typed-redux-saga';
import { asyncStateManager, type Change } from '../../store/optimistic-updates';

/** Shows at once what the user has chosen, and lets older choices wait of which the service still tells. */
export function* choose<Payload extends unknown[]>(choice: Change<Payload>): SagaGenerator<void> {
  asyncStateManager.noteOwn(choice);
  yield* put(choice.action(...choice.params));
}
