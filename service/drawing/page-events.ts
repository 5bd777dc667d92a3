/*
 * Works out what stands on a page by replaying its events from the first to the last. A first pass
 * finds the steps that are undone, a second applies the others to a Canvas, whose drawing getter
 * then sorts the result by layer and order. The finished drawing is kept per page together with
 * the number of events it was made from. Events must therefore only be appended: a change that
 * leaves their number the same would not be noticed.
 */
import * as pb from '#protocol';
import type { Page } from '../records/pages';
import type { Drawing, Item } from './drawing';

/** A page keeps the steps in which it was drawn; this is what stands on it after all of them. */
export function drawingOf(page: Page): Drawing {
  const known = results.get(page);
  if (known?.steps === page.events.length) return known.drawing;
  const drawing = replay(page.events);
  results.set(page, { steps: page.events.length, drawing });
  return drawing;
}

/**
 * Held weakly, so a kept drawing goes away with its page.
 */
const results = new WeakMap<Page, { readonly steps: number; readonly drawing: Drawing }>();

/** The steps that draw it anew. */
export const eventsFor = (drawing: Drawing): pb.PageEvent[] =>
  drawing.map((item) =>
    item instanceof pb.Magnet
      ? new pb.PageEvent().setAddMagnet(new pb.PageEventAddMagnet().setMagnet(item))
      : new pb.PageEvent().setAddDrawPath(
          new pb.PageEventAddDrawPath().setDrawPath(new pb.DrawPath().setStrokesList([item])),
        ),
  );

/** Every sender counts its own messages. */
const stepName = (event: pb.PageEvent, messageId: number) => `${event.getGuestId()} ${messageId}`;

function replay(events: readonly pb.PageEvent[]): Drawing {
  // The whole list is read before anything is drawn, because an undo comes after the step it
  // names. The last word counts: step 5, undo 5, redo 5 leaves step 5 drawn.
  const undone = new Set<string>();
  for (const event of events) {
    const undo = event.getUndo();
    const redo = event.getRedo();
    if (undo) undone.add(stepName(event, undo.getMessageId()));
    if (redo) undone.delete(stepName(event, redo.getMessageId()));
  }
  const canvas = new Canvas();
  for (const event of events) {
    if (!undone.has(stepName(event, event.getMessageId()))) canvas.apply(event);
  }
  return canvas.drawing;
}

/** Everything that can stand in an event and in a packed one. */
type Step = pb.PageEvent | pb.PackedAction;

/**
 * Sorts a copy. Items of equal order keep the order in which they came.
 */
const inOrder = <Stacked extends { getOrder(): number }>(stack: Iterable<Stacked>) =>
  [...stack].sort((a, b) => a.getOrder() - b.getOrder());

