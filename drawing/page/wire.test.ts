/*
 * Checks that edits in their various forms become the steps a page keeps. Each row fills in an
 * edit and the step expected of it; the test body then runs the edit alone, inside a batch, and
 * lastly turns the step into an edit and back. The steps carry no page id, while the edits do.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { editOf, stepsOf } from './wire';

const stroke = new pb.DrawPath.Stroke().setId(3).setPointsXYList([1, 2]);
const drawPath = new pb.DrawPath().setStrokesList([stroke]);
const note = new pb.PostIt().setWidth(100);

// A row holds its title and two functions that fill the message they are given; what they return
// is ignored. The long magnet id in the first row is 2^53 + 1, which a JavaScript number would
// round to 9007199254740992, so it has to stay text throughout.
test.each<[string, (event: pb.ComposerEvent) => unknown, (step: pb.PageEvent) => unknown]>([
  [
    'a change of an object, with its transform',
    (event) =>
      event.setUpdateMagnet(
        new pb.UpdateMagnet()
          .setPageId('p')
          .setMagnetId('9007199254740993')
          .setTransform(new pb.TransformMagnet().setTransId('t').setMask(-1).setLayerList([-1, 2]))
          .setPostIt(note),
      ),
    (step) =>
      step.setUpdateMagnet(
        new pb.PageEventUpdateMagnet()
          .setMagnetId('9007199254740993')
          .setTransform(
            new pb.PageEventTransformMagnet().setTransId('t').setMask(-1).setLayerList([-1, 2]),
          )
          .setPostIt(note),
      ),
  ],
  [
    'a moved selection',
    (event) =>
      event.setTransformSelection(
        new pb.TransformSelection()
          .setPageId('p')
          .setTransformMagnetList([new pb.TransformMagnet().setMagnetId('1').setPositionX(5)])
          .setUpdateMagnetList([new pb.UpdateMagnet().setMagnetId('2').setPostIt(note)])
          .setDrawPath(drawPath)
          .setAffectedLayersList(['4']),
      ),
    (step) =>
      step.setTransformLasso(
        new pb.PageEventTransformLasso()
          .setTransformMagnetsList([
            new pb.PageEventTransformMagnet().setMagnetId('1').setPositionX(5),
          ])
          .setUpdateMagnetsList([new pb.PageEventUpdateMagnet().setMagnetId('2').setPostIt(note)])
          .setDrawPath(drawPath)
          .setAffectedLayersList(['4']),
      ),
  ],
  [
    'a background',
    (event) =>
      event.setUpdateCanvasBackground(
        new pb.UpdateCanvasBackground()
          .setPageId('p')
          .setImageId('i')
          .setMeta(new pb.BackgroundMeta().setColor('#FFFFFF')),
      ),
    (step) =>
      step.setSetBackground(
        new pb.PageEventSetBackground()
          .setImageId('i')
          .setBackgroundMeta(new pb.BackgroundMeta().setColor('#FFFFFF')),
      ),
  ],
  [
    'a wiped page',
    (event) => event.setWipePage(new pb.WipePage().setPageId('p')),
    (step) => step.setWipePage(new pb.PageEventWipePage()),
  ],
  [
    'an event of the page itself',
    (event) =>
      event.setPageEvent(
        new pb.PbfPageEvent()
          .setPageId('p')
          .setDamageRecord(new pb.PageDamageRecord())
          .setAddDrawPath(new pb.PageEventAddDrawPath().setDrawPath(drawPath)),
      ),
    (step) => step.setAddDrawPath(new pb.PageEventAddDrawPath().setDrawPath(drawPath)),
  ],
])('%s is kept as the page keeps it', (_, edit, step) => {
  // The message id is set outside the rows, on both sides, because stepsOf takes it over from the
  // edit.
  const event = new pb.ComposerEvent().setMessageId(6);
  edit(event);
  const expected = new pb.PageEvent().setMessageId(6);
  step(expected);
  expect(stepsOf(event)).toEqual([expected]);

  // The same edit in a batch stands under other numbers.
  const batched = new pb.BatchCanvasEvents.CanvasEvent().setMessageId(6);
  // The cast is only for the type checker: a row calls nothing but setters, which the batched
  // message has under the same names.
  edit(batched as unknown as pb.ComposerEvent);
  const batch = new pb.ComposerEvent().setBatchCanvasEvents(
    new pb.BatchCanvasEvents().setEventsList([batched]),
  );
  // The batch itself gets no message id here, so the 6 can only come from the event within it.
  expect(stepsOf(batch)).toEqual([expected]);

  // Only the step must come back the same. The edit between may take another form than the row
  // began with, as editOf chooses it from the step alone.
  expect(stepsOf(editOf('p', expected))).toEqual([expected]);
});
