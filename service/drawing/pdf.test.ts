/*
 * Follows ink from an imported board to the exported PDF and measures its pixels there. The two
 * strokes have different colours, so that one picture shows both: a red circle tests the rounding
 * and a blue line tests the pressure. placesOf sorts the pixels by colour, and the test compares
 * ratios of them, so the picture's resolution hardly matters.
 */
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { expect, test } from 'vitest';
import { stepsFor } from '#drawing';
import * as pb from '#protocol';
import { startService } from '../index';
import { readPdf } from '../pdf-import/read-pdf';
import { fetchPrepared } from '../testing/fetch-prepared';
import { boardFile, importBoard } from '../testing/import-board';
import { TestUser } from '../testing/test-user';

test('ink on paper is round, and as wide as the pen was pressed', async () => {
  // Eight steps of 45 degrees, and a ninth point that falls on the first and closes the circle.
  const angles = Array.from({ length: 9 }, (_, index) => (index * Math.PI) / 4);
  const circle = new pb.DrawPath.Stroke()
    .setId(1)
    .setColor('#FF0000')
    .setWidth(6)
    .setPointsXYList(angles.flatMap((angle) => [300 * Math.cos(angle), 300 * Math.sin(angle)]));
  // It starts at 400, clear of the circle, which ends near 303.
  const pressed = new pb.DrawPath.Stroke()
    .setId(2)
    .setColor('#0000FF')
    .setWidth(80)
    .setPointsXYList([400, 0, 600, 0, 800, 0])
    .setPressuresList([0.1, 0.5, 1]);

  const service = await startService({ port: 0, quiet: true });
  const maya = await TestUser.signIn(service, 'maya@test.example');
  const steps = stepsFor([{ to: circle }, { to: pressed }]);
  const page = new pb.PageFile().setPageId('1').setPageEventsList(steps);
  const { result } = await importBoard(maya, boardFile([page]));
  const query = { board_id: result.board_id, format: 'pdf' };
  const { url } = (await maya.call('PUT /boards/view_url', { query })).body;
  const file = new Uint8Array(await (await fetchPrepared(url)).arrayBuffer());
  await service.close();

  // The ink is looked for in the picture that readPdf finds on the first sheet.
  const [sheet] = await readPdf(file);
  const { red, blue } = await placesOf(sheet?.picture?.bytes);
  const across = red.map(([x]) => x).sort((a, b) => a - b);
  const [left = 0, right = 0] = [across[0], across.at(-1)];
  // The ring is alike above and below its centre, so the mean height of its pixels is the
  // centre's.
  const down = red.reduce((sum, [, y]) => sum + y, 0) / red.length;
  // The pen is 6 wide on a radius of 300, so a perfect ring reaches from 297 to 303, a ratio of
  // 0.98.
  const reaches = red.map(([x, y]) => Math.hypot(x - (left + right) / 2, y - down));
  // Straight pieces would come closer to the middle by a thirteenth.
  expect(Math.min(...reaches) / Math.max(...reaches)).toBeGreaterThan(0.96);

  const ends = blue.map(([x]) => x).sort((a, b) => a - b);
  // Splits the line midway between its ends; the pressure rises to the right, so that half must
  // cover more pixels.
  const half = ((ends[0] ?? 0) + (ends.at(-1) ?? 0)) / 2;
  const [light, firm] = [ends.filter((x) => x < half), ends.filter((x) => x >= half)];
  expect(firm.length).toBeGreaterThan(1.4 * light.length);
});

/** Where these colours are, in pixels. */
async function placesOf(picture: Uint8Array = new Uint8Array()) {
  const image = await loadImage(picture);
  const { width, height } = image;
  const context = createCanvas(width, height).getContext('2d');
  context.drawImage(image, 0, 0);
  const { data } = context.getImageData(0, 0, width, height);
  const places = { red: [] as [number, number][], blue: [] as [number, number][] };
  for (let at = 0; at < data.length; at += 4) {
    const [red = 0, green = 0, blue = 0] = data.subarray(at, at + 3);
    // Four bytes make a pixel: in a picture 100 wide, byte 408 is pixel 102, at column 2 of row 1.
    const place: [number, number] = [(at / 4) % width, Math.floor(at / 4 / width)];
    // White paper and the pale edges of the ink have much green and are left out.
    if (green > 120) continue;
    if (red > 2 * blue) places.red.push(place);
    if (blue > 2 * red) places.blue.push(place);
  }
  return places;
}
