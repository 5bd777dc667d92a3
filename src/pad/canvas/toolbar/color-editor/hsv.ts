import { parseColor, toHex } from '../../../kit';

/** Hue in degrees from 0 to 360, saturation and value from 0 to 1. */
export interface Hsv {
  readonly h: number;
  readonly s: number;
  readonly v: number;
}

/** One colour in both forms. The first can't tell the hue of a grey, the second can. */
export interface PickedColor {
  readonly hex: string;
  readonly hsv: Hsv;
}

export function fromHsv(hsv: Hsv): PickedColor {
  const { h, s, v } = hsv;
  const channel = (turn: number) => {
    const part = (turn + h / 60) % 6;
    return Math.round(255 * v * (1 - s * Math.max(0, Math.min(part, 4 - part, 1))));
  };
  return { hex: toHex({ red: channel(5), green: channel(3), blue: channel(1) }), hsv };
}

function toHsv({ red, green, blue }: { red: number; green: number; blue: number }): Hsv {
  const most = Math.max(red, green, blue);
  const range = most - Math.min(red, green, blue);
  const sixth = () => {
    if (most === red) return ((green - blue) / range + 6) % 6;
    return most === green ? (blue - red) / range + 2 : (red - green) / range + 4;
  };
  return { h: range ? 60 * sixth() : 0, s: most ? range / most : 0, v: most / 255 };
}

/** Only what is six digits: alpha has no place in a palette. */
export function fromHex(text: string): PickedColor | undefined {
  const color = /^#[\da-f]{6}$/i.test(text) ? parseColor(text) : undefined;
  return color && { hex: toHex(color), hsv: toHsv(color) };
}

export type Channels = readonly [red: string, green: string, blue: string];

export function channelsOf(hex: string): Channels {
  const { red, green, blue } = parseColor(hex) ?? { red: 0, green: 0, blue: 0 };
  return [`${red}`, `${green}`, `${blue}`];
}

export function fromChannels(texts: readonly string[]): PickedColor | undefined {
  const isChannel = (text: string) => /^\d{1,3}$/.test(text) && Number(text) <= 255;
  if (!texts.every(isChannel)) return undefined;
  const [red = 0, green = 0, blue = 0] = texts.map(Number);
  return { hex: toHex({ red, green, blue }), hsv: toHsv({ red, green, blue }) };
}
