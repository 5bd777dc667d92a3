/*
 * Builds one shared set of ready-made create options when the module loads, grouped into blank
 * boards, presentation imports and file imports. The blank group is nested by kind, and
 * searchableStaticOptions flattens it into a single list. Both hand out the same option instances,
 * so a change to one shows everywhere.
 */
import { FixedOption, ImportFileOption, InfiniteOption } from './options';

/** The options that the dialog offers to everybody. */
export const staticOptions = {
  blank: {
    // The entries are named after their place in the dialog, where the horizontal board comes first.
    infinite: {
      infinite: new InfiniteOption('infinite'),
      vertical: new InfiniteOption('horizontal'),
      horizontal: new InfiniteOption('vertical'),
    },
    fixed: {
      device: (['smartboard', 'desktop', 'tablet', 'mobile'] as const).map(fixed),
      print: (['a3', 'a4', 'a5', 'tabloid', 'letter'] as const).map(fixed),
    },
  },
  presentation: {
    pptOneDrive: new ImportFileOption('onedrive', 'fixed', [
      'application/vnd.ms-powerpoint',
      'application/vnd.openxmlformats-officedocument.presentationml.presentation',
    ]),
    pdfLocal: new ImportFileOption('local', 'fixed', ['application/pdf']),
  },
  importFile: [
    new ImportFileOption('google'),
    new ImportFileOption('box'),
    new ImportFileOption('dropbox'),
    new ImportFileOption('onedrive'),
    new ImportFileOption('local', 'infinite', [
      'application/pdf',
      'image/jpeg',
      'image/png',
      'image/webp',
      'image/gif',
      '.plim',
    ]),
  ],
} as const;

/**
 * Import options are left out. The types come in the order infinite, horizontal, vertical;
 * withFixed adds four device and five print sizes, so the list has 12 entries with it and 3
 * without.
 */
export function searchableStaticOptions(withFixed = true): (InfiniteOption | FixedOption)[] {
  const { infinite, fixed } = staticOptions.blank;
  return [
    infinite.infinite,
    infinite.vertical,
    infinite.horizontal,
    ...(withFixed ? [...fixed.device, ...fixed.print] : []),
  ];
}

/**
 * It has to stay a function declaration: staticOptions calls it while the module loads, above this
 * line, which works only because declarations are hoisted. Taking a single parameter also drops
 * the index that map passes along.
 */
function fixed(type: FixedOption['fixedType']): FixedOption {
  return new FixedOption(type);
}
