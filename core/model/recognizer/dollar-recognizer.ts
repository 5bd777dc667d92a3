import type { Point } from '../geometry/point';
import { cosineDistance, distanceAtBestAngle } from './matching';
import { createTemplates } from './templates';
import { createUnistroke, SQUARE_SIZE, type Unistroke } from './unistroke';

const HALF_DIAGONAL = 0.5 * Math.hypot(SQUARE_SIZE, SQUARE_SIZE);

export interface Recognition {
  Name: string;
  /** Higher is better; 1 is a perfect match. */
  Score: number;
  /** Milliseconds spent. */
  Time: number;
}

/**
 * Tells which shape one drawn stroke is: the $1 Unistroke Recognizer, with Protractor as
 * its faster way of matching.
 */
export class DollarRecognizer {
  private readonly templates: Unistroke[] = createTemplates();

  Recognize(points: readonly Point[], useProtractor: boolean): Recognition {
    const start = Date.now();
    const candidate = createUnistroke('', points);
    let best = { Name: 'No match.', distance: Number.POSITIVE_INFINITY };
    for (const template of this.templates) {
      const distance = useProtractor
        ? cosineDistance(template, candidate)
        : distanceAtBestAngle(candidate, template);
      if (distance < best.distance) best = { Name: template.Name, distance };
    }
    const unit = useProtractor ? 1 : HALF_DIAGONAL;
    return {
      Name: best.Name,
      Score: Number.isFinite(best.distance) ? 1 - best.distance / unit : 0,
      Time: Date.now() - start,
    };
  }

  /** Returns how many templates have the name now. */
  AddGesture(name: string, points: readonly Point[]): number {
    this.templates.push(createUnistroke(name, points));
    return this.templates.filter(({ Name }) => Name === name).length;
  }
}
