/*
 * Checks the camera's arithmetic with exact numbers: fitting an area, keeping a point in place
 * through zooming, panning and gripping, and the motions over time. Cameras are plain values, so
 * the one below can serve as the start of several tests.
 */
import { expect, test } from 'vitest';
import { areaSeen, type Camera, fitted, panned, toPage, toView, zoomedAbout } from './camera';
import { grip } from './grip';
import { flight, glide } from './motion';

const camera: Camera = { x: 100, y: -50, zoom: 2 };

test('a fitted area lies whole in the middle of the free part, within the limits of the zoom', () => {
  const free = { left: 300, top: 100, right: 1300, bottom: 900 };
  const wide = fitted({ left: -1000, top: 0, right: 1000, bottom: 400 }, free);
  // The width decides: 1000 / 2000 is 0.5, while the height alone would allow 800 / 400.
  expect(wide.zoom).toBe(0.5);
  expect(toView(wide, [-1000, 200])).toEqual([300, 500]);
  expect(areaSeen(wide, free)).toEqual({ left: -1000, top: -600, right: 1000, bottom: 1000 });

  const zoomFor = (side: number) =>
    fitted({ left: 0, top: 0, right: side, bottom: side }, free).zoom;
  // 800 / 10 and 800 / 1e6 are cut to the limits; a side of 0 gives an infinite zoom, for which 1
  // is taken.
  expect([10, 1e6, 0].map(zoomFor)).toEqual([3, 0.1, 1]);
});

test('what is under the fingers or the pointer stays there', () => {
  const zoomed = zoomedAbout(camera, [400, 300], 0.5);
  expect(toPage(zoomed, [400, 300])).toEqual(toPage(camera, [400, 300]));
  expect(zoomedAbout(camera, [400, 300], 9).zoom).toBe(3);
  expect(toView(panned(camera, [30, -20]), [100, -50])).toEqual([30, -20]);

  const pull = grip(camera, [
    [100, 100],
    [300, 100],
  ]);
  const trembling = pull([
    [95, 110],
    [303, 110],
  ]);
  // The spread went from 200 to 208, and a change of up to 12 does not zoom.
  expect(trembling.zoom).toBe(2);
  expect(toPage(trembling, [199, 110])).toEqual(toPage(camera, [200, 100]));
  // From where it is seen that the fingers mean to zoom, without a leap.
  const [begun, spread] = [220, 275].map((width) =>
    pull([
      [0, 0],
      [width, 0],
    ]),
  );
  // `pull` remembers the spread at which zooming began, so the order matters: 220 becomes the
  // measure with factor 1, and 275 / 220 then gives 1.25.
  expect(begun?.zoom).toBe(2);
  expect(spread?.zoom).toBe(2.5);
});

test('the camera flies to its aim without swerving, and runs out when it is let go', () => {
  const aim = zoomedAbout(camera, [400, 300], 0.25);
  const fly = flight(camera, aim);
  // 279 is the last whole millisecond before the flight of 280 returns the aim itself.
  for (const time of [0, 50, 100, 200, 279]) {
    const [x, y] = toPage(fly(time).camera, [400, 300]);
    expect(x).toBeCloseTo(300);
    expect(y).toBeCloseTo(100);
  }
  expect(fly(280)).toEqual({ camera: aim, rests: true });

  const run = glide(camera, [1, 0]);
  expect(run(0).camera).toEqual(camera);
  const places = [0, 100, 500, 1000, 3000].map((time) => toView(run(time).camera, [100, 0])[0]);
  expect(places).toEqual(places.toSorted((a, b) => a - b));
  // Of the way of 325 points about 0.03 are left by then, less than the 0.5 at which the page
  // rests.
  expect(run(3000).rests).toBe(true);
});
