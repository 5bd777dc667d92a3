import {
  createContext,
  type ReactNode,
  use,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { StyleSheet } from 'react-native';
import { PressArea } from './press-area';
import { SETTLING } from './tap';

const none: ReadonlySet<string> = new Set();
const Moved = createContext(none);

interface MovingListProps {
  /** Of all that is listed, in its order. */
  ids: readonly string[];
  children: ReactNode;
}

/** Around a list that changes its order by itself. What it shows has a `MoveGuard` each. */
export function MovingList({ ids, children }: MovingListProps) {
  const before = useRef(ids);
  const [moved, setMoved] = useState(none);
  useLayoutEffect(() => {
    const { current: known } = before;
    before.current = ids;
    const newlyMoved = ids.filter((id, place) => place < known.length && known[place] !== id);
    if (newlyMoved.length > 0) setMoved((moved) => new Set([...moved, ...newlyMoved]));
  }, [ids]);
  useEffect(() => {
    if (moved === none) return;
    const timer = setTimeout(() => setMoved(none), SETTLING);
    return () => clearTimeout(timer);
  }, [moved]);
  return <Moved value={moved}>{children}</Moved>;
}

/**
 * Lies over one of the things in a list, and takes the taps on it while they may be meant for what stood
 * there a moment ago.
 */
export function MoveGuard({ id }: { id: string }) {
  if (!use(Moved).has(id)) return null;
  return <PressArea aria-hidden tabIndex={-1} onPress={() => {}} style={StyleSheet.absoluteFill} />;
}
