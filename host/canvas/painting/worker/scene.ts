import type { PaintedItem, PictureOrder, SceneChange } from '../messages';
import { meet } from '../rects';
import { areaOf } from '../view';

/** What stands on a page, ready to be painted from the lowest to the highest. */
export class Scene {
  /** Counts the changes. */
  version = 0;
  #stack: PaintedItem[] = [];
  #places = new Map<string, number>();

  /** The scene as it is now, whatever comes to be shown in its place. */
  copy(): Scene {
    const copy = new Scene();
    // Neither is ever changed, only replaced.
    copy.#stack = this.#stack;
    copy.#places = this.#places;
    return copy;
  }

  change({ anew, put = [], removed = [], layers }: SceneChange): void {
    this.version += 1;
    if (layers) this.#places = new Map(layers.map((id, place) => [id, place]));
    const gone = new Set([...removed, ...put.map(({ key }) => key)]);
    const kept = anew ? [] : this.#stack.filter(({ key }) => !gone.has(key));
    // What is sorted already costs next to nothing to sort again.
    this.#stack = [...kept, ...put].sort(
      (a, b) => this.#placeOf(a) - this.#placeOf(b) || compareRanks(a.rank, b.rank),
    );
  }

  /** Images that come into the places of others, each with the address of that. */
  successors({ anew, put = [] }: SceneChange) {
    // Another page may have things of the same names.
    return (anew ? [] : put).flatMap(({ key, marks: [image] }) => {
      if (image?.kind !== 'image') return [];
      const [former] = this.#stack.find((item) => item.key === key)?.marks ?? [];
      const isOther = former?.kind === 'image' && former.uri !== image.uri;
      return isOther ? [{ image, former: former.uri }] : [];
    });
  }

  /** What a picture has to show. */
  within({ only, without, layerId, ...view }: PictureOrder): PaintedItem[] {
    const area = areaOf(view);
    const chosen = only && new Set(only);
    const left = new Set(without);
    return this.#stack.filter(
      (item) =>
        meet(item.box, area) &&
        !left.has(item.key) &&
        (!chosen || chosen.has(item.key)) &&
        // A layer's own picture shows it even while it is hidden.
        (layerId === undefined ? this.#placeOf(item) >= 0 : item.layerId === layerId),
    );
  }

  /** What lies on no visible layer has none. */
  #placeOf({ layerId }: PaintedItem): number {
    return this.#places.get(layerId) ?? -1;
  }
}

const compareRanks = (a: PaintedItem['rank'], b: PaintedItem['rank']): number =>
  a[0] - b[0] || a[1] - b[1] || a[2] - b[2];
