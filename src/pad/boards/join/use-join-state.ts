import { useState } from 'react';
import { useOnlyNewest } from '../../kit';
import type { JoinStates } from './join-code-input';

/**
 * How joining goes. Whoever asks for a board notes the question: its answer counts only while the code
 * stands in the field, at the same place.
 */
export function useJoinState(first: JoinStates, place?: unknown) {
  const [joinState, show] = useState(first);
  const noteQuestion = useOnlyNewest(place);
  const setJoinState = (state: JoinStates) => {
    noteQuestion();
    show(state);
  };
  return { joinState, setJoinState, noteQuestion };
}
