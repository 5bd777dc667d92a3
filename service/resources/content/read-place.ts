import { FARTHEST } from '#drawing';
import type { Fields } from '../../http/fields';
import { badRequest } from '../../http/refusal';

/** How far something lies from the middle of a page, to one side. */
export function readPlace(body: Fields, name: string): number {
  const place = body.number(name);
  if (Math.abs(place) > FARTHEST) throw badRequest(`${name} lies beyond the page`);
  return place;
}
