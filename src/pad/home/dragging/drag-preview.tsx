/*
 * Draws the held boards over everything else in the drag root, as a stack of cards in a grid and
 * as a pill otherwise. The drag's state decides what is drawn, while its animated offset moves the
 * drawing without a render. A second animated value brings the preview from the first board's
 * place to the finger, and the two are added up.
 */
import { type ReactNode, use, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { type BoardInfo, ViewTypes } from '#core';
import { useActiveChannelViewType } from '../../accessors';
import { MoveBoardCard } from '../../boards/cards/move-board-card';
import { T } from '../../i18n';
import {
  fixedColors,
  radius,
  space,
  springTo,
  ThemedText,
  textStyles,
  truncate,
  WHITE,
} from '../../kit';
import { PresentationDynamicSvg } from '../../kit/icons';
import { useCardLayout } from '../board-items/card-size';
import type { BoardDrag, DragState } from './board-drag';
import { BoardDragContext } from './board-drag-context';

/** What is dragged, under the finger. It glides there from the place of the first board. */
export function DragPreview() {
  const drag = use(BoardDragContext);
  const { payloads, lifted } = useSyncExternalStore(drag.subscribe, drag.getState);
  const isGrid = useActiveChannelViewType() === ViewTypes.GRID;
  // With nothing lifted `Glide` is unmounted, so the next drag gets a new anchor that starts at
  // its own board.
  if (!lifted) return null;
  return (
    <Glide drag={drag} lifted={lifted} isGrid={isGrid}>
      {isGrid ? <Stack boards={payloads} /> : <Pill boards={payloads} />}
    </Glide>
  );
}

interface GlideProps {
  drag: BoardDrag;
  lifted: NonNullable<DragState['lifted']>;
  isGrid: boolean;
  children: ReactNode;
}

const PILL_HEIGHT = 40;
/**
 * Half of the pill's least width and half of its height, so the finger holds a short pill in its
 * middle.
 */
const PILL_GRIP = { x: 80, y: PILL_HEIGHT / 2 };
const GLIDE = { stiffness: 2304 };

/** Moves without drawing anything anew. */
function Glide({ drag, lifted: { frame, point }, isGrid, children }: GlideProps) {
  // The pill starts halfway down the row: for a row of 60 at y = 100 that is 100 + (60 - 40) / 2 =
  // 110.
  const start = isGrid ? frame : { x: frame.x, y: frame.y + (frame.height - PILL_HEIGHT) / 2 };
  const grip = isGrid ? { x: 0.15 * frame.width, y: 0.5 * frame.height } : PILL_GRIP;
  const [anchor] = useState(() => new Animated.ValueXY({ x: start.x, y: start.y }));
  // The point is where the finger first took the board; later movement comes from `drag.offset`. A
  // card of 100 by 100 at (200, 0), taken at (250, 50), has its grip at (15, 50) and so glides to
  // (235, 0).
  const to = { x: point.x - grip.x, y: point.y - grip.y };
  // The numbers are compared, not `to`, which is a new object on each render. Boards that join
  // later therefore do not start the spring again.
  useLayoutEffect(() => {
    springTo(anchor.x, to.x, GLIDE);
    springTo(anchor.y, to.y, GLIDE);
  }, [anchor, to.x, to.y]);
  return (
    <Animated.View
      style={[
        styles.preview,
        {
          transform: [
            { translateX: Animated.add(anchor.x, drag.offset.x) },
            { translateY: Animated.add(anchor.y, drag.offset.y) },
          ],
        },
      ]}
    >
      {children}
    </Animated.View>
  );
}

const MOST_CARDS = 3;
const STACK_STEP = 6;

/** The cards of the last boards, the newest on top. */
function Stack({ boards }: { boards: readonly BoardInfo[] }) {
  const { width, height } = useCardLayout();
  const shown = boards.slice(-MOST_CARDS);
  return (
    <View style={{ width, height }}>
      {shown.map((board, index) => {
        // Three cards lie at 12, 6 and 0. The newest comes last, so it is drawn over the others at
        // 0, while the badge counts the hidden boards too.
        const at = STACK_STEP * (shown.length - 1 - index);
        return (
          <View key={board.boardId} style={[styles.card, { left: at, top: at }]}>
            <MoveBoardCard board={board} style={{ width, height, marginLeft: 0 }} />
          </View>
        );
      })}
      <View style={[StyleSheet.absoluteFill, styles.middle]}>
        <View style={styles.badge}>
          <ThemedText
            value={T('drag-boards-info', { count: boards.length })}
            style={styles.badgeText}
          />
        </View>
      </View>
    </View>
  );
}

function Pill({ boards }: { boards: readonly BoardInfo[] }) {
  const [first] = boards;
  // A single board is called by its name, and an empty name falls back to the default title as a
  // missing one does.
  const text =
    boards.length > 1
      ? T('drag-boards-info', { count: boards.length })
      : T('drag-board-info', { name: truncate(first?.boardName || T('default-untitled')) });
  return (
    <View style={styles.pill}>
      <PresentationDynamicSvg fill={WHITE} width={20} />
      <ThemedText value={text} numberOfLines={1} style={styles.pillText} />
    </View>
  );
}

/**
 * The preview sits at the root's top left corner and is moved by window coordinates, so the root
 * has to begin where the window does. It takes no touches itself.
 */
const styles = StyleSheet.create({
  preview: { position: 'absolute', top: 0, left: 0, zIndex: 1, pointerEvents: 'none' },
  card: { position: 'absolute' },
  middle: { alignItems: 'center', justifyContent: 'center' },
  badge: {
    paddingHorizontal: space.s,
    borderRadius: radius.s,
    backgroundColor: fixedColors.application,
  },
  badgeText: { ...textStyles.note, lineHeight: 32, color: WHITE },
  pill: {
    height: PILL_HEIGHT,
    minWidth: 160,
    paddingHorizontal: space.s,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    borderRadius: radius.s,
    backgroundColor: fixedColors.application,
  },
  pillText: { ...textStyles.label, color: WHITE },
});
