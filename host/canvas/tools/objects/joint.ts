import { edgeOf, hits, nearestOn, type Point } from '#drawing';
import * as pb from '#protocol';
import { toView } from '../../viewport/camera';
import type { Desk } from '../desk';
import type { Touch } from '../tool';

/** Where one end of a line is put. */
export interface Joint {
  readonly at: Point;
  /** What holds it there; "0" for nothing. */
  readonly holder: string;
}

/** So near to the edge of an object, as parts of a touch's reach, an end is drawn onto it. */
const PULL = 2;

/** Finds what an end of a line sticks to, and shows it while the line is in the hand. */
export class Joints {
  readonly #desk: Desk;
  readonly #edge = document.createElementNS('http://www.w3.org/2000/svg', 'path');

  constructor(desk: Desk) {
    this.#desk = desk;
    this.#edge.classList.add('joint');
  }

  find({ point, reach }: Touch): Joint {
    const { page } = this.#desk;
    const item = page.content
      .stacked()
      .findLast((each) => isHolding(each.content) && page.isOpen(each) && hits(each, point, reach));
    const magnet = item?.content;
    if (!(magnet instanceof pb.Magnet)) return { at: point, holder: '0' };
    const near = nearestOn(edgeOf(magnet).flat(), point);
    const isPulled = Math.hypot(near[0] - point[0], near[1] - point[1]) < reach * PULL;
    return { at: isPulled ? near : point, holder: magnet.getMagnetId() };
  }

  show({ holder }: Joint): void {
    const { page, viewport, sketch } = this.#desk;
    const magnet = page.content.get(holder)?.content;
    if (!(magnet instanceof pb.Magnet)) {
      this.hide();
      return;
    }
    const corners = edgeOf(magnet).map((corner) => toView(viewport.camera, corner).join());
    this.#edge.setAttribute('d', `M${corners.join('L')}Z`);
    sketch.append(this.#edge);
  }

  hide(): void {
    this.#edge.remove();
  }
}

/** Sections hold all that lies on them anyway. */
const isHolding = (content: unknown) =>
  content instanceof pb.Magnet && !content.hasConnector() && !content.hasSection();
