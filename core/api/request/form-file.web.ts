/*
 * Adds a file to a form in a browser. A Blob goes in as it is; a reference is first read into
 * memory, so the form is complete only once the promise has resolved.
 */
import type { FileReference, UploadFile } from './form-file';

export type { FileReference, UploadFile };

/** The forms of a browser take contents only. */
export async function appendFile(form: FormData, name: string, file: UploadFile): Promise<void> {
  if (file instanceof Blob) return form.append(name, file);
  const content = await (await fetch(file.uri)).arrayBuffer();
  // Without the third argument the browser would send the file under the name `blob`.
  form.append(name, new Blob([content], { type: file.type }), file.name);
}
