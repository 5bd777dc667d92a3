import { type Content, keyOf } from '#drawing';
import { copiesOf } from '../editing/copies';
import type { Desk } from '../tools/desk';
import { colored } from './colors';
import { reshaped, STILL } from './reshape';

/** In points of the view: a copy must not hide what it was made of. */
const BESIDE = 24;

export function deleteSelection({ page, selection }: Desk): void {
  page.change(selection.items.map(({ content }) => ({ from: content })));
}

export function colorSelection({ page, selection }: Desk, color: string): void {
  page.change(
    selection.items.map(({ content }) => ({ from: content, to: colored(content, color) })),
  );
}

/** Puts copies on top of the active layer, and selects them. */
export function addCopies(desk: Desk, contents: readonly Content[], by = BESIDE): void {
  const place = desk.page.newPlace();
  if (!place) return;
  const way = by / desk.viewport.camera.zoom;
  const copies = copiesOf(contents).map((copy, index) =>
    reshaped(copy, { ...STILL, by: [way, way] })
      .setLayerId(place.layerId)
      .setOrder(place.order + index),
  );
  desk.page.change(copies.map((to) => ({ to })));
  desk.selection.choose(copies.map(keyOf));
}

export const duplicateSelection = (desk: Desk): void =>
  addCopies(
    desk,
    desk.selection.items.map(({ content }) => content),
  );
