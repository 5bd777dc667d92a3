/*
 * Draws a small vector sketch of the blank board that an option stands for. BlankPicture takes the
 * colours from the theme, picks one drawing by the option's blankType and sets the viewBox in
 * whose units the drawing's coordinates are written. Pages without an end get dots and four
 * arrows, pages that grow one way get an outline open on that side, and fixed sizes get a sheet in
 * true proportion. The SVG itself fills whatever room its parent gives it.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { CreateCanvas } from '#core';
import { type ThemeColors, useAppThemeDesign } from '../../../kit';

type BlankOption = CreateCanvas.InfiniteOption | CreateCanvas.FixedOption;

/** What is drawn is this high, and as wide as its card. */
const HEIGHT = 88;
const WIDTH = 190;
const BIG_WIDTH = 392;
const BIG_HEIGHT = 120;

/**
 * Distance between neighbouring dots; the first lies half of it in from the edge.
 */
const DOTS = 14;

interface Look {
  lines: string;
  paper: string;
  accent: string;
}

const lookOf = ({ fill_4, background_1, plim_blue }: ThemeColors): Look => ({
  lines: fill_4,
  paper: background_1,
  accent: plim_blue,
});

/** The dots of a page without an end. */
function Dots({ width, height, color }: { width: number; height: number; color: string }) {
  // All dots go into one path instead of an element for each. A line of no length, h0, shows as a
  // dot because its caps are round. At 190 by 88, x runs 7, 21 … 189 and y runs 7, 21 … 77: 14
  // columns of 6 dots.
  const marks: string[] = [];
  for (let x = DOTS / 2; x < width; x += DOTS) {
    for (let y = DOTS / 2; y < height; y += DOTS) marks.push(`M${x} ${y}h0`);
  }
  return (
    <Path d={marks.join('')} stroke={color} strokeWidth={2} strokeLinecap="round" opacity={0.4} />
  );
}

/** Arrows by where they point, the tip at the given place. */
const arrows = {
  // Each path begins with an absolute M and goes on in relative steps, so several can be joined
  // into one string. The shaft is 16 long and both barbs run 5 back from the tip.
  right: (x: number, y: number) => `M${x - 16} ${y}h16m-5 -5l5 5l-5 5`,
  left: (x: number, y: number) => `M${x + 16} ${y}h-16m5 -5l-5 5l5 5`,
  down: (x: number, y: number) => `M${x} ${y - 16}v16m-5 -5l5 5l5 -5`,
  up: (x: number, y: number) => `M${x} ${y + 16}v-16m-5 5l5 -5l5 5`,
};

const Arrow = ({ path, color }: { path: string; color: string }) => (
  <Path
    d={path}
    stroke={color}
    strokeWidth={1.75}
    strokeLinecap="round"
    strokeLinejoin="round"
    fill="none"
  />
);

function Infinite({ isBig, lines, paper, accent }: Look & { isBig: boolean }) {
  const [width, height] = isBig ? [BIG_WIDTH, BIG_HEIGHT] : [WIDTH, HEIGHT];
  // The middle of the picture, from which the sheet and the arrows are placed. With (95, 44) the
  // sheet ends at x = 121 and the right arrow runs from 129 to 145, which leaves a gap of 8.
  const [x, y] = [width / 2, height / 2];
  return (
    <>
      <Dots width={width} height={height} color={lines} />
      <Rect x={x - 26} y={y - 17} width={52} height={34} rx={4} fill={paper} stroke={accent} />
      <Arrow
        path={[
          arrows.right(x + 50, y),
          arrows.left(x - 50, y),
          arrows.down(x, y + 40),
          arrows.up(x, y - 40),
        ].join('')}
        color={accent}
      />
    </>
  );
}

