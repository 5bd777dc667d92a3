import { FluentBundle, FluentResource, type FluentVariable } from '@fluent/bundle';
import { zhCN } from 'date-fns/locale/zh-CN';
import { setDefaultOptions } from 'date-fns/setDefaultOptions';
import { Log } from '#core';
import type { PackagedFile } from '#native/device/packaged-file';
import './plural-rules';
import { readCatalogue } from './read-catalogue';

interface Catalogues {
  readonly enUs: PackagedFile;
  readonly zhCn: PackagedFile;
  /** The text of the English one, for when it can't be read. */
  readonly builtInEnglish: string;
}

type Arguments<Values> = Values extends undefined ? [] : [values: Values];

/** The texts of one interface. `Messages` has the arguments that each of them takes. */
export class TextCatalogue<Messages> {
  private readonly catalogues: Catalogues;
  private bundle?: FluentBundle;

  constructor(catalogues: Catalogues) {
    this.catalogues = catalogues;
  }

  /**
   * Loads the texts, once, in the language of the device. English ones are built in for what can't be
   * read; when that is everything, it is told as a failure.
   */
  readonly initialize = async (language: string): Promise<void> => {
    const { enUs, zhCn, builtInEnglish } = this.catalogues;
    const isChinese = language === 'zh';
    if (isChinese) setDefaultOptions({ locale: zhCN });
    const english = ['en-US', 'en'];
    // What the Chinese catalogue lacks is shown in English.
    const locales = isChinese ? ['zh-CN', 'zh', ...english] : english;
    const files = isChinese ? [zhCn, enUs] : [enUs];
    const loaded = new FluentBundle(locales, { useIsolating: false });
    const failures: unknown[] = [];
    for (const file of files) {
      try {
        // A message that is there already stays.
        loaded.addResource(new FluentResource(await readCatalogue(file)));
      } catch (error) {
        Log.error('Failed to get local i18n asset:', error);
        failures.push(error);
      }
    }
    if (failures.length > 0) loaded.addResource(new FluentResource(builtInEnglish));
    if (failures.length === files.length) {
      this.bundle ??= loaded;
      throw failures[0];
    }
    this.bundle = loaded;
    Log.info(`i18n initialized with ${locales.join(',')}`);
  };

  /** The text of a message in the language of the device; empty when there is none. */
  readonly T = <Id extends keyof Messages & string>(
    id: Id,
    ...[values]: Arguments<Messages[Id]>
  ): string => {
    if (!this.bundle) {
      Log.error(`Invalid call when i18n is not initialized: ${id}`);
      return '';
    }
    const pattern = this.bundle.getMessage(id)?.value;
    if (!pattern) return '';
    const errors: Error[] = [];
    const given = values as Record<string, FluentVariable> | undefined;
    const text = this.bundle.formatPattern(pattern, given, errors);
    if (errors.length > 0) Log.error(`The text "${id}" is incomplete:`, ...errors);
    return text;
  };
}
