import { type BusEvents, EventBus, EventNames } from '../../base/events/event-bus';
import type { EventEmitter } from '../../base/events/event-emitter';
import type { BoardSource } from '../../model/boards/sources';
import type { OperationName, Operations } from '../operations';

/**
 * What the data center is asked on the event bus, and in place of which operation. It takes and
 * answers what the service's operation does.
 */
const operations = {
  [EventNames.AUTHENTICATE]: 'authenticate',
  [EventNames.AUTH_IPAD_USER]: 'authUser',
  [EventNames.LIST_FOLDERS]: 'listFolders',
  [EventNames.LIST_BOARDS]: 'listBoards',
  [EventNames.LIST_FOLDER_BOARDS]: 'listFolderBoards',
  [EventNames.LIST_PUBLIC_TEMPLATES]: 'listPublicTemplates',
  [EventNames.CREATE_BOARD]: 'createBoard',
  [EventNames.LIST_PAGES]: 'listPages',
} as const satisfies Partial<Record<EventNames, OperationName>>;

export type DataCenterEvent = keyof typeof operations;

const events = Object.keys(operations) as DataCenterEvent[];

export const eventOf = (operation: OperationName): DataCenterEvent | undefined =>
  events.find((event) => operations[event] === operation);

type Operation<Event extends DataCenterEvent> = Operations[(typeof operations)[Event]];
type Argument<Event extends DataCenterEvent> = Parameters<Operation<Event>>[0];
export type DataCenterArgument = Argument<DataCenterEvent>;
type Answer<Event extends DataCenterEvent> = Awaited<ReturnType<Operation<Event>>>;

/** Whoever answers calls exactly one of the last two. */
type Request<Event extends DataCenterEvent> = [
  source: BoardSource,
  argument: Argument<Event>,
  resolve: (answer: Answer<Event>) => void,
  reject: (error: unknown) => void,
];
type Requests = { [Event in DataCenterEvent]: Request<Event> };

declare module '../../base/events/event-bus' {
  interface BusEvents extends Requests {}
}

export function askDataCenter<Event extends DataCenterEvent>(
  event: Event,
  source: BoardSource,
  argument: Argument<Event>,
): Promise<Answer<Event>> {
  return new Promise((resolve, reject) => {
    const request: Request<Event> = [source, argument, resolve, reject];
    // They are the same, which the compiler can't see before it knows the event.
    EventBus.default.emit(event, ...(request as BusEvents[Event]));
  });
}

export type DataCenterAnswers = {
  [Event in DataCenterEvent]: (
    source: BoardSource,
    argument: Argument<Event>,
  ) => Promise<Answer<Event>>;
};

/** From now on the data center answers so. */
export function answerDataCenterRequests(answers: DataCenterAnswers): void {
  const bus: EventEmitter<Requests> = EventBus.default;
  const listen = <Event extends DataCenterEvent>(event: Event) =>
    bus.addListener(event, (source, argument, resolve, reject) => {
      answers[event](source, argument).then(resolve, reject);
    });
  for (const event of events) listen(event);
}
