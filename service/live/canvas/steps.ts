/*
 * Translates what a client sends as an edit into the events that a page keeps. stepsOf takes a
 * batch apart, has stepOf turn each edit into one step and gives the step the message id of its
 * edit. Actions with a message type of their own are copied field by field, the magnets of a
 * selection by the same helpers as single ones. An edit that already holds a page event takes
 * another path: ownStep moves its bytes to a new field number. What matches nothing comes out as
 * undefined and vanishes from the list.
 */
import { BinaryWriter, WireType } from '@bufbuild/protobuf/wire';
import * as pb from '#protocol';
import { contentOf } from './content-of';

/*
 * Edits travel as actions that name their page. The page keeps them as events, which don't.
 */

/** An edit comes alone or in a batch. */
type Edit = pb.ComposerEvent | pb.BatchCanvasEvents.CanvasEvent;

/** An edit in the steps that its page keeps; none when the event changes nothing that stands there. */
export const stepsOf = (event: pb.ComposerEvent): pb.PageEvent[] =>
  (event.getBatchCanvasEvents()?.getEventsList() ?? [event]).flatMap(
    (edit) => stepOf(edit)?.setMessageId(edit.getMessageId()) ?? [],
  );

/**
 * Tries one kind of action after the other; the first that is present decides. The message id is
 * still missing from the result, since stepsOf sets it for all kinds alike.
 */
function stepOf(edit: Edit): pb.PageEvent | undefined {
  const step = new pb.PageEvent();

  const drawn = edit.getUpdateCanvas();
  if (drawn) {
    return step.setAddDrawPath(new pb.PageEventAddDrawPath().setDrawPath(drawn.getDrawPath()));
  }
  const wiped = edit.getWipeDrawPaths();
  if (wiped) {
    return step.setWipeDrawPaths(new pb.PageEventWipeDrawPaths().setLayerId(wiped.getLayerId()));
  }
  // Only the presence counts here, because nothing from the action goes into the step.
  if (edit.hasWipePage()) return step.setWipePage(new pb.PageEventWipePage());

  const undo = edit.getUndo();
  if (undo) return step.setUndo(new pb.PageEventUndo().setMessageId(undo.getMessageId()));
  const redo = edit.getRedo();
  if (redo) return step.setRedo(new pb.PageEventRedo().setMessageId(redo.getMessageId()));

  const background = edit.getUpdateCanvasBackground();
  if (background) {
    return step.setSetBackground(
      new pb.PageEventSetBackground()
        .setImageId(background.getImageId())
        .setBackgroundMeta(background.getMeta()),
    );
  }
  // An event in page form is final: if ownStep finds no counterpart, magnets and selections are
  // not tried. Otherwise both helpers get the same empty step, which stays untouched until one of
  // them finds its action.
  const event = edit.getPageEvent();
  return event ? ownStep(event) : (magnetStep(step, edit) ?? selectionStep(step, edit));
}

function magnetStep(step: pb.PageEvent, edit: Edit): pb.PageEvent | undefined {
  const added = edit.getAddMagnet();
  if (added) return step.setAddMagnet(addMagnet(added));
  const deleted = edit.getDeleteMagnet();
  if (deleted) {
    return step.setDeleteMagnet(new pb.PageEventDeleteMagnet().setMagnetId(deleted.getMagnetId()));
  }
  const updated = edit.getUpdateMagnet();
  if (updated) return step.setUpdateMagnet(updateMagnet(updated));
  const transformed = edit.getTransformMagnet();
  // Undefined when there is no such action either, which lets stepOf go on to selectionStep.
  return transformed && step.setTransformMagnet(transformMagnet(transformed));
}

function selectionStep(step: pb.PageEvent, edit: Edit): pb.PageEvent | undefined {
  const added = edit.getAddSelection();
  if (added) {
    return step.setAddLasso(
      new pb.PageEventAddLasso()
        .setAddMagnetsList(added.getAddMagnetsList().map(addMagnet))
        .setDrawPath(added.getDrawPath()),
    );
  }
  const deleted = edit.getDeleteSelection();
  if (deleted) {
    return step.setDeleteLasso(
      new pb.PageEventDeleteLasso()
        .setMagnetIdsList(deleted.getMagnetIdsList())
        .setDrawPath(deleted.getDrawPath())
        .setAffectedLayersList(deleted.getAffectedLayersList()),
    );
  }
  const transformed = edit.getTransformSelection();
  return (
    transformed &&
    step.setTransformLasso(
      new pb.PageEventTransformLasso()
        .setTransformMagnetsList(transformed.getTransformMagnetList().map(transformMagnet))
        .setDrawPath(transformed.getDrawPath())
        .setUpdateMagnetsList(transformed.getUpdateMagnetList().map(updateMagnet))
        .setAffectedLayersList(transformed.getAffectedLayersList()),
    )
  );
}

const addMagnet = (added: pb.AddMagnet) => new pb.PageEventAddMagnet().setMagnet(added.getMagnet());

const transformMagnet = (transformed: pb.TransformMagnet) =>
  new pb.PageEventTransformMagnet()
    .setMagnetId(transformed.getMagnetId())
    .setTransId(transformed.getTransId())
    .setMask(transformed.getMask())
    .setPositionX(transformed.getPositionX())
    .setPositionY(transformed.getPositionY())
    .setRotation(transformed.getRotation())
    .setScale(transformed.getScale())
    .setIsLocked(transformed.getIsLocked())
    .setLayerList(transformed.getLayerList());

/**
 * Takes over at most one kind of content, in the order of the checks: an update with both an image
 * and a text keeps the image alone. Without content, the id and perhaps a transform remain.
 */
function updateMagnet(updated: pb.UpdateMagnet): pb.PageEventUpdateMagnet {
  const transformed = updated.getTransform();
  const step = new pb.PageEventUpdateMagnet()
    .setMagnetId(updated.getMagnetId())
    .setTransform(transformed && transformMagnet(transformed));
  if (updated.hasImage()) return step.setImage(updated.getImage());
  if (updated.hasPostIt()) return step.setPostIt(updated.getPostIt());
  if (updated.hasText()) return step.setText(updated.getText());
  if (updated.hasShape()) return step.setShape(updated.getShape());
  if (updated.hasConnector()) return step.setConnector(updated.getConnector());
  return updated.hasSection() ? step.setSection(updated.getSection()) : step;
}

/**
 * Both message types know an action by the same name but may number it differently, so the name
 * leads from one number to the other.
 */
const { ActionCase } = pb.PbfPageEvent;
const ownNames = Object.keys(ActionCase) as (keyof typeof ActionCase)[];

/** An event of the page already, though numbered in another way. */
function ownStep(event: pb.PbfPageEvent): pb.PageEvent | undefined {
  const number = event.getActionCase();
  const name = ownNames.find((each) => ActionCase[each] === number);
  // ACTION_NOT_SET is a name in the list too, so the search finds it and it needs a check of its
  // own.
  if (!name || number === ActionCase.ACTION_NOT_SET) return undefined;
  // Writes a message with a single field by hand. If an action had number 3 in the incoming event
  // and 7 in the page's, the content of field 3 would be written behind a tag for field 7, without
  // being decoded in between.
  const step = new BinaryWriter()
    .tag(pb.PageEvent.ActionCase[name], WireType.LengthDelimited)
    .bytes(contentOf(event.serializeBinary(), number));
  return pb.PageEvent.deserializeBinary(step.finish());
}
