import { base64Encode } from '@bufbuild/protobuf/wire';
import { type Content, isTooLong, sizeOf } from '#drawing';
import * as pb from '#protocol';
import { roomOn } from '../editing/bounds';
import { embedPictures } from '../images/embed-pictures';
import type { ImageImport } from '../images/image-import';
import { showNotice } from '../pages';
import { selectedContents } from '../selection/menu/actions';
import { addCopies } from '../selection/menu/add-copies';
import { textOf } from '../text/object-text';
import type { Desk } from '../tools';
import { newObject, put } from '../tools/objects/new-objects';
import { middle } from '../viewport/camera';

/** By this the canvas knows its own among all that can be copied on a device. */
const KIND = 'application/x-plim-canvas';
const TEXT_SIZE = 24;
/** Some sixty letters: longer lines are hard to read. */
const COLUMN = 640;
/** At the upper edge of the view, where the bars of the application stand; in points. */
const MARGIN = 96;

interface Place {
  readonly images: ImageImport;
  /** The page on show, as far as it may be changed and nothing covers it. */
  desk(): Desk | undefined;
}

/** Copies what is selected, and puts on the page what was copied here or elsewhere. */
export function shareClipboard({ images, desk: find }: Place): void {
  /** Texts are copied and pasted in their fields. */
  const on = (name: 'copy' | 'cut' | 'paste', work: (desk: Desk, data: DataTransfer) => boolean) =>
    document.addEventListener(name, (event) => {
      const isText = event.target instanceof Element && event.target.matches('input, textarea');
      const isWords = name !== 'paste' && String(window.getSelection()) !== '';
      const desk = isText || isWords ? undefined : find();
      if (desk && event.clipboardData && work(desk, event.clipboardData)) event.preventDefault();
    });

  on('copy', copy);
  on('cut', (desk, data) => {
    // With a marker active, the keys aren't meant for the objects that were selected before it.
    const hasCopied = !desk.markers.active && copy(desk, data);
    // What lies on a section is copied with it, and would otherwise be there twice.
    if (hasCopied) desk.page.changeAll(selectedContents(desk), () => undefined);
    return hasCopied;
  });
  on('paste', (desk, data) => {
    const own = data.getData(KIND);
    const pictures = [...data.files].filter(({ type }) => type.startsWith('image/'));
    const words = data.getData('text/plain').trim();
    if (own) addOwn(desk, contentsIn(pb.ClipboardInfo.deserializeBinary(own)));
    else if (pictures.length > 0) void images.add(pictures);
    else if (isTooLong(words)) showNotice('tooLarge');
    else if (words) addText(desk, words);
    return true;
  });
}

function addOwn(desk: Desk, contents: readonly Content[]) {
  addCopies(desk, contents);
  // They may come from a board of the service, which keeps pictures for its own boards alone.
  const { page } = desk.page;
  if (page.needsPicture) void embedPictures(page, selectedContents(desk));
}

function copy(desk: Desk, data: DataTransfer): boolean {
  const contents = selectedContents(desk);
  if (contents.length === 0) return false;
  const magnets = contents.filter((content) => content instanceof pb.Magnet);
  const strokes = contents.filter((content) => content instanceof pb.DrawPath.Stroke);
  const added = new pb.PageEventAddLasso()
    .setAddMagnetsList(magnets.map((magnet) => new pb.PageEventAddMagnet().setMagnet(magnet)))
    .setDrawPath(new pb.DrawPath().setStrokesList(strokes));
  const info = new pb.ClipboardInfo()
    .setBoardId(desk.page.page.boardId)
    .setPageId(desk.page.page.pageId)
    .setPageEvent(new pb.PageEvent().setAddLasso(added));
  data.setData(KIND, base64Encode(info.serializeBinary()));
  data.setData(
    'text/plain',
    magnets
      .map((magnet) => textOf(magnet).getContent())
      .join('\n')
      .trim(),
  );
  return true;
}

/** The lowest first. */
function contentsIn(info: pb.ClipboardInfo): Content[] {
  const added = info.getPageEvent()?.getAddLasso();
  return [
    ...(added?.getAddMagnetsList() ?? []).flatMap((each) => each.getMagnet() ?? []),
    ...(added?.getDrawPath()?.getStrokesList() ?? []),
  ].toSorted((a, b) => a.getOrder() - b.getOrder());
}

function addText(desk: Desk, words: string): void {
  const place = desk.page.newPlace();
  if (!place) return;
  const { viewport, bounds } = desk;
  const text = new pb.Text().setContent(words).setFontSize(TEXT_SIZE);
  const magnet = newObject(desk, place, viewport.toPage(middle(viewport.clear))).setText(text);
  const column = Math.min(COLUMN, roomOn(bounds)[0] / magnet.getScale());
  if (sizeOf(magnet)[0] > column) text.setWidth(column);
  // Of a long text the beginning is to be seen.
  const [, top] = viewport.toPage([0, viewport.clear.top + MARGIN]);
  const half = (sizeOf(magnet)[1] / 2) * magnet.getScale();
  put(desk, magnet.setPositionY(Math.max(magnet.getPositionY(), top + half)));
  desk.selection.choose([magnet.getMagnetId()]);
}
