import { Log } from '../../../base/logging/log';
import { withoutMissingFields } from '../../records/without-missing-fields';
import { rudderStack } from '../rudder-stack';

/** Sends an event with those properties that have a value. */
export function report(event: string, properties: object): void {
  rudderStack.track({ event, properties: withoutMissingFields({ ...properties }) });
}

/** A report that developers see in the console too. */
export function reportAndLog(reporter: string, event: string, properties: object): void {
  Log.debug(reporter, properties);
  report(event, properties);
}

type Reporter<Name extends string, Told extends object> = Record<Name, (told: Told) => void>;

/** One operation for each action; all send the same event, with the action and what they are told. */
export function actionReporter<Name extends string, Told extends object>(
  event: string,
  actions: Record<Name, string>,
  propertiesOf: (told: Told) => object,
  send: typeof report = report,
): Reporter<Name, Told> {
  const operations = Object.entries(actions).map(([name, action]) => [
    name,
    (told: Told) => send(event, { action, ...propertiesOf(told) }),
  ]);
  return Object.fromEntries(operations) as Reporter<Name, Told>;
}
