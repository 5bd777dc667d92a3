/** A file of the device, as its pickers describe it. */
export interface FileReference {
  /** Where the device reads the content. */
  uri: string;
  type: string;
  name: string;
}

export type UploadFile = Blob | FileReference;

/** The device's own forms take a reference and read the file while they send it. */
export function appendFile(form: FormData, name: string, file: UploadFile): void | Promise<void> {
  form.append(name, file as Blob);
}
