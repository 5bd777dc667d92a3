import { cancel, fork, put, type SagaGenerator, take } from 'typed-redux-saga';
import type { ActionOf, AppAction } from '../../store/actions';
import { asyncStateManager } from '../../store/optimistic-updates';
import type { AppState } from '../../store/state';
import { readState } from './state';
import { tidily } from './tidily';

/** What a request has brought, and what was changed here while it was under way. */
interface Answered<Reply, Change> {
  reply: Reply;
  /** The moment at which it was asked for, by the clock of `asyncStateManager`. */
  askedAt: number;
  /** Newer than the reply, which may not know of it. */
  news: Change[];
  /** Makes a change that follows from the reply, and is no newer than the request. */
  putReply(change: AppAction): SagaGenerator<void>;
}

/** When the request behind a change was made. What the live session tells is new when it is first heard. */
const moments = new WeakMap<AppAction, number>();

/**
 * Waits for a reply and notes which changes of these types come first. Those of requests that were
 * sent earlier don't count: replies may overtake each other.
 */
export const withNews = <Reply, Type extends AppAction['type']>(
  request: SagaGenerator<Reply>,
  types: readonly Type[],
  isNews: (change: ActionOf<Type>, state: AppState) => boolean,
): SagaGenerator<Answered<Reply, ActionOf<Type>>> =>
  tidily(function* () {
    const askedAt = asyncStateManager.noteQuestion();
    const news: ActionOf<Type>[] = [];
    const listener = yield* fork(function* () {
      while (true) {
        const change = yield* take<ActionOf<Type>>([...types]);
        const changedAt = moments.get(change) ?? asyncStateManager.noteQuestion();
        moments.set(change, changedAt);
        if (changedAt > askedAt && isNews(change, yield* readState())) news.push(change);
      }
    });
    try {
      const putReply = (change: AppAction) => putReplyTo(askedAt, change);
      return { reply: yield* request, askedAt, news, putReply };
    } finally {
      yield* cancel(listener);
    }
  });

/** Asks again as long as news comes first, so that the reply knows of all that is handed back. */
export function* knowingNews<Reply, Type extends AppAction['type']>(
  ask: () => SagaGenerator<Reply>,
  types: readonly Type[],
  isNews: (change: ActionOf<Type>, state: AppState) => boolean,
): SagaGenerator<Answered<Reply, ActionOf<Type>>> {
  const known: ActionOf<Type>[] = [];
  while (true) {
    const answer = yield* withNews(ask(), types, isNews);
    if (answer.news.length === 0) return { ...answer, news: known };
    known.push(...answer.news);
  }
}

/** Makes a change that says nothing of what the service has, and so is no news to any reply. */
export const putOwnChange = (change: AppAction) => putReplyTo(0, change);

function* putReplyTo(askedAt: number, change: AppAction) {
  moments.set(change, askedAt);
  yield* put(change);
}

/**
 * Makes a change once it is accepted, unless there is newer news: of the same thing, or of all at
 * once, as a list of this type brings it.
 */
export function* changeWhenAccepted(
  request: SagaGenerator<unknown>,
  change: AppAction,
  listType: AppAction['type'],
): SagaGenerator<void> {
  const identifiers = Object.entries(change).filter(([name]) => name.endsWith('Id'));
  const isSameThing = (other: AppAction) =>
    identifiers.every(([name, identifier]) => Reflect.get(other, name) === identifier);
  const { news, putReply } = yield* withNews(
    request,
    [change.type, listType],
    (other) => other.type === listType || isSameThing(other),
  );
  if (news.length === 0) yield* putReply(change);
}
