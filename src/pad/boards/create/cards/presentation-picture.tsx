/*
 * Draws a title slide for a presentation known by name: a coloured ground, three white strokes as
 * text at the left and a simple figure at the right. The figure comes from the slides table as
 * filled areas, as lines or as both. A name that is not in the table draws nothing.
 */
import Svg, { Path, Rect } from 'react-native-svg';
import { WHITE } from '../../../kit';
import type { PresentationName } from '../placeholder-presentations';

interface Slide {
  ground: string;
  /** Areas and lines in white, beside the title at the left. */
  areas?: string;
  lines?: string;
}

/**
 * Coordinates are those of the 164 by 81 viewBox. The bars of the first figure stand on y = 62 and
 * are 14, 26 and 38 high. The circles are arcs that end 0.1 beside their start, since an arc that
 * ends exactly where it starts is not drawn.
 */
const slides: Record<PresentationName, Slide> = {
  business_plan: {
    ground: '#3552EE',
    areas: 'M92 62h10v-14h-10zM108 62h10v-26h-10zM124 62h10v-38h-10z',
  },
  marketing_strategy: {
    ground: '#D9486E',
    lines: 'M112 24a18 18 0 1 0 .1 0M112 33a9 9 0 1 0 .1 0M112 42l18-18',
  },
  sales_proposal: { ground: '#1F8A70', lines: 'M88 60l14-14 10 8 22-26M122 28h12v12' },
  class_syllabus: { ground: '#C77700', lines: 'M94 26h38M94 36h38M94 46h38M94 56h24' },
  math_lesson: { ground: '#6A4BC4', lines: 'M90 60h44v-34zM128 60v-6h6' },
};

/**
 * Looks at the table's own keys only; with the in operator an inherited name such as toString
 * would pass as a slide.
 */
const isKnown = (name: string): name is PresentationName => Object.hasOwn(slides, name);

/** The first slide of a presentation that is still to come. */
export function PresentationPicture({ name }: { name: string }) {
  if (!isKnown(name)) return null;
  const { ground, areas, lines } = slides[name];
  return (
    <Svg width="100%" height="100%" viewBox="0 0 164 81">
      <Rect x={10} y={0} width={144} height={81} rx={4} fill={ground} />
      <Path d="M24 30h44M24 40h32M24 50h38" stroke={WHITE} strokeWidth={4} strokeLinecap="round" />
      {areas && <Path d={areas} fill={WHITE} opacity={0.85} />}
      {lines && (
        <Path
          d={lines}
          stroke={WHITE}
          strokeWidth={2.5}
          strokeLinecap="round"
          strokeLinejoin="round"
          fill="none"
          opacity={0.85}
        />
      )}
    </Svg>
  );
}
