/*
 * Covers the canvas while `useMissingPages` reports that pages are missing. `Missing` starts with
 * a clear layer and, once `PATIENCE` has passed, shows a loading tip or, after a failure, a
 * message with a retry button.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import {
  actions,
  EventBus,
  isDriveSource,
  makePerformer,
  NetStatuses,
  useActiveBoardId,
  useMissingPages,
  useTimeout,
} from '#core';
import { useNetStatus } from '../../accessors';
import { T } from '../../i18n';
import { Button, space, ThemedText, textStyles, useThemeDesign } from '../../kit';
import { LoadingTip, Overlay } from './loading-overlay';

/** Milliseconds in which most boards open. */
const PATIENCE = 300;

/** Keeps hands off a canvas whose pages nobody knows yet: what is drawn there would be lost. */
export function MissingPages() {
  const missing = useMissingPages();
  const boardId = useActiveBoardId();
  // The key mounts `Missing` anew for another board, so that its wait starts again with a clear
  // layer instead of showing the tip at once.
  return missing && <Missing key={boardId} hasFailed={missing === 'failed'} />;
}

function Missing({ hasFailed }: { hasFailed: boolean }) {
  const [isLate, setLate] = useState(false);
  useTimeout(() => setLate(true), PATIENCE);
  // A failure waits as well: one that comes after 100 ms is shown at 300 ms.
  if (!isLate) return <Overlay isClear />;
  return hasFailed ? <Failure /> : <LoadingTip />;
}

/**
 * Reads the active board when pressed, not when rendered. Boards from a drive source need the bus
 * event in addition to the page load.
 */
const useTryAgain = makePerformer(({ dispatch, getState }) => {
  const board = getState().channel.activeBoard;
  dispatch(actions.channel.sagaLoadPages(board));
  const { boardId, source } = board;
  if (isDriveSource(source)) EventBus.default.emit('request_load_drive_board', { boardId, source });
});

function Failure() {
  // Chooses the text only; the retry button is there offline too.
  const isOnline = useNetStatus().netStatus === NetStatuses.Valid;
  const { themeColors } = useThemeDesign();
  const tryAgain = useTryAgain();
  return (
    <Overlay>
      <ThemedText
        value={T('white-board', { id: isOnline ? 'canvas-failed' : 'cannot-present-canvas' })}
        style={[styles.text, { color: themeColors.fill_1 }]}
      />
      <Button text={T('home-boards-retry')} onPress={() => tryAgain()} />
    </Overlay>
  );
}

const styles = StyleSheet.create({
  text: {
    ...textStyles.body,
    marginBottom: space.m,
    marginHorizontal: space.l,
    textAlign: 'center',
  },
});
