/*
 * Shares links and PDF files through a sheet in the page, with a button that copies or a link that
 * saves. Both use one helper, which answers 'success' once the content reports that it is done,
 * and 'cancelled' when the sheet is given up. One abort controller stands for the latest sheet, so
 * a new sheet or a dismissal ends the one before.
 */
import type { PadTool } from '#native/pad-tool';
import type { FileStore } from '../files/file-store';
import { Cancelled } from '../pickers/choose-files';
import { ask, Sheet } from '../pickers/sheet';
import { texts } from '../pickers/texts';

/** A page can save files and copy links; it has no other applications to hand them to. */
export function padTool(files: FileStore): PadTool {
  let open = new AbortController();

  const share = async (content: (done: () => void) => React.ReactNode): Promise<string> => {
    // An aborted controller stays aborted, so each sheet needs a new one after the old is given
    // up.
    open.abort();
    open = new AbortController();
    try {
      // Awaited here, as a rejection of a promise merely returned would pass by the catch below.
      return await ask<string>(
        texts().share,
        (answer) => <Sheet title={texts().share}>{content(() => answer('success'))}</Sheet>,
        open.signal,
      );
    } catch (error) {
      if (error instanceof Cancelled) return 'cancelled';
      throw error;
    }
  };

  return {
    shareLink: (link) =>
      share((done) => {
        // Done only when the text is in the clipboard; a refused copy doesn't answer 'success'.
        const copy = () => navigator.clipboard.writeText(link).then(done);
        return (
          <div className="picker-share">
            <span>{link}</span>
            <button type="button" className="picker-button" onClick={copy}>
              {texts().copyLink}
            </button>
          </div>
        );
      }),

    async sharePdfFile(path) {
      // '/documents/b/Ferry.pdf' gives 'Ferry.pdf', and a path without a slash is kept whole.
      const name = path.slice(path.lastIndexOf('/') + 1);
      const address = URL.createObjectURL(files.read(path));
      try {
        return await share((done) => (
          <div className="picker-share">
            <span>{name}</span>
            <a className="picker-button" href={address} download={name} onClick={done}>
              {texts().saveFile}
            </a>
          </div>
        ));
      } finally {
        // The browser may still be about to read it.
        setTimeout(() => URL.revokeObjectURL(address), 10_000);
      }
    },

    dismissTopShareController: () => open.abort(),
  };
}
