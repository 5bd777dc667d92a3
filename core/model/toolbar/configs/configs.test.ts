/*
 * Tests the way from a toolbar mode to its settings, from there to the canvas message and back,
 * and the choice of canvas mode and thickness. The expected values also fix what happens to
 * missing, empty and unknown settings.
 */
import { expect, it } from 'vitest';
import * as pb from '#protocol';
import type { ToolbarMode } from '../modes';
import { getDefaultNormalBrush } from '../sets/default-brushes';
import { defaultBrowserToolSet, defaultWhiteboardToolset } from '../sets/default-sets';
import { ToolSet } from '../sets/tool-set';
import * as ToolbarUtils from '.';
import { type ModeConfigs, modeToConfigs } from './mode-configs';

const { ArrowStyle, Position, Shape } = pb.ToolbarConfigs;

const star: ToolbarMode = {
  type: 'tool',
  tool: { type: 'shape', mode: 'star', color: '#a6d2ff' },
};
/**
 * Fixed answers stand in for the size functions; a tool such as the star asks none of them.
 */
const configsOf = (mode: ToolbarMode) =>
  modeToConfigs(
    mode,
    () => undefined,
    () => 'M',
    () => 'MARKER_M',
    () => 'PIXEL_AIR_M',
  );

it('tells the canvas only the settings that are given', () => {
  const message = ToolbarUtils.modeConfigsToPb(configsOf(star));
  expect([message.getShapeType(), message.getShapeFillColor()]).toEqual([Shape.STAR, '#a6d2ff']);
  // The strict comparison also fails on keys that hold undefined, so the other settings must
  // really be absent.
  expect(ToolbarUtils.pbToModeConfigs(message)).toStrictEqual({
    shapeMode: 'star',
    shapeColor: '#a6d2ff',
  });

  // An empty colour takes no room in the message, which therefore has no bytes at all.
  const nothing = ToolbarUtils.modeConfigsToPb({ shapeColor: '' });
  expect(nothing.serializeBinary()).toHaveLength(0);
  expect(ToolbarUtils.pbToModeConfigs(nothing)).toStrictEqual({});
});

it('replaces stored texts that the canvas has no number for', () => {
  // The cast lets in texts outside the types, as old storage may hold them.
  const old = { shapeMode: 'cloud', lineArrow: 'triple' } as unknown as ModeConfigs;
  const message = ToolbarUtils.modeConfigsToPb(old);
  expect([message.getShapeType(), message.getLineArrowStyle()]).toEqual([
    Shape.RECTANGLE,
    ArrowStyle.NONE,
  ]);
});

it('updates the tools that the settings speak of and the toolbar has', () => {
  // The line comes back without an arrow key, since none was given.
  expect(
    ToolbarUtils.configsToUpdatedTools(defaultBrowserToolSet, { lineColor: '#ff0000' }),
  ).toStrictEqual([{ type: 'line', color: '#ff0000' }]);
  // The text tool has a setting here but is not in the set, so nothing is updated.
  const withoutText = defaultWhiteboardToolset.tools.filter(({ type }) => type !== 'text');
  expect(
    ToolbarUtils.configsToUpdatedTools(new ToolSet(withoutText), {
      textColor: '#ff0000',
    }),
  ).toEqual([]);
});

it.each<[ToolbarMode, string | undefined]>([
  [star, 'shape/star'],
  [{ type: 'tool', tool: { type: 'select', mode: 'pan' } }, 'pointer/pan'],
  [{ type: 'tool', tool: { type: 'line' } }, 'shape/arrow'],
  [{ type: 'tool', tool: { type: 'section' } }, 'section'],
  [{ type: 'tool', tool: { type: 'import' } }, undefined],
  [{ type: 'brush', brush: getDefaultNormalBrush('marker') }, 'pen/marker'],
])('switches the canvas for %o to %s', (mode, canvasMode) => {
  expect(ToolbarUtils.modeToCanvasMode(mode)).toBe(canvasMode);
});

it('reads side and thickness', () => {
  const message = new pb.ToolbarConfigs();
  expect(ToolbarUtils.pbToToolbarPosition(message)).toBeUndefined();
  expect(ToolbarUtils.pbToToolbarPosition(message.setToolbarPosition(Position.LEFT))).toBe('left');
  // The last two match no spelling of a thickness and fall back to "L", even "PIXEL_AIR_S" with
  // its S at the end.
  const keys = ['S', 'WEB_MARKER_M', 'MARKER_XL', 'WEB_XXL', 'LASER', 'PIXEL_AIR_S'] as const;
  expect(keys.map(ToolbarUtils.strokeSizeToThickness)).toEqual(['S', 'M', 'XL', 'XXL', 'L', 'L']);
});
