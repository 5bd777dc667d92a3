import type { ToolbarTool, ToolOf, ToolType } from '../tools';
import { getDefaultTool, isToolType } from './default-tools';
import { parseRecords, sameFields, withStored } from './records';

const copy = <Tool extends ToolbarTool>(tool: Tool): Tool => ({ ...tool });

/**
 * The tools of a toolbar, at most one of each type. A set never changes, and hands out
 * copies of its tools.
 */
export class ToolSet {
  private readonly kept: ReadonlyMap<ToolType, ToolbarTool>;

  constructor(tools: readonly ToolbarTool[]) {
    this.kept = new Map(tools.map((tool) => [tool.type, copy(tool)]));
  }

  get tools(): ToolbarTool[] {
    return [...this.kept.values()].map(copy);
  }

  get(type: ToolType): ToolbarTool | undefined {
    const tool = this.kept.get(type);
    return tool && copy(tool);
  }

  /** As `get`, for a type that is known beforehand. */
  getOf<Type extends ToolType>(type: Type): ToolOf<Type> | undefined {
    return this.get(type) as ToolOf<Type> | undefined;
  }

  contains(tool: ToolbarTool): boolean {
    const kept = this.kept.get(tool.type);
    return kept !== undefined && sameFields(kept, tool);
  }

  clone(): ToolSet {
    return new ToolSet(this.tools);
  }

  makeUpdated(tools: readonly ToolbarTool[]): ToolSet {
    return new ToolSet([...this.tools, ...tools]);
  }

  /** The default tools with what the device has stored about them; sections are not stored. */
  static fromToolsJson(defaults: ToolSet, json: string): ToolSet | undefined {
    const tools = parseRecords(json)?.flatMap((record) => {
      const { type } = record;
      return isToolType(type) && type !== 'section'
        ? [withStored<ToolbarTool>(getDefaultTool(type), record)]
        : [];
    });
    return tools && defaults.makeUpdated(tools);
  }
}