class Canvas {
  readonly #magnets = new Map<string, pb.Magnet>();
  readonly #strokes = new Map<number, pb.DrawPath.Stroke>();
  /** No step adds the first two. */
  readonly #layers = new Map(
    [-1, 0].map((place) => {
      const id = String(place);
      return [id, new pb.CanvasLayer().setId(id).setOrder(place).setIsVisible(true)];
    }),
  );

  get drawing(): Drawing {
    // Items are sorted once and then shared out to the visible layers. An item whose layer does
    // not exist stays in its map unseen, and appears if a layer with that id is added later.
    const items = inOrder<Item>([...this.#magnets.values(), ...this.#strokes.values()]);
    return inOrder(this.#layers.values())
      .filter((layer) => layer.getIsVisible())
      .flatMap((layer) => items.filter((item) => item.getLayerId() === layer.getId()));
  }

  apply(event: pb.PageEvent): void {
    // Packed actions come before the event's own fields, so the event has the last word on an
    // object that both touch.
    for (const action of event.getPackedEvent()?.getActionsList() ?? []) this.#applyStep(action);
    this.#applyStep(event);
    this.#draw(event.getAddDrawPath()?.getDrawPath());
    const moved = event.getTransformLasso();
    if (moved) {
      this.#draw(moved.getDrawPath());
      for (const transform of moved.getTransformMagnetsList()) this.#transform(transform);
      for (const update of moved.getUpdateMagnetsList()) this.#update(update);
    }
    // Standing after the drawing steps, a wipe also removes what the same event added. Layers
    // stay.
    if (event.hasWipePage()) {
      this.#magnets.clear();
      this.#strokes.clear();
    }
    const layer = event.getUpdateLayer()?.getLayer();
    // Somebody else may have deleted it meanwhile.
    if (layer && this.#layers.has(layer.getId())) this.#layers.set(layer.getId(), layer);
    const wiped = event.getWipeDrawPaths();
    if (wiped) {
      // Only the strokes of that layer go; its magnets remain.
      this.#erase(
        [...this.#strokes.values()].filter((each) => each.getLayerId() === wiped.getLayerId()),
      );
    }
  }

  #applyStep(step: Step) {
    this.#add(step.getAddMagnet());
    this.#transform(step.getTransformMagnet());
    this.#update(step.getUpdateMagnet());
    const deleted = step.getDeleteMagnet();
    if (deleted) this.#magnets.delete(deleted.getMagnetId());
    for (const id of step.getDeleteDrawPaths()?.getPathIdsList() ?? []) this.#strokes.delete(id);
    const added = step.getAddLasso();
    for (const each of added?.getAddMagnetsList() ?? []) this.#add(each);
    this.#draw(added?.getDrawPath());
    const cut = step.getDeleteLasso();
    for (const id of cut?.getMagnetIdsList() ?? []) this.#magnets.delete(id);
    // Only the ids of the strokes in the message matter here, not their points.
    this.#erase(cut?.getDrawPath()?.getStrokesList() ?? []);
    const layer = step.getAddLayer()?.getLayer();
    if (layer) this.#layers.set(layer.getId(), layer);
    const dropped = step.getDeleteLayer();
    // The layer's magnets and strokes are not deleted with it; without a layer they are just no
    // longer drawn.
    if (dropped) this.#layers.delete(dropped.getLayerId());
  }

  #draw(path: pb.DrawPath | undefined) {
    for (const stroke of path?.getStrokesList() ?? []) this.#strokes.set(stroke.getId(), stroke);
  }

  #erase(strokes: readonly pb.DrawPath.Stroke[]) {
    for (const stroke of strokes) this.#strokes.delete(stroke.getId());
  }

  #add(added: pb.PageEventAddMagnet | undefined) {
    const magnet = added?.getMagnet();
    if (magnet) this.#magnets.set(magnet.getMagnetId(), magnet);
  }

  /** Events are shared with those who received them: a changed object is a new one. */
  #change(magnetId: string, change: (magnet: pb.Magnet) => void) {
    const magnet = this.#magnets.get(magnetId)?.clone();
    // Another sender may have deleted the object; a change to it is then dropped without an error.
    if (!magnet) return;
    change(magnet);
    this.#magnets.set(magnetId, magnet);
  }

  #transform(transform: pb.PageEventTransformMagnet | undefined) {
    if (!transform) return;
    const { Mask } = pb.PageEventTransformMagnet;
    // The mask tells which fields count, so that a position of 0 can be told from one that was not
    // sent.
    const has = (flag: number) => (transform.getMask() & flag) !== 0;
    this.#change(transform.getMagnetId(), (magnet) => {
      if (has(Mask.POSITION)) {
        magnet.setPositionX(transform.getPositionX()).setPositionY(transform.getPositionY());
      }
      if (has(Mask.ROTATION)) magnet.setRotation(transform.getRotation());
      if (has(Mask.SCALE)) magnet.setScale(transform.getScale());
      if (has(Mask.LAYER)) {
        // The list holds the layer and then the order: [-1, 10] means layer "-1" at order 10.
        // Layer ids are strings, hence the conversion.
        const [layerId = 0, order = 0] = transform.getLayerList();
        magnet.setLayerId(String(layerId)).setOrder(order);
      }
    });
  }

  #update(update: pb.PageEventUpdateMagnet | undefined) {
    if (!update) return;
    // The transform goes first and names its magnet itself. The change after it clones the object
    // as the transform left it, so both take effect. Of the contents only the first one present is
    // set.
    this.#transform(update.getTransform());
    this.#change(update.getMagnetId(), (magnet) => {
      if (update.hasImage()) magnet.setImage(update.getImage());
      else if (update.hasPostIt()) magnet.setPostIt(update.getPostIt());
      else if (update.hasText()) magnet.setText(update.getText());
      else if (update.hasShape()) magnet.setShape(update.getShape());
      else if (update.hasConnector()) magnet.setConnector(update.getConnector());
      else if (update.hasSection()) magnet.setSection(update.getSection());
    });
  }
}
