import { noteScreenChange } from '../kit';
import type { PageKey, PageProps } from './pages';
import type { Branch, Scene, SceneTree } from './scene-config';

/** A page that is open, possibly beneath others. */
export interface OpenScene {
  readonly id: number;
  readonly scene: Scene;
  readonly props: object;
  readonly isOverlay: boolean;
}

export interface SceneState {
  readonly branch: Branch | undefined;
  /** The topmost comes last. */
  readonly open: readonly OpenScene[];
}

type Opening<Key extends PageKey> = object extends PageProps[Key]
  ? [props?: PageProps[Key]]
  : [props: PageProps[Key]];

/** Which pages are open. A change holds at once, and shows when the views are next drawn. */
export class SceneHistory {
  private tree?: SceneTree;
  private state: SceneState = { branch: undefined, open: [] };
  private lastId = 0;
  private readonly listeners = new Set<() => void>();

  readonly getState = (): SceneState => this.state;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  /** The key of the page on top. */
  get currentScene(): string | undefined {
    return this.state.open.at(-1)?.scene.key;
  }

  /** Also beneath others. */
  readonly isOpen = (key: PageKey): boolean =>
    this.state.open.some(({ scene }) => scene.key === key);

  start(tree: SceneTree): void {
    this.tree = tree;
    this.reset('modal');
  }

  /**
   * Opens a page above the others, also above one of its own kind. The function given back closes this
   * very page, wherever it lies by then.
   */
  push<Key extends PageKey>(key: Key, ...[props]: Opening<Key>): () => void {
    const { branch } = this.state;
    const found = this.find(key, branch);
    const below = found.branch === branch ? this.state.open : [];
    const opened = this.opened(found, props ?? {});
    this.change(found.branch, [...below, opened]);
    return () => this.closeWhere(({ id }) => id === opened.id);
  }

  /** For buttons that may be pressed again before their page shows. */
  pushOnce<Key extends PageKey>(key: Key, ...props: Opening<Key>): void {
    if (this.currentScene !== key) this.push(key, ...props);
  }

  /** Closes the topmost page. With a key, only if it is that one: the user may be elsewhere by now. */
  pop(key?: PageKey): void {
    const { branch, open } = this.state;
    if (open.length < 2 || (key && this.currentScene !== key)) return;
    this.change(branch, open.slice(0, -1));
  }

  /** Closes a page that has already gone from sight, also beneath an alert that came meanwhile. */
  close(key: PageKey): void {
    this.closeWhere(({ scene }) => scene.key === key);
  }

  /** Shows a page in place of the topmost one, or of all when it stands in another branch. */
  replace<Key extends PageKey>(key: Key, ...[props]: Opening<Key>): void {
    const { branch, open } = this.state;
    const opened = this.find(key, branch);
    const below = opened.branch === branch ? open.slice(0, -1) : [];
    const top = open.at(-1);
    const next = this.opened(opened, props ?? {});
    const isSame = opened.branch === branch && top?.scene === next.scene;
    this.change(opened.branch, [...below, isSame ? { ...next, id: top.id } : next]);
  }

  /** Forgets all pages, and shows the one that comes first. */
  reset(key: 'modal'): void {
    const { tree } = this;
    const [first] = tree?.initial.stack ?? [];
    if (!tree || !first) throw new Error(`There is nothing to show in "${key}".`);
    this.change(tree.initial, [this.opened({ scene: first, isOverlay: false }, {})]);
  }

  private closeWhere(isMeant: (open: OpenScene) => boolean): void {
    const { branch, open } = this.state;
    const index = open.findLastIndex(isMeant);
    if (index > 0) this.change(branch, open.toSpliced(index, 1));
  }

  private find(key: string, current: Branch | undefined) {
    const others = this.tree?.branches.filter((branch) => branch !== current) ?? [];
    for (const branch of current ? [current, ...others] : others) {
      const page = branch.stack.find((scene) => scene.key === key);
      const scene = page ?? branch.overlays.find((scene) => scene.key === key);
      if (scene) return { branch, scene, isOverlay: !page };
    }
    throw new Error(`There is no page "${key}".`);
  }

  private opened({ scene, isOverlay }: Pick<OpenScene, 'scene' | 'isOverlay'>, props: object) {
    this.lastId += 1;
    return { id: this.lastId, scene, props, isOverlay };
  }

  private change(branch: Branch | undefined, open: readonly OpenScene[]): void {
    noteScreenChange();
    this.state = { branch, open };
    for (const listener of this.listeners) listener();
  }
}

/** The one history of the process. */
export const router = new SceneHistory();
