import { expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { paintedItems } from './painted-items';

vi.mock('./ink/measure-text', () => ({
  measureText: (text: string, size: number) => text.length * size,
}));

const boxOf = (content: pb.Magnet | pb.DrawPath.Stroke) =>
  paintedItems([{ key: '', content, heard: 0 }], '#ffffff')[0]?.box;

test('nothing is cut off that is painted beyond the frame of a thing', () => {
  // The ink runs through them in a circle.
  const round = [70, 70, -70, 70, -70, -70, 70, -70, 70, 70];
  expect(boxOf(new pb.DrawPath.Stroke().setPointsXYList(round))?.right).toBeGreaterThan(99);
  // The letters of some alphabets are wider than most.
  const text = new pb.Text().setContent('ЩЩЩЩЩЩЩЩЩЩ').setFontSize(24);
  const box = boxOf(new pb.Magnet().setText(text));
  expect(box && box.right - box.left).toBeGreaterThan(240);
});
