import { inLanguage } from '../in-language';

interface Scene {
  readonly names: readonly [english: string, chinese: string];
  readonly sky: readonly [above: string, below: string];
  /** The sun or the moon: its place and size in parts of the picture. */
  readonly light: readonly [x: number, y: number, size: number, color: string];
  /** Hills, from the farthest to the nearest. */
  readonly hills: readonly string[];
  readonly shape: number;
}

const WIDTH = 1600;
const HEIGHT = 1200;

/** Landscapes that stand for the photos on a device. */
const scenes: readonly Scene[] = [
  {
    names: ['Morning in the hills', '山间清晨'],
    sky: ['#8ec5e8', '#fde8d0'],
    light: [0.7, 0.42, 0.07, '#fffbe8'],
    hills: ['#b9cfd6', '#88aeb3', '#5b8a86', '#2f5d56'],
    shape: 1,
  },
  {
    names: ['Evening by the sea', '海边黄昏'],
    sky: ['#4b3f72', '#ffb07c'],
    light: [0.35, 0.56, 0.09, '#ffe3a8'],
    hills: ['#c9727a', '#8c4a6b', '#4d2f57'],
    shape: 5,
  },
  {
    names: ['Winter forest', '冬日森林'],
    sky: ['#c3d7e8', '#f4f7fa'],
    light: [0.2, 0.3, 0.05, '#ffffff'],
    hills: ['#dce6ee', '#b3c6d4', '#7f9bb0', '#476579'],
    shape: 9,
  },
  {
    names: ['Desert at noon', '正午沙漠'],
    sky: ['#4da3d4', '#d8eef2'],
    light: [0.8, 0.2, 0.06, '#fff6d0'],
    hills: ['#f3d3a2', '#e5b170', '#c98746', '#9c5f2c'],
    shape: 3,
  },
  {
    names: ['Night over the lake', '湖上夜色'],
    sky: ['#0e1730', '#39517e'],
    light: [0.62, 0.25, 0.045, '#f4f1de'],
    hills: ['#2b3f66', '#1c2c4c', '#101b33'],
    shape: 7,
  },
  {
    names: ['Spring meadow', '春日草地'],
    sky: ['#76c0ea', '#eaf7e4'],
    light: [0.25, 0.24, 0.055, '#fffdf0'],
    hills: ['#b6dcae', '#8cc47f', '#5fa557', '#3a7d3c'],
    shape: 12,
  },
  {
    names: ['Lavender field', '薰衣草田'],
    sky: ['#f7c6c7', '#fdf1e3'],
    light: [0.5, 0.46, 0.08, '#fff8ec'],
    hills: ['#d6bfe0', '#a98bc9', '#7a5ca8', '#4d3a7a'],
    shape: 15,
  },
];

/** The line of a hill, made of a few waves that depend on its number. */
function hill(color: string, index: number, { hills, shape }: Scene): string {
  const top = HEIGHT * (0.48 + (0.44 * index) / hills.length);
  const height = HEIGHT * (0.1 - 0.012 * index);
  const seed = shape * 1.7 + index * 2.3;
  const points = Array.from({ length: 41 }, (_, step) => {
    const part = step / 40;
    const waves =
      Math.sin(part * 5 + seed) +
      Math.sin(part * 11 + seed * 2.1) / 2 +
      Math.sin(part * 23 + seed * 3.7) / 6;
    return `${Math.round(part * WIDTH)},${Math.round(top - waves * height * 0.6)}`;
  });
  return `<polygon fill="${color}" points="0,${HEIGHT} ${points.join(' ')} ${WIDTH},${HEIGHT}"/>`;
}

function draw(scene: Scene): string {
  const { sky, light, hills } = scene;
  const [x, y, size, color] = light;
  const place = `cx="${x * WIDTH}" cy="${y * HEIGHT}" fill="${color}"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}">
<linearGradient id="sky" x2="0" y2="1"><stop stop-color="${sky[0]}"/><stop offset=".75" stop-color="${sky[1]}"/></linearGradient>
<rect width="100%" height="100%" fill="url(#sky)"/>
<circle ${place} r="${size * HEIGHT * 2}" opacity=".2"/>
<circle ${place} r="${size * HEIGHT}"/>
${hills.map((each, index) => hill(each, index, scene)).join('')}</svg>`;
}

export interface SamplePhoto {
  readonly name: string;
  readonly address: string;
  /** Of what is no photo but only looks like its picture. */
  readonly file?: File;
}

/** Pictures to choose from, as a page cannot look into the photos of its device. */
export const samplePhotos = (): readonly SamplePhoto[] =>
  scenes.map((scene) => ({
    name: inLanguage(...scene.names),
    address: `data:image/svg+xml,${encodeURIComponent(draw(scene))}`,
  }));
