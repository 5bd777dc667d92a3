/*
 * Builds the phone's text catalogue from two languages and an English text bundled raw, and
 * derives the shared texts from its `T`.
 */
import { TextCatalogue } from '#common/texts/catalogues';
import { sharedTexts } from '#common/texts/shared-texts';
import { enUs, zhCn } from './catalogue-files';
import builtInEnglish from './en-us.ftl?raw';
import type { Messages } from './gen/messages';

export const { initialize, T } = new TextCatalogue<Messages>({ enUs, zhCn, builtInEnglish });

export const { getChannelName, getTeamFeatures } = sharedTexts(T);
