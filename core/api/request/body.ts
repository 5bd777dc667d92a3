import { appendFile, type UploadFile } from './form-file';
import { type FieldValue, textOf } from './url';

export type FormFields = Record<string, FieldValue | UploadFile>;

const isFile = (value: FieldValue | UploadFile): value is UploadFile =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Every form ends with the personal team; the service reads the first `team_id` that it finds. */
export async function makeForm(fields: FormFields, personalTeamId = ''): Promise<FormData> {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    if (isFile(value)) await appendFile(form, name, value);
    else if (textOf(value)) form.append(name, textOf(value));
  }
  form.append('team_id', personalTeamId);
  return form;
}
