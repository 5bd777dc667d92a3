import { FluentBundle, FluentResource } from '@fluent/bundle';
import { zhCN } from 'date-fns/locale/zh-CN';
import { setDefaultOptions } from 'date-fns/setDefaultOptions';
import { Log } from '#core';
import { enUs, zhCn } from './catalogue-files';
import builtInEnglish from './en-us.ftl?raw';
import type { Messages } from './gen/messages';
import './plural-rules';
import { readCatalogue } from './read-catalogue';

export type MessageId = keyof Messages;

type Arguments<Id extends MessageId> = Messages[Id] extends undefined ? [] : [values: Messages[Id]];

const english = { locales: ['en-US', 'en'], files: [enUs] };
/** What the Chinese catalogue lacks is shown in English. */
const chinese = { locales: ['zh-CN', 'zh', ...english.locales], files: [zhCn, ...english.files] };

let bundle: FluentBundle | undefined;

/**
 * Loads the texts, once, in the language of the device. English ones are built in for what can't be
 * read; when that is everything, it is told as a failure.
 */
export async function initialize(language: string): Promise<void> {
  const isChinese = language === 'zh';
  if (isChinese) setDefaultOptions({ locale: zhCN });
  const { locales, files } = isChinese ? chinese : english;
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
    bundle ??= loaded;
    throw failures[0];
  }
  bundle = loaded;
  Log.info(`i18n initialized with ${locales.join(',')}`);
}

/** The text of a message in the language of the device; empty when there is none. */
export function T<Id extends MessageId>(id: Id, ...[values]: Arguments<Id>): string {
  if (!bundle) {
    Log.error(`Invalid call when i18n is not initialized: ${id}`);
    return '';
  }
  const pattern = bundle.getMessage(id)?.value;
  if (!pattern) return '';
  const errors: Error[] = [];
  const text = bundle.formatPattern(pattern, values, errors);
  if (errors.length > 0) Log.error(`The text "${id}" is incomplete:`, ...errors);
  return text;
}

const SMART = 'smart.';

/** Channels that people made keep the name they gave them. */
export const getChannelName = (channelId: string): string =>
  channelId.startsWith(SMART)
    ? T('channel-name', { id: channelId.slice(SMART.length) })
    : channelId;

export const getTeamFeatures = (): string[] => [
  T('team-feature-1'),
  T('team-feature-2'),
  T('team-feature-3'),
  T('team-feature-4'),
];
