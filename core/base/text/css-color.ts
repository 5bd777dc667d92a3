/**
 * Turns a CSS colour into three numbers by trying short hex, long hex and rgb() in turn, and falls
 * back where none fits the whole text.
 */
export type RgbColor = readonly [red: number, green: number, blue: number];

const shortHex = /^#([\da-f])([\da-f])([\da-f])$/i;
const longHex = /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i;
const rgb = /^rgb\s*\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)\s*\)\s*$/i;

/**
 * A short digit is doubled, so "f" gives 15 * 17 = 255.
 */
export function parseCssColor(text: string, otherwise: RgbColor = [0, 0, 0]): RgbColor {
  return (
    read(shortHex, text, (digit) => Number.parseInt(digit, 16) * 17) ??
    read(longHex, text, (pair) => Number.parseInt(pair, 16)) ??
    read(rgb, text, Number) ??
    otherwise
  );
}

function read(form: RegExp, text: string, value: (part: string) => number): RgbColor | undefined {
  const [, red, green, blue] = form.exec(text) ?? [];
  if (red === undefined || green === undefined || blue === undefined) return undefined;
  return [value(red), value(green), value(blue)];
}
