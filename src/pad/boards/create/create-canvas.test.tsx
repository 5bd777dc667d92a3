/*
 * Follows the making of a canvas from the chosen option to the started actions, the store and the
 * texts people see, and then checks the dialog in which the option is chosen. The service is
 * replaced by spies on getApi(), and holdAnswers keeps a reply back until the test gives it, which
 * lets a test act in between. The create helper covers the steps that blank canvases and imports
 * share. Later tests draw NewCanvas or CustomTab and work them by role and label.
 */
import { cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { holdAnswers } from '#common/testing/held-answers';
import {
  actions,
  CreateCanvas,
  createCanvasUtils,
  getApi,
  IdleBoard,
  type LFile,
  NetStatuses,
} from '#core';
import { DimensionContext } from '../../kit';
import { atWork } from '../../testing/at-work';
import { useCreateCanvasWithOption } from './create-canvas';
import { NewCanvas } from './new-canvas-modal';
import { CustomTab } from './tabs/custom-tab';

const remember = vi.spyOn(getApi(), 'updateCreateCanvasOption').mockResolvedValue();
vi.spyOn(console, 'error').mockImplementation(() => {});
// mockClear forgets the calls but keeps the prepared answer. Without it, the test that expects no
// call would see those of the tests before it.
afterEach(() => {
  cleanup();
  remember.mockClear();
});

/**
 * The id serves as name and as content too, so files with different ids differ in all three.
 */
const file = (id: string, contentType: string): LFile => {
  return { id, name: id, contentType, blob: new Blob([id], { type: contentType }) };
};
/**
 * The first of the import options; the tests use it only to wrap files with makeImported.
 */
const [fromGoogle] = createCanvasUtils.staticOptions.importFile;

/**
 * Chooses an option as the open dialog would and returns the tablet for further checks. The
 * outcome is set before the choice, so that the work started by it finds the board "new". That the
 * dialog has closed is checked at once, without waiting for the canvas.
 */
async function create(option: CreateCanvas.CreateOption) {
  const online = actions.ui.setNetStatus(NetStatuses.Valid);
  const tablet = await atWork(online, actions.ui.setNewCanvasModal(true));
  tablet.work.outcome = { errMsg: 'success', data: { boardId: 'new' } };
  tablet.use(useCreateCanvasWithOption)(option);
  expect(tablet.store.getState().ui.newCanvasModalVisible).toBe(false);
  // What is open lets go first.
  for (const action of tablet.started) {
    // The check of the open board does not run here, so its callback is called by hand to let the
    // making of the canvas go on.
    if (action.type === 'SAGA_CHANGE_ACTIVE_BOARD_WITH_CHECK') action.cb();
  }
  return tablet;
}

// An endless canvas is described by its direction alone, a fixed one also by its size. Both
// choices must be sent to the service as the option to remember.
test.each([
  [new CreateCanvas.InfiniteOption('vertical'), { restrictedType: 'vertical' }],
  [new CreateCanvas.FixedOption('a4'), { restrictedType: 'fixed', fixedType: 'a4' }],
])('a blank canvas has the shape that was chosen', async (option, options) => {
  const { started, store } = await create(option);
  await waitFor(() => expect(store.getState().ui.homeVisible).toBe(false));
  const made = started.find(({ type }) => type === 'SAGA_NEW_BOARD');
  expect(made).toMatchObject({ options });
  expect(remember).toHaveBeenCalledWith(option.toRequestData());
});

test('a template of which no canvas can be made is told of', async () => {
  const { use, work, takeTexts } = await atWork();
  work.outcome = { errMsg: 'failed' };
  // The failure is set as the outcome beforehand, and nothing but the text shown to people is
  // checked.
  use(useCreateCanvasWithOption)(new CreateCanvas.TemplateOption({ ...IdleBoard, boardId: 't' }));
  expect(await takeTexts()).toEqual([
    'Couldn’t create a canvas from the template. Please try again.',
  ]);
});

test('pictures wait for the canvas that is made for them', async () => {
  const files = [file('1', 'image/png'), file('2', 'image/jpeg')];
  const { store } = await create(fromGoogle.makeImported(files));
  // The tasks are kept under the id of the new board, which comes from the outcome set in create.
  // Both pictures must be in one task, and an import is not remembered as the chosen option.
  const tasks = () => store.getState().channel.delayedTasks.get('new');
  await waitFor(() => expect(tasks()).toMatchObject([{ images: files }]));
  expect(remember).not.toHaveBeenCalled();
});

// The picture beside the PDF could have made a canvas alone, but started stays empty: one failed
// upload stops the whole import.
test('a PDF that does not reach the service makes no canvas, and people are told', async () => {
  vi.spyOn(getApi(), 'getUploadFileUrl').mockRejectedValueOnce(new Error('no network'));
  const files = [file('1', 'image/png'), file('2', 'application/pdf')];
  const { started, takeTexts } = await create(fromGoogle.makeImported(files));
  // The two texts may come at different times, so each try adds what it finds to the list until
  // both are there in order.
  const told: (string | undefined)[] = [];
  await waitFor(async () => {
    told.push(...(await takeTexts()));
    expect(told).toEqual(['Uploading the file…', 'Couldn’t upload the file. Please try again.']);
  });
  expect(started).toEqual([]);
});

// With the home hidden and no board open, the dialog must still close, and no board may become the
// active one.
test('making a template closes the dialog also where no home lies behind it', async () => {
  const { draw, store } = await atWork(
    actions.ui.setHomeVisible(false),
    actions.ui.setNewCanvasModal(true),
  );
  draw(<CustomTab options={[]} />);
  fireEvent.click(screen.getByRole('button', { name: 'Create a template' }));
  await waitFor(() => expect(store.getState().ui.newCanvasModalVisible).toBe(false));
  expect(store.getState().channel.activeBoard).toEqual(IdleBoard);
});

/**
 * Only the number of pages differs between the tests; it is what the limit is checked against.
 */
const pdf = (pages: number) => ({ fileId: 'f', pdfMeta: { pages, widths: [1], heights: [1] } });

// 101 pages are one more than allowed, while the test below gets its canvas with exactly 100. The
// upload itself succeeds here, so the refusal comes from the page count.
test('a PDF of more pages than a canvas can have makes none, and people are told', async () => {
  const url = 'https://up.test';
  vi.spyOn(getApi(), 'getUploadFileUrl').mockResolvedValueOnce({ tempId: 't', url });
  vi.spyOn(getApi(), 'uploadFileWithUrl').mockResolvedValue(undefined as never);
  vi.spyOn(getApi(), 'uploadPdf').mockResolvedValueOnce(pdf(101));
  const { started, toasts } = await create(fromGoogle.makeImported([file('1', 'application/pdf')]));
  await waitFor(() =>
    expect(toasts.map(({ text }) => text)).toContain('A canvas can have up to 100 pages'),
  );
  expect(started).toEqual([]);
});

// The upload is held back while the active board changes from "before" to "other". The action must
// still name "before", so the place has to be taken at the tap and not when the upload ends.
test('a PDF makes a canvas for where it was picked, wherever the user is by then', async () => {
  const upload = holdAnswers(getApi(), 'getUploadFileUrl');
  vi.spyOn(getApi(), 'uploadFileWithUrl').mockResolvedValue(undefined as never);
  vi.spyOn(getApi(), 'uploadPdf').mockResolvedValue(pdf(100));
  const { store, started, use } = await atWork(
    actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'before' }),
  );
  const option = fromGoogle.makeImported([file('1', 'application/pdf')]);
  // The second tap comes while the first upload is still under way. The list expected below has
  // one entry, and toMatchObject compares the length of arrays, so a second canvas would fail the
  // test.
  for (const _ of ['tap', 'another']) use(useCreateCanvasWithOption)(option);
  store.dispatch(actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'other' }));
  await upload.answer({ tempId: 't', url: 'https://up.test' });
  await waitFor(() =>
    expect(started).toMatchObject([{ fileId: 'f', place: { boardId: 'before', source: 'plim' } }]),
  );
});

