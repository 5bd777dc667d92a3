import { expect, test, vi } from 'vitest';
import { getApi } from '../../api/current-api';
import { annotationType } from '../../model/annotations/kinds';
import { Avatar } from '../../model/guests/avatar';
import { type AppAction, actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { outcomeOf, startStore } from '../testing';

const { annotation, channel } = actions;
const { CommentThread } = annotationType;
const at = (worldX: number) => ({ worldX, worldY: 2, magnetId: '0', offsetX: 0, offsetY: 0 });
const mark = (place: ReturnType<typeof at> | null) =>
  annotation.setActivePosition(CommentThread, place);

test.each<[string, AppAction[], boolean]>([
  ['waits', [], true],
  ['has marked the same place anew', [mark(at(1))], true],
  ['has chosen another place', [mark(at(9))], false],
  ['has given up the place', [mark(null)], false],
  ['reads another thread', [annotation.setActiveId(CommentThread, 'other')], false],
])('a new thread opens for a user who %s: %s', async (_, meanwhile, opens) => {
  const store = startStore(channel.setActiveBoard(makeBoard('b')), mark(at(1)));
  const thread = { thread_id: 't', page_id: 'p', x: 1, y: 2, message: '', order: 1 };
  vi.spyOn(getApi(), 'addAnnotationThread').mockImplementation(async () => {
    for (const action of meanwhile) store.dispatch(action);
    return { thread: { ...thread, created_at: 1, update_at: 1, edit_at: 1, resolved: false } };
  });
  const body = { message: '', x: 1, y: 2 };
  await outcomeOf(store, (callback) =>
    annotation.sagaAddAnnotation(
      { type: CommentThread, boardId: 'b', pageId: 'p', body },
      new Avatar(),
      null,
      callback,
    ),
  );
  expect(store.getState().annotation.thread.lastAdded?.activeOnAdded).toBe(opens);
});
