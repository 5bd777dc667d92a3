/*
 * Runs the feedback form from the opening to the deletion of its files, with the native modules
 * and the service replaced. The replacements write what they are asked to do into one list,
 * `steps`, so that a test can check the order across modules as well as the calls. Some tests
 * render the form directly through `openForm`, while those about capturing the screen go through
 * `askForFeedback`. Where timing matters, a test keeps the `resolve` or `reject` of a promise and
 * calls it at the moment it wants to examine.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { EventBus, endSignIn, getApi, Log } from '#core';
import type { PickedAttachment } from '#native/photo';
import { installModules } from '../../../../host/testing';
import { PadEventNames } from '../../accessors';
import { ToastStack } from '../../kit';
import { renderInKit } from '../../kit/testing';
import { installTablet } from '../../testing/tablet';
import { askForFeedback } from '.';
import { FeedbackModal } from './feedback-modal';

installTablet();

/**
 * Begun anew before each test, together with `uploadStatus`. `pick` has no default, so a test that
 * chooses a file has to set it first.
 */
let steps: unknown[];
let uploadStatus: number;
let pick: () => Promise<PickedAttachment>;

beforeEach(() => {
  steps = [];
  uploadStatus = 200;
  // `pick` and `uploadStatus` are read only when a call comes in, so a test can still change them
  // after this set-up.
  installModules({
    FileSystem: { size: async () => 9 },
    FileTransfer: {
      send: async (_, { method, url, body }) => {
        // Notes the path of a body that has one, which shows that the packed archive is what gets
        // uploaded.
        steps.push([method, url, body && 'path' in body && body.path]);
        return { status: uploadStatus, headers: {}, respType: 'text', text: '' };
      },
    },
    Clipboard: { setString: (text) => steps.push(['copy', text]) },
    PhotoModule: { selectFeedbackUpload: () => pick() },
    PlimModule: {
      combineLogFilesToZip: async (paths) => {
        steps.push(['pack', ...paths]);
        return 'logs.zip';
      },
      // Empty paths are left out here, so the expectations name real files only. The step of
      // packing keeps them.
      removeFiles: (paths) => steps.push(['remove', ...paths.filter(Boolean)]),
    },
  });
  vi.spyOn(Log, 'errorNR').mockReturnValue();
  vi.spyOn(getApi(), 'getUploadFileUrl').mockResolvedValue({
    url: 'https://up.test',
    tempId: 't1',
  });
  // The feedback goes into the same list, which proves that it is sent after the upload and before
  // the files are deleted.
  vi.spyOn(getApi(), 'sendPadFeedback').mockImplementation(async (feedback) => {
    steps.push(feedback);
    return {} as never;
  });
});
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

/** As its opener does, which takes the form away when it asks to close. */
async function openForm() {
  // The toasts are rendered both with and without the form, so a message that comes after closing
  // can still be found.
  const { rerender } = await renderInKit(<ToastStack />);
  const close = () => rerender(<ToastStack />);
  rerender(
    <>
      <ToastStack />
      <FeedbackModal screenshotPath="screen.jpg" onRequestClose={close} />
    </>,
  );
}

const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }));
/**
 * Counts only the filled rows, as an empty one has no such link.
 */
const remove = (place: number) =>
  fireEvent.click(screen.getAllByRole('link', { name: 'Remove' })[place] as HTMLElement);
const describeIssue = () =>
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'It jumps.' } });

// The first press on Send has no words to go with and only brings up a toast. Removing the
// screenshot then moves the video to the first place, which is why its two paths are packed ahead
// of two empty ones. The size comes as text: 1572864 / 1048576 gives 1.50.
test('the logs go with what is attached, and the files are deleted afterwards', async () => {
  pick = async () => ({ imagePath: 'a.jpg', videoPath: 'a.mp4', isVideo: true, size: '1572864' });
  await openForm();
  press('Send');
  await screen.findByText('Write a few words first');
  press(/Picture or video/);
  await screen.findByText('Picture or video (1.50 MB)');
  remove(0);
  await screen.findByText('1/2', { exact: false });
  describeIssue();
  press('Send');
  // Waits for the last deletion too, which happens after the form has closed.
  await waitFor(() => expect(steps).toHaveLength(5));
  expect(steps).toEqual([
    ['remove', 'screen.jpg'],
    ['pack', 'a.jpg', 'a.mp4', '', ''],
    ['PUT', 'https://up.test', 'logs.zip'],
    { description: 'It jumps.', tempId: 't1' },
    ['remove', 'a.jpg', 'a.mp4', 'logs.zip'],
  ]);
});

// The status of 403 ends the sending before the feedback is reported. The files are deleted all
// the same, and the toast offers the words for copying.
test('a refused upload is told to the user, and not to the service as delivered', async () => {
  uploadStatus = 403;
  await openForm();
  describeIssue();
  press('Send');
  await screen.findByText('Couldn’t send your feedback');
  await waitFor(() => expect(steps.at(-1)).toEqual(['remove', 'screen.jpg', 'logs.zip']));
  expect(getApi().sendPadFeedback).not.toHaveBeenCalled();
  // The form has gone with what was written there.
  press('Copy my text');
  expect(steps.at(-1)).toEqual(['copy', 'It jumps.']);
});

