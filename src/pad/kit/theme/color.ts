import { processColor } from 'react-native';

export interface Color {
  readonly red: number;
  readonly green: number;
  readonly blue: number;
  /** From 0, which can't be seen, to 1. */
  readonly alpha: number;
}

/** Reads any colour that views understand: "#222", "#2229" with alpha, "#405EFF", "rgb(0, 0, 0)". */
export function parseColor(text: string): Color | undefined {
  const argb = processColor(text);
  if (typeof argb !== 'number') return undefined;
  const channel = (place: number) => (argb >>> (8 * place)) & 0xff;
  return { red: channel(2), green: channel(1), blue: channel(0), alpha: channel(3) / 255 };
}

/** Always "#" and six upper-case digits, so that colours can be compared as texts. */
export function toHex({ red, green, blue }: Omit<Color, 'alpha'>): string {
  const digits = ((red << 16) | (green << 8) | blue).toString(16).padStart(6, '0');
  return `#${digits.toUpperCase()}`;
}

/** As people see it, from 0 to 255. */
const brightness = ({ red, green, blue }: Color) => (299 * red + 587 * green + 114 * blue) / 1000;

/** Whether dark marks stand out from the colour. */
export function isLightColor(text: string): boolean {
  const color = parseColor(text);
  return !color || brightness(color) >= 128;
}

const linear = (channel: number) => {
  const part = channel / 255;
  return part <= 0.03928 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
};

const luminance = ({ red, green, blue }: Color) =>
  0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);

/** The contrast ratio of WCAG 2.0, from 1 (no contrast, or nothing to compare) to 21. */
function contrast(one: string, other: string): number {
  const [a, b] = [parseColor(one), parseColor(other)];
  if (!a || !b) return 1;
  const [x, y] = [luminance(a), luminance(b)];
  return (Math.max(x, y) + 0.05) / (Math.min(x, y) + 0.05);
}

/**
 * Whether a colour stands out from its background; with an alternative, also whether it does so
 * more than it would there.
 */
export function isReadable(color: string, background: string, alternative?: string): boolean {
  const ratio = contrast(color, background);
  if (alternative === undefined) return ratio > 1.2;
  return ratio > 1.5 || ratio > contrast(color, alternative);
}
