import type { CreateCanvas } from '#core';
import { T } from '../../i18n';

type Option = CreateCanvas.CreateOption;

/** What an option is called where it is offered. */
export function getCreateCanvasOptionName(option: Option): string {
  switch (option.type) {
    case 'blank':
      return option.blankType === 'fixed'
        ? T('create-canvas-fixed', { type: option.fixedType })
        : T('create-canvas-blank', { type: option.blankType });
    case 'template':
      return option.template.boardName || T('default-untitled');
    case 'import_file':
      return T('create-canvas-finder-import-source', { source: option.source });
  }
}

export const getItemName = getCreateCanvasOptionName;

/** The texts by which an option is found, all in small letters. */
export function searchNamesOf(option: Option): string[] {
  const tag = option.type === 'template' ? option.template.tag : undefined;
  return [getCreateCanvasOptionName(option), ...(tag ? [tag] : [])].map((name) =>
    name.trim().toLowerCase(),
  );
}
