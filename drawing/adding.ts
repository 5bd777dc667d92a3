import * as pb from '#protocol';
import type { Content } from './item';

/** The steps that put these things on a page, one after the other. */
export const addingSteps = (contents: readonly Content[]): pb.PageEvent[] =>
  contents.map((content) =>
    content instanceof pb.Magnet
      ? new pb.PageEvent().setAddMagnet(new pb.PageEventAddMagnet().setMagnet(content))
      : new pb.PageEvent().setAddDrawPath(
          new pb.PageEventAddDrawPath().setDrawPath(new pb.DrawPath().setStrokesList([content])),
        ),
  );
