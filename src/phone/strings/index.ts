// No view shows these texts: the phone's stand in `src/phone/i18n`.

import { StringResources } from '#common/strings/string-resources';
import { type PhoneStrings, StringsEN } from './en';
import { StringsZH } from './zh';

export type { PhoneStrings };

/** The process-wide texts of the phone. Its pages take theirs from the catalogue. */
export const phoneStringResources = new StringResources<PhoneStrings>({
  en: StringsEN,
  zh: StringsZH,
});
