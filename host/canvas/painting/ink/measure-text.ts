import { fontOf } from './font';

const MEASURED_SIZE = 100;
let ruler: CanvasRenderingContext2D | null | undefined;

/** The width of a text in one line, as the browser draws it. */
export function measureText(text: string, size: number, family: string): number {
  ruler ??= document.createElement('canvas').getContext('2d');
  if (!ruler) return 0;
  ruler.textRendering = 'geometricPrecision';
  ruler.font = `${MEASURED_SIZE}px ${fontOf(family)}`;
  return (ruler.measureText(text).width * size) / MEASURED_SIZE;
}
