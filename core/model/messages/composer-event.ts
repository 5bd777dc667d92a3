import * as pb from '#protocol';

let messageId = 1;

/** Unique for as long as the process lives. */
export const nextMessageId = (): number => messageId++;

interface ComposerActions {
  updateCanvas?: pb.UpdateCanvas;
  addMagnet?: pb.AddMagnet;
  deleteMagnet?: pb.DeleteMagnet;
  updateMagnet?: pb.UpdateMagnet;
  transformMagnet?: pb.TransformMagnet;
  setPageOrder?: pb.SetPageOrder;
  pagesSnapshot?: pb.PagesSnapshot;
  undo?: pb.Undo;
  redo?: pb.Redo;
  wipePage?: pb.WipePage;
  wipeDrawPaths?: pb.WipeDrawPaths;
  deleteSelection?: pb.DeleteSelection;
  transformSelection?: pb.TransformSelection;
  requestPages?: pb.RequestPages;
  updateCanvasBackground?: pb.UpdateCanvasBackground;
}

interface ComposerOptions {
  /** Without one, or with 0, the event takes the next identifier. */
  messageId?: number;
  noEcho?: boolean;
}

/** A change of a board's content, with the action that stands first in `ComposerActions`. */
export function makeComposerEvent(content: ComposerActions & ComposerOptions): pb.ComposerEvent {
  // An event holds the action that was set last.
  return new pb.ComposerEvent()
    .setMessageId(content.messageId || nextMessageId())
    .setNoAcceptedEcho(content.noEcho === true)
    .setUpdateCanvasBackground(content.updateCanvasBackground)
    .setRequestPages(content.requestPages)
    .setTransformSelection(content.transformSelection)
    .setDeleteSelection(content.deleteSelection)
    .setWipeDrawPaths(content.wipeDrawPaths)
    .setWipePage(content.wipePage)
    .setRedo(content.redo)
    .setUndo(content.undo)
    .setPagesSnapshot(content.pagesSnapshot)
    .setSetPageOrder(content.setPageOrder)
    .setTransformMagnet(content.transformMagnet)
    .setUpdateMagnet(content.updateMagnet)
    .setDeleteMagnet(content.deleteMagnet)
    .setAddMagnet(content.addMagnet)
    .setUpdateCanvas(content.updateCanvas);
}

/** Moves an event to another page; yields its action, or nothing when it names no page. */
export function updateComposerEvent(event: pb.ComposerEvent, pageId: string) {
  const action =
    event.getUpdateCanvas() ??
    event.getAddMagnet() ??
    event.getDeleteMagnet() ??
    event.getUpdateMagnet() ??
    event.getTransformMagnet() ??
    event.getSetPageOrder() ??
    event.getUndo() ??
    event.getRedo() ??
    event.getWipePage() ??
    event.getWipeDrawPaths() ??
    event.getDeleteSelection() ??
    event.getTransformSelection() ??
    event.getAddSelection() ??
    event.getUpdateCanvasBackground() ??
    event.getPageEvent();
  action?.setPageId(pageId);
  return action;
}