// Packing is held open by the test, so that signing out falls in the middle of it.
test('who signs out while the logs are packed gets the words back, and leaves no file behind', async () => {
  let finish = (_: string) => {};
  const combineLogFilesToZip = vi.fn(() => new Promise<string>((resolve) => (finish = resolve)));
  const removeFiles = (paths: string[]) => steps.push(['remove', ...paths.filter(Boolean)]);
  installModules({ PlimModule: { combineLogFilesToZip, removeFiles } });
  await openForm();
  describeIssue();
  press('Send');
  await waitFor(() => expect(combineLogFilesToZip).toHaveBeenCalled());
  endSignIn();
  // The toast has to come while packing is still unfinished. Only then does the archive get its
  // name, and it must be deleted as well.
  await screen.findByText('Couldn’t send your feedback');
  finish('logs.zip');
  await waitFor(() => expect(steps).toContainEqual(['remove', 'screen.jpg', 'logs.zip']));
  expect(getApi().sendPadFeedback).not.toHaveBeenCalled();
});

// The second place is waiting for a file when the screenshot in the first is removed. The failure
// may then change only the second place; putting back the slots from before the choice would bring
// the screenshot back.
test('what was removed stays away when a file cannot be added', async () => {
  let fail = (_: Error) => {};
  pick = () =>
    new Promise((_, reject) => {
      fail = reject;
    });
  await openForm();
  press(/Picture or video/);
  remove(0);
  fail(new Error('exceeded'));
  await screen.findByText('This file is too large');
  expect(screen.queryByText('Picture of the screen')).toBeNull();
});

test('cancelling ends the writing first, and then deletes the picture of the screen', async () => {
  await openForm();
  const [field, cancel] = [
    screen.getByRole('textbox'),
    screen.getByRole('button', { name: 'Cancel' }),
  ];
  // The blur falls between pressing and releasing, so by the click the field no longer has the
  // focus. The form has to remember it from the start of the touch.
  const tap = () => {
    fireEvent.mouseDown(cancel);
    // As browsers do before they tell of the click.
    field.blur();
    fireEvent.mouseUp(cancel);
    fireEvent.click(cancel);
  };
  describeIssue();
  field.focus();
  tap();
  // The first tap has only ended the writing, so nothing is deleted yet.
  expect(steps).toEqual([]);
  tap();
  expect(steps).toEqual([['remove', 'screen.jpg']]);
});

// Each turn of the loop lasts 301 ms, just over the 300 of the debounce, so the three requests are
// not merged by it. What keeps them to one form is `oneAtATime`.
test('there is one form, however often it is asked for while the screen is captured', async () => {
  const captured: ((path: string) => void)[] = [];
  const captureScreen = () => new Promise<string>((resolve) => captured.push(resolve));
  installModules({ PlimModule: { captureScreen, removeFiles() {} } });
  await renderInKit(null);
  vi.useFakeTimers();
  for (const _ of [1, 2, 3]) {
    askForFeedback();
    vi.advanceTimersByTime(301);
  }
  // The real clock has to be back before anything is awaited that relies on timers.
  vi.useRealTimers();
  await act(async () => {
    for (const resolve of captured) resolve('screen.jpg');
  });
  expect(screen.getAllByRole('dialog')).toHaveLength(1);
});

test('the form waits for the end of what is being drawn', async () => {
  const captureScreen = vi.fn(async () => 'screen.jpg');
  installModules({ PlimModule: { captureScreen, removeFiles() {} } });
  await renderInKit(null);
  const draw = (isBusy: boolean) => EventBus.default.emit(PadEventNames.CANVAS_IS_DRAWING, isBusy);
  draw(true);
  askForFeedback();
  await waitFor(() => expect(captureScreen).toHaveBeenCalled());
  // Lets the promises that are ready run on, so that the missing dialog shows waiting and not
  // merely a check made too early.
  await act(async () => {});
  expect(screen.queryByRole('dialog')).toBeNull();
  draw(false);
  await screen.findByRole('dialog', {}, { timeout: 3000 });
});

// Here the capture finishes after the sign-out. The picture must be deleted without a form ever
// showing it.
test('a picture of the screen that is ready after its user has left is shown to nobody', async () => {
  let finish = (_: string) => {};
  const captureScreen = vi.fn(() => new Promise<string>((resolve) => (finish = resolve)));
  const removeFiles = vi.fn();
  installModules({ PlimModule: { captureScreen, removeFiles } });
  await renderInKit(null);
  askForFeedback();
  await waitFor(() => expect(captureScreen).toHaveBeenCalled());
  endSignIn();
  await act(async () => finish('screen.jpg'));
  await waitFor(() => expect(removeFiles).toHaveBeenCalledWith(['screen.jpg']));
  expect(screen.queryByRole('dialog')).toBeNull();
});
