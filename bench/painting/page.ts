/*
 * Sets up a painter and a viewport on a full page, and puts an object on globalThis through which
 * a measurement can open the page or run a deed by name. A deed yields a step that is called once
 * per frame; it moves the camera, draws live strokes or shifts lifted ones, while measureFrames
 * takes the times. Painter, viewport, page and drawers are shared by all deeds, so strokes drawn
 * in one are still there in the next.
 */
import '@fontsource/fira-sans/400.css';
import { type PageContent, strokeKey } from '#drawing';
import type * as pb from '#protocol';
import { Painter } from '../../host/canvas/painting/painter';
import { navigate } from '../../host/canvas/viewport/navigation';
import { Viewport } from '../../host/canvas/viewport/viewport';
import { type FrameTimes, measureFrames } from './frames';
import { addStroke, fullPage, PAGE_AREA, scribble } from './full-page';

/*
 * A full page to look at, and the measurements that `painting.bench.ts` calls on it.
 */

const FRAMES = 150;
/**
 * A fifth of FRAMES, so a measurement covers five whole strokes, and a drawer goes on in the next
 * one at the step where it stopped.
 */
const STROKE_FRAMES = 30;

const element = document.querySelector<HTMLElement>('#canvas');
if (!element) throw new Error('There is no place for the canvas.');
const painter = new Painter();
const viewport = new Viewport((camera) => painter.look(camera));
viewport.resize(element.clientWidth, element.clientHeight);
painter.attach(element);
navigate(element, viewport, { pans: () => true });
painter.background({ color: '#ffffff', grid: 'dots' });
const page = fullPage();

/** Somebody who draws one stroke after another. */
function drawer(place: number): (frame: number) => void {
  let stroke: pb.DrawPath.Stroke | undefined;
  return (frame) => {
    // People are seven frames apart, so that their strokes don't end in the same frame: the first
    // ends one at frame 29, the others at 22, 15 and 8.
    const step = (frame + place * 7) % STROKE_FRAMES;
    const { left, top } = viewport.seen;
    const at = [left + 100 + place * 200, top + 100 + ((frame * 11) % 600)] as const;
    // The second condition starts each new stroke; the first is for drawers whose count begins in
    // the middle of one. The number given to scribble leaves 100,000 for each place, so two
    // drawers don't share one.
    if (!stroke || step === 0) stroke = scribble(1e6 + place * 1e5 + frame, at, () => 0.6, 400);
    // A copy is shortened, so that the stroke itself keeps all its points for the end.
    const drawn = stroke.clone();
    const points = stroke.getPointsXYList();
    // The list holds x and y in turn, so the cut must fall on an even number. Of 800 entries, the
    // first step shows 2 * ceil(800 / 30 / 2) = 28, and the last all 800.
    drawn.setPointsXYList(
      points.slice(0, Math.ceil((points.length * (step + 1)) / STROKE_FRAMES / 2) * 2),
    );
    painter.live(`drawer ${place}`, drawn);
    if (step < STROKE_FRAMES - 1) return;
    // At the last step the finished stroke goes into the page, and the live one is taken away in
    // the same frame, so that it is neither missing nor shown twice.
    painter.change(page.apply(addStroke(stroke)));
    painter.live(`drawer ${place}`, undefined);
  };
}

const everybody = [0, 1, 2, 3].map(drawer);
const others = everybody.slice(1);
const all = (steps: readonly ((frame: number) => void)[]) => (frame: number) => {
  for (const step of steps) step(frame);
};

function mover(): (frame: number) => void {
  const keys = Array.from({ length: 500 }, (_, index) => strokeKey(index + 1));
  // Happens when the deed begins, before frames are timed, so the cost of lifting is not in the
  // figures.
  const lifted = painter.lift(keys);
  return (frame) => {
    const turn = frame / 20;
    // The last frame puts the strokes down, so that the next deed doesn't find them lifted. This
    // relies on measure asking for exactly FRAMES frames.
    if (frame === FRAMES - 1) return lifted.drop();
    lifted.transform({ a: 1, b: 0, c: 0, d: 1, e: 300 * Math.sin(turn), f: 200 * Math.cos(turn) });
  };
}

const pan = (frame: number) =>
  viewport.jump({ ...viewport.camera, x: frame * 9, y: 300 * Math.sin(frame / 20) });
/**
 * Swings between 0.3 and 3: at frame 0 the exponent is 0, and near frame 75 it is 1.
 */
const zoom = (frame: number) => viewport.zoomTo(0.3 * 10 ** ((1 - Math.cos(frame / 24)) / 2));

/** What is done, and how large the page appears; 0 for all of it. */
const deeds: Record<string, [zoom: number, begin: () => (frame: number) => void]> = {
  nothing: [1, () => () => {}],
  drawing: [1, () => all(everybody.slice(0, 1))],
  'drawing, four people': [1, () => all(everybody)],
  'drawing on the whole page, four people': [0, () => all(everybody)],
  panning: [1, () => pan],
  'panning, three others draw': [1, () => all([pan, ...others])],
  'panning the whole page': [0, () => pan],
  zooming: [1, () => zoom],
  'zooming, three others draw': [1, () => all([zoom, ...others])],
  'moving 500': [0, mover],
  'moving 500, three others draw': [0, () => all([mover(), ...others])],
};

async function measure(deed: string): Promise<FrameTimes> {
  // An unknown name is measured as doing nothing, at zoom 1.
  const [size, begin] = deeds[deed] ?? [1, () => () => {}];
  if (size === 0) viewport.show(PAGE_AREA);
  else viewport.jump({ x: 0, y: 0, zoom: size });
  // Waits until the page is painted at its new place, and then half a second after the deed has
  // begun, so that neither is counted as part of its frames.
  await painter.painted();
  const step = begin();
  await new Promise((resolve) => setTimeout(resolve, 500));
  return measureFrames(FRAMES, step);
}

/** Milliseconds until there is something to see, and until all of it is sharp. */
async function open(content: PageContent): Promise<[first: number, sharp: number]> {
  viewport.show(PAGE_AREA);
  const begun = performance.now();
  painter.show(content);
  let first = 0;
  const look = () => {
    if (isBlank()) requestAnimationFrame(look);
    else first = performance.now() - begun;
  };
  requestAnimationFrame(look);
  await painter.painted();
  const sharp = performance.now() - begun;
  // If painting ended before a frame could see the second canvas, first is still 0, and the time
  // of the sharp picture stands for both.
  return [first || sharp, sharp];
}

/** The first canvas is that of the live strokes. */
const isBlank = () => (element?.querySelectorAll('canvas').length ?? 0) < 2;

const bench = { deeds: Object.keys(deeds), measure, open: () => open(page) };
Object.assign(globalThis, { bench, painter, viewport, page });
export type PaintingBench = typeof bench;
