import { type FormFile, formFile } from '#native/device/form-file';
import { type FieldValue, textOf } from './url';

export type UploadFile = Blob | FormFile;
export type FormFields = Record<string, FieldValue | UploadFile>;

const isFile = (value: FieldValue | UploadFile): value is UploadFile =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Every form ends with the personal team; the service reads the first `team_id` that it finds. */
export function makeForm(fields: FormFields, personalTeamId = ''): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    if (isFile(value)) form.append(name, value instanceof Blob ? value : formFile(value));
    else if (textOf(value)) form.append(name, textOf(value));
  }
  form.append('team_id', personalTeamId);
  return form;
}
