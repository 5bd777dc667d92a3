/*
 * Writes a small PDF by hand and offers it, with an SVG cover, as a sample to choose. Slides
 * become drawing commands, these become numbered objects, and the objects are joined into one text
 * that ends with a table of their offsets. All of that text must stay ASCII, because string
 * lengths are used where the format counts bytes.
 */
import type { SamplePhoto } from './scenes';

interface Slide {
  readonly title: string;
  /**
   * Parts from 0 to 1, as the PDF operator `rg` takes them.
   */
  readonly ground: readonly [red: number, green: number, blue: number];
  /** Heights of the bars under the title. */
  readonly bars: readonly number[];
}

const WIDTH = 960;
const HEIGHT = 540;
const NAME = 'Harbour walk.pdf';

const slides: readonly Slide[] = [
  { title: 'Harbour walk', ground: [0.21, 0.32, 0.93], bars: [] },
  { title: 'Who came along', ground: [0.12, 0.54, 0.44], bars: [90, 150, 120, 210] },
  { title: 'Next time', ground: [0.78, 0.47, 0], bars: [220, 160, 110] },
];

/**
 * The bars start 120 apart and are 80 wide: the third spans 320 to 400.
 */
const barsOf = ({ bars }: Slide) =>
  bars.map((height, index) => ({ x: 80 + index * 120, width: 80, height }));

/**
 * PDF measures y from the bottom, so the bars stand on 80 and grow upwards, below a title whose
 * baseline is at 540 - 140 = 400. Titles are not escaped, so they must hold no backslash or
 * unpaired parenthesis.
 */
function drawing(slide: Slide): string {
  const bars = barsOf(slide).map(({ x, width, height }) => `${x} 80 ${width} ${height} re f`);
  return `${slide.ground.join(' ')} rg 0 0 ${WIDTH} ${HEIGHT} re f
1 1 1 rg BT /F1 56 Tf 80 ${HEIGHT - 140} Td (${slide.title}) Tj ET
${bars.join('\n')}`;
}

/** A document without a library: the numbers of its objects are their places in the list. */
function pdf(): string {
  // Objects 1 to 3 are the catalog, the page list and the font. Each slide then takes two, page
  // before content: pages 4, 6 and 8 have their contents in 5, 7 and 9.
  const pageNumbers = slides.map((_slide, index) => 4 + 2 * index);
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Count ${slides.length}/Kids[${pageNumbers.map((number) => `${number} 0 R`).join(' ')}]>>`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica-Bold>>',
    ...slides.flatMap((slide, index) => {
      const content = drawing(slide);
      return [
        `<</Type/Page/Parent 2 0 R/MediaBox[0 0 ${WIDTH} ${HEIGHT}]/Resources<</Font<</F1 3 0 R>>>>/Contents ${5 + 2 * index} 0 R>>`,
        `<</Length ${content.length}>>stream\n${content}\nendstream`,
      ];
    }),
  ];
  let text = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    // Read before the object is added, so that it points to its beginning; the first is 9, the
    // length of the header line.
    const offset = text.length;
    text += `${index + 1} 0 obj${object}endobj\n`;
    return offset;
  });
  // Each entry must be exactly 20 bytes, as readers find it by its position; hence the padding and
  // the space before the line break.
  const table = offsets.map((offset) => `${String(offset).padStart(10, '0')} 00000 n \n`);
  return `${text}xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${table.join('')}trailer<</Size ${objects.length + 1}/Root 1 0 R>>
startxref\n${text.length}\n%%EOF\n`;
}

const cover = () => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200">
<rect width="200" height="200" fill="#e4e8fb"/><rect x="20" y="55" width="160" height="90" rx="4" fill="#3552ee"/>
<text x="100" y="106" text-anchor="middle" font-family="sans-serif" font-weight="bold" font-size="17" fill="#fff">Harbour walk</text>
<text x="100" y="172" text-anchor="middle" font-family="sans-serif" font-size="14" fill="#333">PDF</text></svg>`;

/** A document to choose, for people who have none at hand. */
export const sampleSlides = (): SamplePhoto => ({
  name: NAME,
  address: `data:image/svg+xml,${encodeURIComponent(cover())}`,
  file: new File([pdf()], NAME, { type: 'application/pdf' }),
});
