/** What the pictures of both interfaces are drawn with. */

export { Boat, Lighthouse } from './harbour';
export { Line } from './line';
export { type Palette, palettes } from './palette';