/** Open at the side to which the page grows. */
function Growing({ isSideways, lines, paper, accent }: Look & { isSideways: boolean }) {
  // The outlines are not closed with z, so the fill covers the page but no line is drawn on the
  // open side. Sideways, the path starts and ends at x = 190, the right edge; otherwise it starts
  // and ends at y = 88, the bottom edge.
  const [outline, way] = isSideways
    ? ['M190 18H40a4 4 0 0 0-4 4v44a4 4 0 0 0 4 4h150', arrows.right(170, 44)]
    : ['M60 88V18a4 4 0 0 1 4-4h62a4 4 0 0 1 4 4v70', arrows.down(95, 78)];
  return (
    <>
      <Path d={outline} fill={paper} stroke={lines} strokeWidth={1.5} />
      <Path
        d={isSideways ? 'M50 34h40M50 44h28M50 54h34' : 'M74 28h42M74 38h30M74 48h36'}
        stroke={lines}
        strokeWidth={3}
        strokeLinecap="round"
        opacity={0.5}
      />
      <Arrow path={way} color={accent} />
    </>
  );
}

/** What stands around the sheet of a device. */
const stands: Partial<Record<CreateCanvas.FixedType, (bottom: number) => string>> = {
  // Both are centred on x = 95, half of WIDTH, and hang from the lower edge of the sheet. A
  // desktop sheet is 52 high and starts at (88 - 52) / 2 = 18, so its bottom is 70 and its foot
  // lies at 77. Types without an entry get no stand.
  smartboard: (bottom) => `M75 ${bottom + 8}l5-8M115 ${bottom + 8}l-5-8`,
  desktop: (bottom) => `M95 ${bottom}v7M82 ${bottom + 7}h26`,
};

/** How high sheets are drawn, for their sizes to be told apart. */
const heights: Record<CreateCanvas.FixedType, number> = {
  smartboard: 60,
  desktop: 52,
  tablet: 64,
  mobile: 60,
  a3: 72,
  a4: 62,
  a5: 50,
  tabloid: 72,
  letter: 60,
};

/**
 * These get rounder corners, a thicker edge and a dot in the middle; the other types are drawn as
 * paper with lines of text.
 */
const devices = ['smartboard', 'desktop', 'tablet', 'mobile'];

function Fixed({ type, lines, paper, accent }: Look & { type: CreateCanvas.FixedType }) {
  const size = CreateCanvas.blankDefaults.fixed[type];
  const height = heights[type];
  // The height is chosen for the drawing and the width follows from the real proportions, so a
  // sheet twice as wide as high and drawn 60 high becomes 120 wide.
  const width = (height * size.width) / size.height;
  const [x, y] = [(WIDTH - width) / 2, (HEIGHT - height) / 2];
  const isDevice = devices.includes(type);
  const stand = stands[type]?.(y + height);
  return (
    <>
      <Rect
        x={x}
        y={y}
        width={width}
        height={height}
        rx={isDevice ? 5 : 1}
        fill={paper}
        stroke={lines}
        strokeWidth={isDevice ? 2.5 : 1.25}
      />
      {stand && <Path d={stand} stroke={lines} strokeWidth={2.5} strokeLinecap="round" />}
      {isDevice ? (
        <Circle cx={x + width / 2} cy={y + height / 2} r={4} fill={accent} />
      ) : (
        <Path
          d={`M${x + 7} ${y + 10}h${width * 0.5}M${x + 7} ${y + 18}h${width - 14}M${x + 7} ${y + 26}h${width - 14}`}
          stroke={accent}
          strokeWidth={2}
          strokeLinecap="round"
          opacity={0.6}
        />
      )}
    </>
  );
}

/** Shows how a blank board is shaped. */
export function BlankPicture({ option, isBig }: { option: BlankOption; isBig: boolean }) {
  const look = lookOf(useAppThemeDesign().themeColors);
  // Kept as functions so that only the chosen drawing is built. The check in the fixed one narrows
  // the option's type, without which fixedType could not be read.
  const drawings: Record<CreateCanvas.BlankType, () => ReactNode> = {
    infinite: () => <Infinite {...look} isBig={isBig} />,
    horizontal: () => <Growing {...look} isSideways />,
    vertical: () => <Growing {...look} isSideways={false} />,
    fixed: () => option.blankType === 'fixed' && <Fixed {...look} type={option.fixedType} />,
  };
  const [width, height] = isBig ? [BIG_WIDTH, BIG_HEIGHT] : [WIDTH, HEIGHT];
  return (
    <Svg width="100%" height="100%" viewBox={`0 0 ${width} ${height}`}>
      {drawings[option.blankType]()}
    </Svg>
  );
}
