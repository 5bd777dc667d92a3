import { useEffect } from 'react';
import { EventNames, useActiveBoardId } from '#core';
import { padTool } from '#native/pad-tool';
import { useBusEvent } from '../../kit';

const closeShareSheet = () => void padTool.dismissTopShareController();

/** The system's share sheet doesn't stay open over another board, nor for somebody else. */
export function useShareSheetOfBoard(): void {
  const boardId = useActiveBoardId();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another board closes it
  useEffect(closeShareSheet, [boardId]);
  useBusEvent(EventNames.DELETE_BOARDS_NOW, closeShareSheet);
  useBusEvent(EventNames.SIGN_IN_ENDED, closeShareSheet);
}
