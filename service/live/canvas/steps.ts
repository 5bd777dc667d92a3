import * as pb from '#protocol';
import { INLINE, type Renumbering, renumber } from './wire-fields';

/*
 * Edits travel as actions that name their page. The page keeps them as events that don't, but
 * hold the same content under mostly the same names.
 */

interface Fields {
  readonly fields: Readonly<Record<string, number>>;
}

const sameNames = (from: Fields, to: Fields): Renumbering =>
  Object.fromEntries(
    Object.entries(from.fields).flatMap(([name, field]) => {
      const target = to.fields[name];
      return target === undefined ? [] : [[field, target]];
    }),
  );

const { fields: update } = pb.UpdateMagnet;
const { fields: transformAll } = pb.TransformSelection;
const { fields: add } = pb.AddSelection;
const { fields: background } = pb.UpdateCanvasBackground;
const { fields: events } = pb.PageEvent;

const TRANSFORM = sameNames(pb.TransformMagnet, pb.PageEventTransformMagnet);
const UPDATE: Renumbering = {
  ...sameNames(pb.UpdateMagnet, pb.PageEventUpdateMagnet),
  [update.transform]: [pb.PageEventUpdateMagnet.fields.transform, TRANSFORM],
};
const ADD = sameNames(pb.AddMagnet, pb.PageEventAddMagnet);

const EVENT_OF = {
  updateCanvas: [events.addDrawPath, sameNames(pb.UpdateCanvas, pb.PageEventAddDrawPath)],
  addMagnet: [events.addMagnet, ADD],
  deleteMagnet: [events.deleteMagnet, sameNames(pb.DeleteMagnet, pb.PageEventDeleteMagnet)],
  updateMagnet: [events.updateMagnet, UPDATE],
  transformMagnet: [events.transformMagnet, TRANSFORM],
  undo: [events.undo, sameNames(pb.Undo, pb.PageEventUndo)],
  redo: [events.redo, sameNames(pb.Redo, pb.PageEventRedo)],
  wipePage: [events.wipePage, {}],
  wipeDrawPaths: [events.wipeDrawPaths, sameNames(pb.WipeDrawPaths, pb.PageEventWipeDrawPaths)],
  deleteSelection: [events.deleteLasso, sameNames(pb.DeleteSelection, pb.PageEventDeleteLasso)],
  transformSelection: [
    events.transformLasso,
    {
      ...sameNames(pb.TransformSelection, pb.PageEventTransformLasso),
      [transformAll.transformMagnetList]: [
        pb.PageEventTransformLasso.fields.transformMagnetsList,
        TRANSFORM,
      ],
      [transformAll.updateMagnetList]: [
        pb.PageEventTransformLasso.fields.updateMagnetsList,
        UPDATE,
      ],
    },
  ],
  addSelection: [
    events.addLasso,
    {
      ...sameNames(pb.AddSelection, pb.PageEventAddLasso),
      [add.addMagnetsList]: [pb.PageEventAddLasso.fields.addMagnetsList, ADD],
    },
  ],
  updateCanvasBackground: [
    events.setBackground,
    {
      ...sameNames(pb.UpdateCanvasBackground, pb.PageEventSetBackground),
      [background.meta]: pb.PageEventSetBackground.fields.backgroundMeta,
    },
  ],
  // An event already, though numbered its own way.
  pageEvent: [INLINE, sameNames(pb.PbfPageEvent, pb.PageEvent)],
} satisfies Record<string, Renumbering[number]>;

type Edit = keyof typeof EVENT_OF;

/** Each of the two messages that carry edits has its own numbers for them. */
const carriedBy = (carrier: Readonly<Record<Edit | 'messageId', number>>): Renumbering => ({
  ...Object.fromEntries(
    Object.entries(EVENT_OF).map(([edit, event]) => [carrier[edit as Edit], event]),
  ),
  [carrier.messageId]: events.messageId,
});

const SINGLE = carriedBy(pb.ComposerEvent.fields);
const BATCHED = carriedBy(pb.BatchCanvasEvents.CanvasEvent.fields);

/** Whether the event changes what stands on a page. */
export const isEdit = (event: pb.ComposerEvent) =>
  event.hasBatchCanvasEvents() || event.getActionCase() in SINGLE;

/** An edit, given also as it came, in the steps that its page keeps. */
export function stepsOf(event: pb.ComposerEvent, bytes: Uint8Array): pb.PageEvent[] {
  const batch = event.getBatchCanvasEvents();
  const steps = batch
    ? batch.getEventsList().map((each) => renumber(each.serializeBinary(), BATCHED))
    : [renumber(bytes, SINGLE)];
  return steps.map((step) => pb.PageEvent.deserializeBinary(step));
}