// The note about missing templates may appear only after an empty list has really arrived. It must
// be absent while the first request is open and also after that request has failed, when the
// progress bar stays.
test('until templates are listed, nothing says that there are none', async () => {
  vi.spyOn(getApi(), 'listBoards').mockResolvedValue({ boards: [] });
  const list = holdAnswers(getApi(), 'listPublicTemplates');
  const { draw } = await atWork();
  draw(<NewCanvas />);
  fireEvent.click(screen.getByRole('tab', { name: 'My templates' }));
  const isEmpty = () => screen.queryByText('No templates of your own yet') !== null;
  expect(isEmpty()).toBe(false);
  await list.answer(new TypeError('lost'));
  expect(isEmpty()).toBe(false);
  screen.getByRole('progressbar');
  // The second request comes by itself after the failure. It may take longer than the one second
  // waitFor allows by default, hence the wider limit.
  await waitFor(() => expect(list.asked).toHaveLength(2), { timeout: 5000 });
  await list.answer({ boards: [] });
  await waitFor(() => expect(isEmpty()).toBe(true));
});

// "a4 " must find the same as "a4", and a search of nothing but a blank must count as no search,
// which brings the tabs back. The getBy queries throw when nothing matches, so they are the
// checks.
test('a blank behind the search text hides nothing', async () => {
  const { draw } = await atWork();
  draw(<NewCanvas />);
  const search = (value: string) =>
    fireEvent.change(screen.getByRole('textbox'), { target: { value } });
  search('a4 ');
  screen.getByText('A4');
  search(' ');
  screen.getByRole('tab', { name: 'My templates' });
});

