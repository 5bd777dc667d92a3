/*
 * Shares a stored PDF twice, once by clicking the link that saves it and once by closing the
 * sheet, and checks the answers. A path without a file must fail. Dialogs and object URLs are
 * replaced by the little that the sheet needs.
 */
import 'fake-indexeddb/auto';
import { act, fireEvent, screen } from '@testing-library/react';
import { beforeAll, expect, test, vi } from 'vitest';
import { FileStore } from '../files/file-store';
import { padTool } from './pad-tool';

beforeAll(() => {
  // The DOM of these tests has neither.
  Object.assign(HTMLDialogElement.prototype, {
    showModal() {},
    close(this: HTMLDialogElement) {
      this.dispatchEvent(new Event('close'));
    },
  });
  Object.assign(URL, { createObjectURL: () => 'blob:file', revokeObjectURL: vi.fn() });
});

test('a PDF is shared once it is saved, and not when the sheet is closed', async () => {
  const files = await FileStore.open('device');
  await files.write('/documents/b/Plim - Ferry.pdf', new Blob(['%PDF']));
  const tool = padTool(files);
  const share = async () => {
    let sharing = Promise.resolve('');
    await act(async () => {
      sharing = tool.sharePdfFile('/documents/b/Plim - Ferry.pdf');
    });
    // Wrapped in an object, since an async function would otherwise wait for the answer itself,
    // which only comes after the click.
    return { answer: sharing };
  };

  const saved = await share();
  // The replaced showModal opens nothing, so the link has to be looked for among hidden elements
  // too.
  const link = screen.getByRole('link', { hidden: true });
  expect(link.getAttribute('download')).toBe('Plim - Ferry.pdf');
  fireEvent.click(link);
  expect(await saved.answer).toBe('success');

  const closed = await share();
  tool.dismissTopShareController();
  expect(await closed.answer).not.toBe('success');
  await expect(tool.sharePdfFile('/documents/none.pdf')).rejects.toThrow('no file');
});
