/*
 * Checks the size of the default tool sets and how stored JSON is laid over them.
 */
import { expect, it } from 'vitest';
import { defaultBrowserToolSet, defaultWhiteboardToolset } from './default-sets';
import { ToolSet } from './tool-set';

it('offers the tools of browser and board', () => {
  expect(defaultBrowserToolSet.tools).toHaveLength(8);
  expect(defaultWhiteboardToolset.tools).toHaveLength(9);
});

it('takes stored settings of its tools, but not of sections', () => {
  const stored = [
    { type: 'line', arrow: 'double' },
    { type: 'section', color: '#000000' },
    { type: 'constructor' },
  ];
  // The line takes its arrow from the store and its colour from the defaults. The section record
  // is skipped, and 'constructor' is no tool type, so the set stays at 8.
  const tools = ToolSet.fromToolsJson(defaultBrowserToolSet, JSON.stringify(stored));
  expect(tools?.getOf('line')).toEqual({ type: 'line', arrow: 'double', color: '#090909' });
  expect(tools?.getOf('section')).toEqual({ type: 'section', color: '#ffffff' });
  expect(tools?.tools).toHaveLength(8);
  // Valid JSON, but no list.
  expect(ToolSet.fromToolsJson(defaultBrowserToolSet, 'null')).toBeUndefined();
});
