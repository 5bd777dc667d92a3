import { useEffect, useState } from 'react';
import {
  actions,
  type DiyBrush,
  guestSocketHandler,
  Log,
  makePerformer,
  type Performing,
  untilAnswered,
} from '#core';
import {
  preferenceKeeper,
  readToolbarPreference,
  type ToolbarPreference,
  useAuthState,
  useIsPlimApiValid,
} from '../accessors';
import { whileWanted } from '../kit';

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

const lookOf = ({ brush_type, thickness, color }: DiyBrush) => [brush_type, thickness, color];

/**
 * The given brushes as those that are there already, also where they were moved or changed elsewhere: the
 * one in the hand stays there.
 */
function recognize(known: readonly DiyBrush[], given: readonly DiyBrush[]): readonly DiyBrush[] {
  const others = [...known];
  const take = (isMeant: (brush: DiyBrush) => boolean) => {
    const at = others.findIndex(isMeant);
    return at < 0 ? undefined : others.splice(at, 1)[0];
  };
  const unchanged = given.map((brush) => take((other) => isSame(lookOf(other), lookOf(brush))));
  return given.map((brush, at) => {
    const same = unchanged[at];
    if (same) return same;
    const former = take(({ brush_type }) => brush_type === brush.brush_type);
    return former ? { ...brush, id: former.id } : brush;
  });
}

function show({ dispatch, getState }: Performing, preference: ToolbarPreference): void {
  const { diyBrushList, diyBrushColorList } = getState().quill;
  const { brushSets = diyBrushList, colorPalette } = readToolbarPreference(preference);
  const brushes = recognize(diyBrushList, brushSets);
  if (!isSame(brushes, diyBrushList)) {
    dispatch(actions.quill.setDiyBrushList(brushes));
  }
  const colors = colorPalette?.map((name) => ({ type: 'color', name, keepDown: false }) as const);
  if (colors && !isSame(colors, diyBrushColorList)) {
    dispatch(actions.quill.setDiyBrushColorList(colors));
  }
}

const useShowPreference = makePerformer(show);

/**
 * Counts how often the live session has come back. Meanwhile the user may have changed their brushes on
 * another tablet, and the next change here would undo that.
 */
function useReturns(userId: string): number {
  const [returns, setReturns] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the first session of each user is no return.
  useEffect(() => {
    let isFirst = true;
    const onResumed = (_: unknown, missed: string) => {
      if (missed === 'all' && !isFirst) setReturns((known) => known + 1);
      isFirst = false;
    };
    guestSocketHandler.on('resumed', onResumed);
    return () => guestSocketHandler.removeListener('resumed', onResumed);
  }, [userId]);
  return returns;
}

/** Puts the user's own brushes and colours into the toolbar. */
export function useBrushWatcher(): void {
  const showPreference = useShowPreference();
  const { userId, isLoggedIn } = useAuthState();
  const { isPlimApiValid } = useIsPlimApiValid();
  const returns = useReturns(userId);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each user has a preference of their own.
  useEffect(() => () => preferenceKeeper.drop(), [userId, isLoggedIn]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each return may bring others.
  useEffect(
    () =>
      whileWanted((isWanted) => {
        const showBrushes = async () => {
          const kept = await preferenceKeeper.read(isLoggedIn ? userId : undefined);
          if (isWanted()) showPreference(kept);
          if (!isLoggedIn || !isPlimApiValid) return;
          // What the device keeps is for whoever uses it now.
          const record = await untilAnswered(preferenceKeeper.ask, isWanted);
          if (!record) return;
          const joined = await preferenceKeeper.meet(record, userId);
          if (isWanted()) showPreference(joined);
        };
        showBrushes().catch((error) => Log.info('The toolbar keeps its brushes:', error));
      }),
    [userId, isLoggedIn, isPlimApiValid, returns, showPreference],
  );
}
