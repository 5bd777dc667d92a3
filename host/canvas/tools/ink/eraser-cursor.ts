/** In points: browsers show no larger cursors. */
const LARGEST = 128;

/** A ring as large as what the eraser takes away, to be seen before it touches anything. */
export function eraserCursor(size: number): string {
  const side = Math.min(size + 4, LARGEST);
  const ring = `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}">
    <circle cx="50%" cy="50%" r="${side / 2 - 2}" fill="#fff6" stroke="#727272" stroke-width="1.5"/>
  </svg>`;
  return `url('data:image/svg+xml,${encodeURIComponent(ring)}') ${side / 2} ${side / 2}, crosshair`;
}
