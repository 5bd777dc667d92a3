import * as pb from '#protocol';

/** All pictures that stand somewhere in a message, or in a list of messages. */
export function imagesIn(value: unknown): pb.Image[] {
  if (value instanceof pb.Image) return [value];
  // Strokes are long lists of numbers.
  if (Array.isArray(value)) return typeof value[0] === 'number' ? [] : value.flatMap(imagesIn);
  const isMessage = typeof value === 'object' && value !== null && 'values' in value;
  return isMessage ? imagesIn(value.values) : [];
}
