/*
 * Tests the limits on adding and deleting brushes, the promise that a set never changes, and
 * reading from the three stored forms. The cases count on each default brush having its own
 * identifier, as a set keeps one brush for each.
 */
import { describe, expect, it } from 'vitest';
import type { ToolbarBrush } from '../brushes';
import { BrushSet } from './brush-set';
import { getDefaultNormalBrush } from './default-brushes';
import { getDefaultNormalBrushSet } from './default-sets';

const brushes = (...types: Parameters<typeof getDefaultNormalBrush>[0][]): ToolbarBrush[] =>
  types.map((type) => getDefaultNormalBrush(type));
/**
 * One short of the limit of eight, which leaves a place that only another type may take.
 */
const sevenPens = new BrushSet(brushes('eraser', 'pen', 'pen', 'pen', 'pen', 'pen', 'pen', 'pen'));
const pen = getDefaultNormalBrush('pen');

describe('a set of brushes', () => {
  it('keeps its last place for another type of brush', () => {
    expect(sevenPens.makeAdded(pen)).toBeUndefined();
    expect(sevenPens.makeAdded(getDefaultNormalBrush('marker'))?.full).toBe(true);

    const forced = sevenPens.makeForceAdded(pen);
    // The seventh pen gives way, so six old ones and the new one remain.
    expect(forced.sorted).toEqual([...sevenPens.sorted.slice(0, 6), pen.id]);
  });

  it('never loses its last brush', () => {
    const set = new BrushSet([...brushes('eraser'), pen]);
    // The eraser does not count, so the pen is the last brush and stays.
    expect(set.makeDeleted(pen.id)).toBeUndefined();
    expect(sevenPens.makeDeleted(sevenPens.sorted[2] ?? '')?.sorted).toHaveLength(6);
  });

  it('changes known brushes where they stand, and itself never', () => {
    const set = new BrushSet([...brushes('eraser'), pen, ...brushes('marker')]);
    const red: ToolbarBrush = { id: pen.id, type: 'pen', thickness: 'S', color: '#ff0000' };
    // The laser is unknown to the set and is ignored; only the red pen takes effect.
    const updated = set.makeUpdated([red, ...brushes('laser')]);
    expect(updated.at(0)).toEqual(red);
    expect(updated.sorted).toEqual(set.sorted);
    expect([updated.contains(red), set.contains(red), set.contains(pen)]).toEqual([
      true,
      false,
      true,
    ]);
    // Writes to a copy that the set handed out; the brush inside must keep its colour.
    Object.assign(set.at(0) ?? {}, { color: '#00ff00' });
    expect(set.at(0)).toEqual(pen);
  });
});

describe('stored brushes', () => {
  // Takes the identifiers off, as reading gives new ones.
  const plain = (set: BrushSet | undefined) => set?.brushes.map(({ id, ...fields }) => fields);

  it('come back from the preferences as they were, with new identifiers', () => {
    const set = getDefaultNormalBrushSet(true, false);
    const restored = BrushSet.fromUserPreferenceBrushes(set.toUserPreferenceBrushes());
    expect(plain(restored)).toEqual(plain(set));
    expect(restored?.sorted).not.toEqual(set.sorted);
    // The sorted brushes come without the eraser, and a set without one is not valid.
    const withoutEraser = new BrushSet(set.sortedBrushes).toUserPreferenceBrushes();
    expect(BrushSet.fromUserPreferenceBrushes(withoutEraser)).toBeUndefined();
  });

  it('are understood in their older form', () => {
    // "spray" is no known type and is dropped. The pen's thickness comes from the default pen, as
    // only the colour is read.
    const stored = [
      { brush_type: 'eraser' },
      { brush_type: 'stroke', color: '#ABCDEF' },
      { brush_type: 'spray', color: '#ABCDEF' },
    ];
    expect(plain(BrushSet.fromDeprecatedBrushSets(stored))).toEqual([
      { type: 'eraser', thickness: 'dynamic' },
      { type: 'pen', thickness: 'L', color: '#abcdef' },
    ]);
  });

  it('are read from JSON, with defaults for what is missing or of no use', () => {
    // Only the first entry survives: "oil" is no painting type, a pen is no painting brush, and
    // the last two are no records. Its thickness of 7 gives way to the default "S".
    const air = { type: 'pixel_brush', pixelType: 'air', color: '#123456', thickness: 7 };
    const json = JSON.stringify([air, { ...air, pixelType: 'oil' }, { type: 'pen' }, null, 'x']);
    expect(plain(BrushSet.fromPixelBrushJson(json))).toEqual([
      { type: 'pixel_brush', pixelType: 'air', color: '#123456', thickness: 'S' },
    ]);
    expect(BrushSet.fromPixelBrushJson('{}')).toBeUndefined();
    expect(BrushSet.fromPixelBrushJson('[')).toBeUndefined();
  });
});
