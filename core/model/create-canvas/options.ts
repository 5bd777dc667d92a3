/*
 * Models the choices for making a board as four classes with a common shape: `type`, `id` and
 * `toRequestData`. Code that holds a CreateOption tells them apart by `type`, and the two blank
 * kinds by `blankType` as well. Blank and import options join their `id` from their fields, while
 * a template uses that of its board. The fields are readonly, so adding imported files produces a
 * new option.
 */
import type { BoardInfo } from '../boards/board-info';
import type { LFile } from '../drives/drive';
import { blankDefaults } from './blank-defaults';
import {
  type BlankType,
  type FixedType,
  type FixedUnit,
  type ImportRemote,
  type ImportSource,
  importedFileType,
  importSource,
  optionType,
} from './tables';

/** How the service remembers an option among those that a user took recently. */
export interface CreateOptionData {
  /**
   * Holds the option's `type` and decides which other fields are set: `restricted_type` for blank
   * boards, with `fixed_type` if the size is fixed, or `template_id` for templates.
   */
  option: string;
  restricted_type?: string;
  fixed_type?: string;
  template_id?: string;
}

/** A board without bounds, or one that grows in one direction only. */
export class InfiniteOption {
  readonly type = optionType.Blank;
  readonly blankType: Exclude<BlankType, 'fixed'>;

  constructor(blankType: Exclude<BlankType, 'fixed'>) {
    this.blankType = blankType;
  }

  /**
   * For example 'blank_vertical'.
   */
  get id(): string {
    return `${this.type}_${this.blankType}`;
  }

  toRequestData(): CreateOptionData {
    return { option: this.type, restricted_type: this.blankType };
  }
}

/**
 * Keyed by FixedUnit, so a new unit does not compile until it has an abbreviation.
 */
const abbreviations: Readonly<Record<FixedUnit, string>> = {
  pixel: 'px',
  centimeter: 'cm',
  inch: 'in',
};

export class FixedOption {
  readonly type = optionType.Blank;
  readonly blankType = 'fixed';
  readonly fixedType: FixedType;

  constructor(fixedType: FixedType) {
    this.fixedType = fixedType;
  }

  get id(): string {
    return `${this.type}_${this.blankType}_${this.fixedType}`;
  }

  /**
   * Looked up in the table on each call and returned as a new object; `dpi` is left out.
   */
  get size(): { value: [width: number, height: number]; unit: FixedUnit } {
    const { width, height, unit } = blankDefaults.fixed[this.fixedType];
    return { value: [width, height], unit };
  }

  get unitAbbr(): string {
    return abbreviations[this.size.unit];
  }

  get sizeString(): string {
    // For 'a4' the pair [21, 29.7] becomes '21 x 29.7 cm'.
    return `${this.size.value.join(' x ')} ${this.unitAbbr}`;
  }

  toRequestData(): CreateOptionData {
    return { option: this.type, restricted_type: this.blankType, fixed_type: this.fixedType };
  }
}

export class TemplateOption {
  readonly type = optionType.Template;
  readonly template: BoardInfo;

  constructor(template: BoardInfo) {
    this.template = template;
  }

  get id(): string {
    return this.template.boardId;
  }

  toRequestData(): CreateOptionData {
    return { option: this.type, template_id: this.id };
  }
}

export type ImportedContent =
  | { type: typeof importedFileType.Images; files: LFile[] }
  | { type: typeof importedFileType.Pdf; file: LFile };

/** A board made from a PDF or from images. */
export class ImportFileOption {
  readonly type = optionType.ImportFile;
  readonly source: ImportSource;
  readonly restrictedType: BlankType;
  /** Empty where every type will do. */
  readonly acceptMimeTypes: readonly string[];
  /**
   * Undefined until `makeImported` has found files it can use.
   */
  readonly imported?: ImportedContent;

  constructor(
    source: ImportSource,
    restrictedType: BlankType = 'infinite',
    acceptMimeTypes: readonly string[] = [],
    imported?: ImportedContent,
  ) {
    this.source = source;
    this.restrictedType = restrictedType;
    this.acceptMimeTypes = acceptMimeTypes;
    this.imported = imported;
  }

  /**
   * Does not depend on the files, so an option and its imported copy have the same `id`.
   */
  get id(): string {
    return `${this.type}_${this.source}`;
  }

  get isLocal(): boolean {
    return this.source === importSource.Local;
  }

  get app(): ImportRemote | undefined {
    // The comparison also narrows the type: what is not local must be an ImportRemote.
    return this.source === importSource.Local ? undefined : this.source;
  }

  /**
   * Leaves this option as it is, so it can be used again for other files. If none of the files
   * fit, the copy has no content.
   */
  makeImported(files: LFile[]): ImportFileOption {
    return new ImportFileOption(
      this.source,
      this.restrictedType,
      this.acceptMimeTypes,
      contentOf(files),
    );
  }

  /** Imports are not remembered. */
  toRequestData(): undefined {
    return undefined;
  }
}

export type CreateOption = InfiniteOption | FixedOption | TemplateOption | ImportFileOption;

function contentOf(files: LFile[]): ImportedContent | undefined {
  // `every` is true for an empty list, so without the length check no files would count as a set
  // of images.
  if (files.length > 0 && files.every(({ contentType }) => contentType.startsWith('image'))) {
    return { type: importedFileType.Images, files };
  }
  // Reached with mixed files too: an image and a PDF give the PDF alone. Of several PDFs the first
  // is taken, and without one the result is undefined.
  const file = files.find(({ contentType }) => contentType === 'application/pdf');
  return file && { type: importedFileType.Pdf, file };
}
