/*
 * Tests useInsertTemplate with a store and a mocked service: where the new page goes, whether it
 * becomes the active one, when the request is sent, and what the person is told when it fails.
 * What happens during a request is played inside the mock, before it answers.
 */
import { expect, test, vi } from 'vitest';
import { actions, getApi, IdleBoard, Log, type PageInfo } from '#core';
import { installModules } from '../../../../host/testing';
import { atWork } from '../../testing/at-work';
import { useInsertTemplate } from './insert-template';

const page = (pageId: string) => ({ pageId }) as PageInfo;
const board = (boardId: string) => actions.channel.setActiveBoard({ ...IdleBoard, boardId });

// Each row gives the board that is open when the answer comes, what else happens meanwhile, and
// the pages and the active page expected in the end.
test.each([
  ['the board that is still open', 'one', [], ['new', 'first'], 'new'],
  [
    'that on which one draws on',
    'one',
    [actions.quill.setCanvasPointerDown(true)],
    ['new', 'first'],
    'first',
  ],
  ['no other board', 'two', [], ['first'], 'first'],
])('the page of a template joins %s', async (_name, openId, work, pageIds, activePageId) => {
  const { store, use } = await atWork(
    board('one'),
    actions.quill.setPages([page('first')]),
    actions.quill.setActivePageId('first'),
  );
  const insert = vi.spyOn(getApi(), 'insertTemplateToBoard').mockImplementation(async () => {
    // Runs while the request is pending. With 'two', the answer belongs to a board that is no
    // longer open, so the new page must not join the list.
    store.dispatch(board(openId));
    store.dispatch(actions.quill.setPages([page('first')]));
    store.dispatch(actions.quill.setActivePageId('first'));
    work.forEach(store.dispatch);
    return page('new');
  });
  await use(useInsertTemplate)('template');
  expect(insert).toHaveBeenCalledWith({ boardId: 'one', pageId: 'first', templateId: 'template' });
  const { quill } = store.getState();
  expect(quill.pages.map(({ pageId }) => pageId)).toEqual(pageIds);
  expect(quill.activePageId).toBe(activePageId);
});

test('a template comes with the photo that was just put on it', async () => {
  const insert = vi.spyOn(getApi(), 'insertTemplateToBoard').mockResolvedValue(page('new'));
  // Tests above may have spied on the same method, so earlier calls are cleared for the count at
  // the end.
  insert.mockClear();
  // A call is recorded before its answer is worked out, so the first two answers are true and the
  // third is false.
  const isUnsent = vi.fn(async () => isUnsent.mock.calls.length < 3);
  installModules({ OfflineModule: { hasUnsentSteps: isUnsent } });
  const { use } = await atWork(board('one'));
  // Not awaited yet, so that the time in which steps are still unsent can be looked at.
  const inserting = use(useInsertTemplate)('template');
  await vi.waitFor(() => expect(isUnsent).toHaveBeenCalledWith('template'));
  expect(insert).not.toHaveBeenCalled();
  await inserting;
  expect(insert).toHaveBeenCalledOnce();
});

test.each([
  ['is there all the same is shown', ['new', 'first'], 'new', []],
  ['never was there is told of', ['other', 'first'], 'first', ['Couldn’t add a page']],
])('a page whose answer got lost and that %s', async (_, listed, activePageId, texts) => {
  vi.spyOn(Log, 'errorNR').mockReturnValue();
  const { store, use, takeTexts } = await atWork(
    board('one'),
    actions.quill.setPages([page('other'), page('first')]),
    actions.quill.setActivePageId('first'),
  );
  // The request fails, but the list of pages decides. In the first row it holds 'new', which the
  // store does not know, so the page was made after all; in the second it holds nothing unknown.
  // Both lists have two pages, so a mere count would not tell them apart.
  vi.spyOn(getApi(), 'insertTemplateToBoard').mockRejectedValue(new TypeError('No network'));
  vi.spyOn(getApi(), 'listPages').mockResolvedValue({ pages: listed.map(page) });
  await use(useInsertTemplate)('template');
  expect(await takeTexts()).toEqual(texts);
  expect(store.getState().quill.activePageId).toBe(activePageId);
});

// The same failure gets another text once pageCount has reached 100; at 99 it is still the general
// one.
test.each([
  ['now', 99, 'Couldn’t add a page'],
  ['on a full board', 100, 'A canvas can’t have more than 100 pages'],
])('a template that cannot be inserted %s is told of', async (_when, pageCount, text) => {
  vi.spyOn(Log, 'errorNR').mockReturnValue();
  vi.spyOn(getApi(), 'insertTemplateToBoard').mockRejectedValue(new Error('No network'));
  const { use, takeTexts } = await atWork(
    board('one'),
    actions.channel.updateBoardFields('one', { pageCount }),
  );
  await use(useInsertTemplate)('template');
  expect(await takeTexts()).toEqual([text]);
});
