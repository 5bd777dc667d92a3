const OWN_FONT = '"Fira Sans", system-ui, sans-serif';

let own = OWN_FONT;
let renewals = 0;

/** The fonts for a text, in the form that canvases take. An empty family is the canvas's own. */
export const fontOf = (family: string): string => (family ? `"${family}", ${own}` : own);

/** Canvases that once had to take another font keep it for good, but only under the same names. */
export function renewFonts(): void {
  renewals += 1;
  own = `${OWN_FONT}, "renewed ${renewals}"`;
}
