/** The ways to make a board. */
export const optionType = {
  Blank: 'blank',
  Template: 'template',
  ImportFile: 'import_file',
} as const;

/**
 * Only "fixed" needs a second value, the size from fixedType; recent-options.ts turns the other
 * three straight into an InfiniteOption.
 */
export const blankType = {
  Infinite: 'infinite',
  Vertical: 'vertical',
  Horizontal: 'horizontal',
  Fixed: 'fixed',
} as const;
export type BlankType = (typeof blankType)[keyof typeof blankType];

/**
 * A remembered fixed_type must equal one of these values exactly, or the recent option is dropped.
 */
export const fixedType = {
  Smartboard: 'smartboard',
  Desktop: 'desktop',
  Tablet: 'tablet',
  Mobile: 'mobile',
  A3: 'a3',
  A4: 'a4',
  A5: 'a5',
  Tabloid: 'tabloid',
  Letter: 'letter',
} as const;
export type FixedType = (typeof fixedType)[keyof typeof fixedType];

export const fixedUnit = { Pixel: 'pixel', Centimeter: 'centimeter', Inch: 'inch' } as const;
export type FixedUnit = (typeof fixedUnit)[keyof typeof fixedUnit];

export const importRemote = {
  GoogleDrive: 'google',
  Box: 'box',
  Dropbox: 'dropbox',
  OneDrive: 'onedrive',
} as const;
export type ImportRemote = (typeof importRemote)[keyof typeof importRemote];

/**
 * Spreading importRemote makes every ImportRemote an ImportSource too, so a remote added above is
 * accepted here without a second entry.
 */
export const importSource = { ...importRemote, Local: 'local' } as const;
export type ImportSource = (typeof importSource)[keyof typeof importSource];

export const importedFileType = { Pdf: 'pdf', Images: 'images' } as const;

export const delayedTaskType = { AddImages: 'add_images' } as const;
