import * as pb from '#protocol';

/*
 * Edits travel as actions that name their page. The page keeps them as steps, which don't, and
 * which name some of their fields in another way.
 */
const names = {
  addDrawPath: 'updateCanvas',
  addLasso: 'addSelection',
  deleteLasso: 'deleteSelection',
  transformLasso: 'transformSelection',
  transformMagnets: 'transformMagnet',
  updateMagnets: 'updateMagnet',
  setBackground: 'updateCanvasBackground',
  backgroundMeta: 'meta',
};

/** An edit comes alone or in a batch. */
type Edit = pb.ComposerEvent | pb.BatchCanvasEvents.CanvasEvent;

/** An edit in the steps that its page keeps; none when the event changes nothing that stands there. */
export const stepsOf = (event: pb.ComposerEvent): pb.PageEvent[] =>
  (event.getBatchCanvasEvents()?.getEventsList() ?? [event]).flatMap((edit) => stepOf(edit) ?? []);

function stepOf(edit: Edit): pb.PageEvent | undefined {
  const step = pb.convert(edit.getPageEvent() ?? edit, pb.PageEvent, { names });
  // What is streamed passes by.
  const isKept = step.getActionCase() !== 0 && !step.hasStreamUpdate();
  return isKept ? step.setMessageId(edit.getMessageId()) : undefined;
}

/** The edit that brings a step to the others. */
export function editOf(pageId: string, step: pb.PageEvent): pb.ComposerEvent {
  const rules = { names, given: { pageId } };
  const edit = pb.convert(step, pb.ComposerEvent, rules);
  const isWhole = edit.getActionCase() !== 0 && !step.getUpdateMagnet()?.getSkipUndoRedo();
  if (isWhole) return edit;
  const event = pb.convert(step, pb.PbfPageEvent, rules);
  if (event.getActionCase() === 0) {
    const action = pb.convert(step, pb.PackedAction, rules);
    event.setPackedEvent(new pb.PageEventPacked().setActionsList([action]));
  }
  return edit.setPageEvent(event);
}
