import type { ImageFile } from '../image-files';
import type { FromWorker, PictureOrder, SceneChange, ToWorker } from '../messages';
import { addFonts, loadFonts } from './fonts';
import { Images } from './images';
import { paintPicture } from './picture';
import { Scene } from './scene';

/*
 * Paints pictures of pages, so that the page's own thread has only to put them together.
 */

/** Milliseconds that something waits for its images: one that hangs must not hold up everything. */
const PATIENCE = 2000;

const tell = (message: FromWorker, transfer: Transferable[] = []) =>
  self.postMessage(message, { transfer });

function newCanvas(settings: CanvasRenderingContext2DSettings) {
  const context = new OffscreenCanvas(1, 1).getContext('2d', settings);
  if (!context) throw new Error('This browser gives no canvas to paint on.');
  return context;
}

function setSize({ canvas }: OffscreenCanvasRenderingContext2D, { width, height }: PictureOrder) {
  if (canvas.width !== width) canvas.width = width;
  if (canvas.height !== height) canvas.height = height;
}

/** New ones for each picture would soon fill the memory, as browsers are slow to clear them away. */
const opaque = newCanvas({ alpha: false });
const seeThrough = newCanvas({ alpha: true });

const scene = new Scene();
const finding = new Map<number, (image: ImageFile | undefined) => void>();
let found = 0;

const images = new Images(
  (source) =>
    new Promise((resolve) => {
      found += 1;
      finding.set(found, resolve);
      tell({ kind: 'find', id: found, source });
    }),
  () => tell({ kind: 'arrived' }),
);

/** A change may have to wait for fonts, and what is to be painted after it waits for the change. */
let former = Promise.resolve();
self.addEventListener('message', ({ data }: MessageEvent<ToWorker>) => {
  if (data.kind !== 'found') {
    former = former.then(() => take(data));
    return;
  }
  finding.get(data.id)?.(data.image);
  finding.delete(data.id);
});

async function take(message: Exclude<ToWorker, { kind: 'found' }>): Promise<void> {
  switch (message.kind) {
    case 'fonts':
      return addFonts(message.fonts);
    case 'retry':
      return images.retry();
    case 'change':
      await loadFontsOf(message.change);
      await loadSuccessors(message.change);
      return scene.change(message.change);
    case 'paint':
      return attempt(message.id, () => {
        const context = message.order.background ? opaque : seeThrough;
        setSize(context, message.order);
        const isUnfinished = paintPicture(context, scene, images, message.order);
        const picture = context.canvas.transferToImageBitmap();
        const painting = { picture, version: scene.version, isUnfinished };
        tell({ kind: 'painted', id: message.id, painting }, [picture]);
      });
    case 'save':
      // Others need not wait until its images are there.
      attempt(message.id, async () => {
        const files = await save(message.orders, message.page);
        tell({ kind: 'saved', id: message.id, files });
      });
  }
}

async function attempt(id: number, work: () => void | Promise<void>): Promise<void> {
  try {
    await work();
  } catch (error) {
    tell({ kind: 'failed', id, reason: String(error) });
  }
}

async function save(
  orders: readonly PictureOrder[],
  page: SceneChange | undefined,
): Promise<readonly Blob[]> {
  const shown = page ? new Scene() : scene.copy();
  if (page) {
    await loadFontsOf(page);
    shown.change(page);
  }
  const files: Blob[] = [];
  for (const order of orders) {
    const context = newCanvas({ alpha: !order.background });
    setSize(context, order);
    if (paintPicture(context, shown, images, order)) {
      const isComplete = await images.settled(PATIENCE);
      if (!isComplete) void images.settled().then(() => tell({ kind: 'late' }));
      paintPicture(context, shown, images, order);
    }
    files.push(await context.canvas.convertToBlob());
  }
  return files;
}

/** An image that was sent to the service gets another address. It must not be gone for a moment. */
async function loadSuccessors(change: SceneChange): Promise<void> {
  const loads = scene
    .successors(change)
    .map(({ image, former }) => images.succeed(former, image.uri, image.width));
  if (loads.length === 0) return;
  const tooLate = new Promise((resolve) => setTimeout(resolve, PATIENCE));
  await Promise.race([Promise.all(loads), tooLate]);
}

async function loadFontsOf({ put = [] }: SceneChange): Promise<void> {
  const texts = put.flatMap(({ marks }) =>
    marks.map((mark) => (mark.kind === 'text' ? mark.text : '')),
  );
  await loadFonts(texts.join(''), () => tell({ kind: 'arrived' }));
}
