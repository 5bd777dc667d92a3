/** What a script has given the toolkit to draw: a view as it is now, never changed once it shows. */
export interface View {
  readonly tag: number;
  readonly name: string;
  readonly props: Readonly<Record<string, unknown>>;
  readonly children: View[];
  /** By which the script knows the view when something happens to it. */
  readonly handle: unknown;
}

type Receive = (handle: unknown, event: string, payload: object) => void;
type Measured = (...edges: number[]) => void;

/** Only what hangs is to end here: a busy machine may take its time. */
const PATIENCE = 60_000;

/**
 * The native side of the toolkit's renderer, without pixels. It keeps the tree of views, each as large
 * as the window, and lets somebody look for them and press them.
 */
export class Screen {
  readonly #edges: readonly [x: number, y: number, width: number, height: number];
  readonly #roots = new Map<number, readonly View[]>();
  readonly #laidOut = new Set<number>();
  #receive: Receive = () => {};

  constructor({ width, height }: { readonly width: number; readonly height: number }) {
    this.#edges = [0, 0, width, height];
  }

  /** What the renderer calls. */
  readonly uiManager = {
    createNode: (
      tag: number,
      name: string,
      _root: number,
      props: object | null,
      handle: unknown,
    ): View => ({ tag, name, props: { ...props }, children: [], handle }),
    cloneNode: (view: View) => copyOf(view, view.children),
    cloneNodeWithNewChildren: (view: View) => copyOf(view, []),
    cloneNodeWithNewProps: (view: View, props: object) => copyOf(view, view.children, props),
    cloneNodeWithNewChildrenAndProps: (view: View, props: object) => copyOf(view, [], props),
    createChildSet: (): View[] => [],
    appendChild(parent: View, child: View): View {
      parent.children.push(child);
      return parent;
    },
    appendChildToSet: (children: View[], child: View) => void children.push(child),
    completeRoot: (root: number, children: readonly View[]) => {
      this.#roots.set(root, children);
      this.#tellLayouts();
    },
    registerEventHandler: (receive: Receive) => {
      this.#receive = receive;
    },

    measure: (_: unknown, tell: Measured) => tell(...this.#edges, 0, 0),
    measureInWindow: (_: unknown, tell: Measured) => tell(...this.#edges),
    measureLayout: (_: unknown, _other: unknown, _fail: unknown, tell: Measured) =>
      tell(...this.#edges),
    getBoundingClientRect: () => this.#edges,
    configureNextLayoutAnimation: (_: unknown, end: () => void) => void setTimeout(end),
    findShadowNodeByTag_DEPRECATED: (tag: number) => this.#views().find((each) => each.tag === tag),
    setNativeProps() {},
    dispatchCommand() {},
    sendAccessibilityEvent() {},
    setIsJSResponder() {},
    compareDocumentPosition: () => 0,
    unstable_DefaultEventPriority: 32,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268_435_456,
    unstable_getCurrentEventPriority: () => 32,
  };

  /** Presses what has the name, or the innermost view around it that can be pressed. */
  async press(name: string): Promise<void> {
    const pressable = (views: readonly View[]) =>
      views
        .filter((view) => nameOf(view) === name)
        .map((named) => views.findLast((view) => takesPress(view) && holds(view, named)))
        .find(Boolean);
    this.send(await this.#await(name, pressable), 'topClick');
  }

  async type(name: string, text: string): Promise<void> {
    const field = await this.#await(name, (views) =>
      views.findLast((each) => nameOf(each) === name),
    );
    this.send(field, 'topChange', { text, eventCount: 1 });
  }

  async #await(name: string, find: (views: readonly View[]) => View | undefined): Promise<View> {
    const end = Date.now() + PATIENCE;
    for (;;) {
      const views = this.#views();
      const view = find(views);
      if (view) return view;
      if (Date.now() > end) {
        const shown = [...new Set(views.map(nameOf))].filter(Boolean).join(' | ');
        throw new Error(`"${name}" does not appear. On the screen: ${shown}`);
      }
      await new Promise((resolve) => setTimeout(resolve, 50));
    }
  }

  /** Tells the views of that kind that something happened to them. */
  sendTo(kind: string, event: string, payload?: object): void {
    for (const view of this.#views()) if (view.name === kind) this.send(view, event, payload);
  }

  send(view: View, event: string, payload: object = {}): void {
    this.#receive(view.handle, event, { target: view.tag, ...payload });
  }

  #views(): View[] {
    const withInner = (view: View): View[] => [view, ...view.children.flatMap(withInner)];
    return [...this.#roots.values()].flat().flatMap(withInner);
  }

  #tellLayouts() {
    const [x, y, width, height] = this.#edges;
    for (const view of this.#views()) {
      if (!view.props.onLayout || this.#laidOut.has(view.tag)) continue;
      this.#laidOut.add(view.tag);
      setTimeout(() => this.send(view, 'topLayout', { layout: { x, y, width, height } }));
    }
  }
}

const copyOf = (view: View, children: readonly View[], props: object = {}): View => ({
  ...view,
  children: [...children],
  props: { ...view.props, ...props },
});

interface Accessible {
  readonly accessibilityState?: { readonly disabled?: boolean | null };
}

/** What waits for something looks the same to the toolkit, and lets presses go. */
const takesPress = ({ props }: View): boolean =>
  Boolean(props.onClick) && !(props as Accessible).accessibilityState?.disabled;

const holds = (view: View, inner: View): boolean =>
  view === inner || view.children.some((child) => holds(child, inner));

const textOf = ({ props, children }: View): string =>
  typeof props.text === 'string' ? props.text : children.map(textOf).join('');

const nameOf = (view: View): string => String(view.props.accessibilityLabel || textOf(view));
