/** A closed form, or a line where it has a stroke. */
interface Shape {
  /**
   * SVG path data in units of the square of 32; it may hold several subpaths, which then share one
   * fill or stroke.
   */
  readonly d: string;
  readonly fill?: string;
  readonly stroke?: string;
  readonly strokeWidth?: number;
}

/**
 * Names take their colours by position. A change reaches further than the name says: SKIN also
 * fills the cone of 🎉, and SLEEVE draws one of its streamers.
 */
const [SKIN, SHADE, DARK, SLEEVE] = ['#FFC83D', '#F29A00', '#5C3A00', '#405EFF'];
const [RED, WHITE, GREEN, VIOLET] = ['#F0384F', '#FFFFFF', '#28A854', '#8176FF'];

/**
 * Goes round from the leftmost point in two half arcs, since SVG drops an arc that ends where it
 * starts. `circle(16, 16, 14)` starts at 2 16, then runs 28 across and 28 back. Each result begins
 * with M and ends with Z, so several can be joined into one path, as the eyes of 🤔 are.
 */
const circle = (x: number, y: number, radius: number) =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0Z`;
/**
 * Leaves `fill` undefined; whoever draws it must turn filling off, as SVG would otherwise fill the
 * open curve with black.
 */
const line = (d: string, stroke: string, strokeWidth: number): Shape => ({
  d,
  stroke,
  strokeWidth,
});

const face: Shape = { d: circle(16, 16, 14), fill: SKIN };

/** Turned upside down for the other thumb. */
const thumb = (y: (up: number) => number): Shape[] => [
  {
    d: `M11 ${y(14)}L15.5 ${y(3.5)}C18.5 ${y(3)} 20 ${y(5.5)} 19.4 ${y(8)}L18.4 ${y(12)}H25.5C27.8 ${y(12)} 29.3 ${y(14)} 28.7 ${y(16.2)}L26.3 ${y(25.4)}C25.9 ${y(27)} 24.5 ${y(28)} 22.9 ${y(28)}H11Z`,
    fill: SKIN,
  },
  line(`M20.5 ${y(16.8)}H27M20 ${y(20.6)}H26M19.5 ${y(24.4)}H25`, SHADE, 1.4),
  { d: `M3 ${y(13)}H10V${y(29)}H3Z`, fill: SLEEVE },
];

/**
 * Runs from the tip at 17.6 up the left side to the notch at 9.8, then down the right with the
 * same offsets mirrored. Only `x` moves it: 9.6 and 22.4 put two level hearts 6.4 to either side
 * of the face's centre.
 */
const heart = (x: number) =>
  `M${x} 17.6C${x - 7} 13.2 ${x - 5.4} 7.6 ${x - 2.2} 8C${x - 1} 8.1 ${x - 0.2} 8.9 ${x} 9.8C${x + 0.2} 8.9 ${x + 1} 8.1 ${x + 2.2} 8C${x + 5.4} 7.6 ${x + 7} 13.2 ${x} 17.6Z`;

/** Fingers, and the palm below them. */
const hand = (color: string, by: number): Shape[] => [
  line(
    `M${9 + by} 18L${6.2 + by} 10.5M${12 + by} 16L${9.8 + by} 7.2M${15 + by} 16L${13.8 + by} 7.4M${17.6 + by} 17.5L${17.6 + by} 10`,
    color,
    3.4,
  ),
  { d: circle(13.4 + by, 20.4, 6.4), fill: color },
];

/**
 * The stickers by their texts, in a square of 32. The canvas and the views beside it draw the same,
 * as not every device has letters for them.
 */
export const stickerPictures: ReadonlyMap<string, readonly Shape[]> = new Map(
  Object.entries({
    '👍': thumb((up) => up),
    '👎': thumb((up) => 32 - up),
    '👏': [
      ...hand(SHADE, 6),
      ...hand(SKIN, 0),
      line('M24.5 4.5L26 1.8M27.5 7.5L30.4 6M21 3.4L20.6 0.8', VIOLET, 1.8),
    ],
    '🤔': [
      face,
      line('M8.5 9.2C10 7.6 12 7.6 13.4 8.6M18.6 7C20.4 5.6 22.8 6 24 7.8', DARK, 1.8),
      { d: `${circle(11.2, 13, 1.8)}${circle(21.2, 12.4, 1.8)}`, fill: DARK },
      line('M12.6 19.6C15 18 18 17.8 20.6 18.8', DARK, 1.8),
      line('M8 27.4L17.4 23.2', SHADE, 4.2),
      { d: circle(8.4, 26.4, 4.6), fill: SHADE },
      line('M7.6 24L8.6 19.4', SHADE, 3.6),
    ],
    '😍': [
      face,
      { d: `${heart(9.6)}${heart(22.4)}`, fill: RED },
      { d: 'M9 20H23C22.6 24.2 19.8 26.8 16 26.8S9.4 24.2 9 20Z', fill: DARK },
      { d: 'M10.6 20H21.4L20.9 22H11.1Z', fill: WHITE },
    ],
    '🎉': [
      { d: 'M2.4 29.6L9.6 10.6L21.4 22.4Z', fill: SKIN },
      { d: 'M6.9 17.8L14.2 25.1L9.6 26.9L5 22.8Z', fill: SHADE },
      line('M14 10.6C16.6 8.4 16.4 5.4 14.8 2.8', RED, 2),
      line('M21.6 17.6C24 15.4 27.2 15.8 29.4 17.6', SLEEVE, 2),
      line('M17.6 14.2L23.4 8.4', GREEN, 2),
      {
        d: `${circle(8.6, 4.8, 1.6)}${circle(27.8, 11, 1.6)}${circle(27, 25, 1.6)}`,
        fill: VIOLET,
      },
      { d: `${circle(21.4, 3.4, 1.6)}${circle(28.6, 4.6, 1.4)}`, fill: SHADE },
    ],
  }),
);
