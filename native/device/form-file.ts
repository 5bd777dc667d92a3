export interface FormFile {
  readonly uri: string;
  readonly type: string;
  readonly name: string;
}

/** A file as a part of a form: the toolkit's forms take its record where browsers take a blob. */
export const formFile = (file: FormFile) => file as unknown as Blob;
