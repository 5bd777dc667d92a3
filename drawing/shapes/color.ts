import type * as pb from '#protocol';

/** Whether light things show better on this colour than dark ones. Without a colour they don't. */
export function isDark(color: string): boolean {
  const [red = 255, green = 255, blue = 255] =
    /^#(..)(..)(..)/
      .exec(color)
      ?.slice(1)
      .map((part) => Number.parseInt(part, 16)) ?? [];
  return red * 0.3 + green * 0.59 + blue * 0.11 < 140;
}

/** For texts on light things and on dark ones. */
export const INKS = ['#222222', '#FFFFFF'] as const;

export const inkFor = (ground: string): string => INKS[isDark(ground) ? 1 : 0];

/** What lies behind the text of an object: its own colour, or that of the page if this shines through. */
export function groundOf(magnet: pb.Magnet, page: string): string {
  const own =
    magnet.getPostIt()?.getBackgroundColor() ??
    magnet.getShape()?.getFillColor() ??
    magnet.getSection()?.getFillColor() ??
    '';
  return /^(|#.{6}[0-7].)$/.test(own) ? page : own;
}
