import { type Content, keyOf } from '#drawing';
import * as pb from '#protocol';
import { sendEvent } from '../../events';
import { copiesOf } from '../editing/copies';
import { textOfMessage } from '../message-text';
import type { Desk } from '../tools/desk';
import { colored } from './colors';
import { reshaped, STILL } from './reshape';

/** In points of the view: a copy must not hide what it was made of. */
const BESIDE = 24;

export function deleteSelection({ page, selection }: Desk): void {
  page.change(selection.items.map(({ content }) => ({ from: content })));
}

/** The next note or shape is of the colour that was picked for one last. */
export function colorSelection({ page, selection, toolbar }: Desk, color: string): void {
  const contents = selection.items.map(({ content }) => content);
  page.change(contents.map((from) => ({ from, to: colored(from, color) })));
  const objects = contents.filter((content) => content instanceof pb.Magnet);
  const picked = new pb.ToolbarConfigs();
  if (objects.some((object) => object.hasPostIt())) picked.setPostItBgColor(color);
  if (objects.some((object) => object.hasShape())) picked.setShapeFillColor(color);
  const [note, shape] = [picked.getPostItBgColor(), picked.getShapeFillColor()];
  if (note) toolbar.setPostItBgColor(note);
  if (shape) toolbar.setShapeFillColor(shape);
  if (note || shape) sendEvent('onSetToolbarConfigs', textOfMessage(picked));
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
