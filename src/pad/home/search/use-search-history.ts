/*
 * Keeps the recent search texts of a user on screen and in storage. Each change is a function from
 * old keywords to new ones, so the same function can be applied to the state, to the stored list,
 * and again to a stored list that arrives late.
 */
import { useEffect, useRef, useState } from 'react';
import { EventNames } from '#core';
import { useAuthState } from '../../accessors';
import { StorageManager } from '../../data/settings';
import { useBusEvent, whileWanted } from '../../kit';

type Keywords = readonly string[];
type Change = (keywords: Keywords) => Keywords;

const MOST = 5;

/** What the user searched for, the newest first. */
export function useSearchHistory() {
  const { userId } = useAuthState();
  const [keywords, setKeywords] = useState<Keywords>([]);
  /** Made since the stored keywords were asked for. They come late, and must not undo these. */
  const changes = useRef<Change[]>([]);

  useEffect(
    () =>
      whileWanted((isWanted) => {
        // The ref and this closure share one array, so changes made during the read are replayed:
        // stored [b, a] with 'a' added becomes [a, b]. Another user starts with a new array.
        const since: Change[] = [];
        changes.current = since;
        setKeywords([]);
        StorageManager.getSearchHistory(userId).then((stored) => {
          if (isWanted()) setKeywords(since.reduce((known, change) => change(known), stored));
        });
      }),
    [userId],
  );

  const change = (update: Change) => {
    changes.current.push(update);
    setKeywords(update);
  };
  const changeAndKeep = (update: Change) => {
    change(update);
    StorageManager.changeSearchHistory(userId, update);
  };

  useBusEvent(EventNames.CLEAR_SEARCH_HISTORY, () => {
    change(() => []);
    StorageManager.clearSearchHistory(userId);
  });

  return {
    keywords,
    // A known keyword moves to the front instead of appearing twice; a sixth one pushes out the
    // oldest.
    add: (keyword: string) =>
      changeAndKeep((known) =>
        [keyword, ...known.filter((other) => other !== keyword)].slice(0, MOST),
      ),
    remove: (keyword: string) =>
      changeAndKeep((known) => known.filter((other) => other !== keyword)),
  };
}