// The stored preference is still on its way when the box is ticked. Its late answer says false,
// and the tick must outlive it.
test('what was chosen before does not undo what is chosen while it is still on its way', async () => {
  const preference = holdAnswers(getApi(), 'getUserPreference');
  vi.spyOn(getApi(), 'setUserPreference').mockResolvedValue({ status: 200 });
  const { draw } = await atWork(actions.ui.setHomeVisible(true));
  draw(<NewCanvas />);
  const skip = screen.getByRole('checkbox', { name: /^Skip this dialog/ });
  fireEvent.click(skip);
  const isTicked = () => skip.getAttribute('aria-checked');
  await waitFor(() => expect(isTicked()).toBe('true'));
  await preference.answer({ skipCreateCanvasModal: false });
  expect(isTicked()).toBe('true');
});

test('the wish to skip the dialog shows at once, and no more when the service refuses it', async () => {
  const change = holdAnswers(getApi(), 'setUserPreference');
  const { draw } = await atWork(actions.ui.setHomeVisible(true));
  draw(<NewCanvas />);
  const skip = screen.getByRole('checkbox', { name: /^Skip this dialog/ });
  fireEvent.click(skip);
  // Checked without waiting, as the tick must not depend on the answer. After the refusal the box
  // goes back to what it was.
  expect(skip.getAttribute('aria-checked')).toBe('true');
  await change.answer(new Error('refused'));
  await waitFor(() => expect(skip.getAttribute('aria-checked')).toBe('false'));
});

test.each([600, 1366])(
  'the dialog can be skipped from then on, also %i points wide',
  async (width) => {
    // The width comes from the context and not from a real window, so a narrow and a wide layout
    // can both be drawn; in each the checkbox must be found.
    const { draw } = await atWork(actions.ui.setHomeVisible(true));
    const size = {
      windowWidth: width,
      windowHeight: 800,
      setMockNodeLayout() {},
      mockNodeRef: null,
    };
    draw(
      <DimensionContext value={size}>
        <NewCanvas />
      </DimensionContext>,
    );
    screen.getByRole('checkbox', { name: /^Skip this dialog/ });
  },
);
