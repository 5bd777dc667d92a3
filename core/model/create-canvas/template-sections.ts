import type { BoardInfo } from '../boards/board-info';
import type { TemplateOption } from './options';

export interface TemplateTag {
  tag: string;
  section_name?: string;
}

/** Templates grouped by their tag; those without a known one stand apart. */
export class TemplateSections<Tag extends TemplateTag = TemplateTag> {
  readonly noTagOptions: readonly TemplateOption[];
  /** Only tags that have templates, in the order of the tags. */
  readonly taggedOptions: readonly (readonly [tag: Tag, options: TemplateOption[]])[];

  constructor(tags: readonly Tag[], options: readonly TemplateOption[]) {
    const groups = new Map<string | undefined, [Tag, TemplateOption[]]>(
      tags.map((tag) => [tag.tag, [tag, []]]),
    );
    this.noTagOptions = options.filter((option) => {
      const group = groups.get(option.template.tag);
      group?.[1].push(option);
      return !group;
    });
    this.taggedOptions = [...groups.values()].filter(([, group]) => group.length > 0);
  }

  get contextTemplates(): BoardInfo[] {
    const tagged = this.taggedOptions.flatMap(([, options]) => options);
    return [...this.noTagOptions, ...tagged].map(({ template }) => template);
  }
}
