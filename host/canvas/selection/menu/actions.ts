import type { Content, Item } from '#drawing';
import * as pb from '#protocol';
import { sendEvent } from '../../../events';
import { textOfMessage } from '../../message-text';
import type { Desk } from '../../tools/desk';
import { withGathered } from '../groups';
import { addCopies } from './add-copies';
import { colored } from './colors';

/** What is selected, with all that was asked for before. */
function itemsOf({ page, selection }: Desk): readonly Item[] {
  page.history.finish();
  return selection.items;
}

export function deleteSelection(desk: Desk): void {
  const contents = itemsOf(desk).map(({ content }) => content);
  desk.page.changeAll(contents, () => undefined);
}

/** The next note or shape is of the colour that was picked for one last. */
export function colorSelection(desk: Desk, color: string): void {
  const { page, toolbar } = desk;
  const contents = itemsOf(desk).map(({ content }) => content);
  page.changeAll(contents, (content) => colored(content, color));
  const objects = contents.filter((content) => content instanceof pb.Magnet);
  const picked = new pb.ToolbarConfigs();
  if (objects.some((object) => object.hasPostIt())) picked.setPostItBgColor(color);
  if (objects.some((object) => object.hasShape())) picked.setShapeFillColor(color);
  const [note, shape] = [picked.getPostItBgColor(), picked.getShapeFillColor()];
  if (note) toolbar.setPostItBgColor(note);
  if (shape) toolbar.setShapeFillColor(shape);
  if (note || shape) sendEvent('onSetToolbarConfigs', textOfMessage(picked));
}

/** The address of the picture, if that alone is selected. */
export function selectedImage({ selection: { items } }: Desk): string | undefined {
  const content = items.length === 1 ? items[0]?.content : undefined;
  return content instanceof pb.Magnet ? content.getImage()?.getUri() : undefined;
}

/** The selection as it is to be copied. */
export const selectedContents = (desk: Desk): readonly Content[] =>
  withGathered(desk.page, itemsOf(desk)).map(({ content }) => content);

export const duplicateSelection = (desk: Desk): void => addCopies(desk, selectedContents(desk));
