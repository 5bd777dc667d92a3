/** What React keeps for each view; these few fields are all that its own tools read, too. */
interface Fiber {
  readonly flags: number;
  readonly memoizedProps: {
    readonly board?: { readonly boardId: string };
    readonly thread?: { readonly id: string };
  } | null;
  readonly alternate: Fiber | null;
  readonly child: Fiber | null;
  readonly sibling: Fiber | null;
}

declare global {
  /** The boards and comment threads that were drawn again since this was last cleared. */
  var redraws: Set<string>;
}

/** Runs in the page before its script, and listens in the place of React's developer tools. */
export function watchRedraws(): void {
  const DREW = 1;
  globalThis.redraws = new Set();

  const visit = (fiber: Fiber | null): void => {
    for (let at = fiber; at; at = at.sibling) {
      const { board, thread } = at.memoizedProps ?? {};
      const id = board?.boardId ?? thread?.id;
      if (id && at.alternate && at.flags & DREW) redraws.add(id);
      // Where the children are those of the last time, nothing below was drawn.
      if (at.child !== at.alternate?.child) visit(at.child);
    }
  };
  Object.assign(globalThis, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_id: number, root: { current: Fiber }) => visit(root.current),
      onCommitFiberUnmount() {},
      onPostCommitFiberRoot() {},
    },
  });
}
