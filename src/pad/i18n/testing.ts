/*
 * Binds the common text loader for tests to this folder and its `initialize`.
 */
import { textLoader } from '#common/texts/testing';
import { initialize } from '.';

export const loadTexts = textLoader(initialize, import.meta.url);
