import * as pb from '#protocol';
import { type EditedPage, takesEdits } from './edited-page';

/** Takes away all strokes of the page, except those that are locked away or hidden. */
export function wipeStrokes(page: EditedPage): void {
  if (!page.newPlace()) return;
  const { content, history } = page;
  const wiped = content.layers.filter(
    (layer) =>
      takesEdits(layer) &&
      content.onLayer(layer.getId()).some((item) => !(item.content instanceof pb.Magnet)),
  );
  history.do(
    wiped.map((layer) => {
      const step = new pb.PageEventWipeDrawPaths().setLayerId(layer.getId());
      return new pb.PageEvent().setWipeDrawPaths(step);
    }),
  );
}

export function wipePage(page: EditedPage): void {
  const isEmpty = page.content.items.length === 0;
  if (isEmpty || !page.newPlace()) return;
  page.history.do([new pb.PageEvent().setWipePage(new pb.PageEventWipePage())]);
}
