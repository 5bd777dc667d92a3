// No view shows these texts: those of the interfaces stand in `i18n/` of `src/pad` and `src/phone`.

import { type Strings, StringsEN } from './en';
import { StringResources } from './string-resources';
import { StringsZH } from './zh';

export type { Strings };

/** The interface texts in the language of the device. */
export const stringResources = new StringResources<Strings>({ en: StringsEN, zh: StringsZH });
