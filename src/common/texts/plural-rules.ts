/** The rules of the two languages that the interface has. */
class PluralRules {
  readonly #isChinese: boolean;

  constructor(locales: string | readonly string[]) {
    this.#isChinese = [locales].flat()[0]?.startsWith('zh') ?? false;
  }

  select(count: number): Intl.LDMLPluralRule {
    return count === 1 && !this.#isChinese ? 'one' : 'other';
  }
}

/** The script engine of the devices knows how to write numbers, but has no plurals. */
if (!('PluralRules' in Intl)) Object.assign(Intl, { PluralRules });
