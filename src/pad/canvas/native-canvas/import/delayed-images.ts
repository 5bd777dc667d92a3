import { useEffect, useState } from 'react';
import type { LoadedPage } from '#common/canvas/loaded-page';
import { actions, useActiveBoardId, useAppDispatch, useShallowEqualSelector } from '#core';
import { canvasModule } from '#native/canvas/module';
import { FileBlob } from '#native/device/file-blob';

/** Milliseconds in which the first page of a new board settles. */
const PATIENCE = 3000;

/** Puts on a new board the images that it was made from. */
export function useDelayedImages(loadedPage: LoadedPage | undefined): void {
  const boardId = useActiveBoardId();
  const tasks = useShallowEqualSelector(({ channel }) => channel.delayedTasks.get(boardId));
  const hasTasks = tasks !== undefined;
  const [dueBoardId, setDueBoardId] = useState('');
  const dispatch = useAppDispatch();

  useEffect(() => {
    if (!hasTasks) return;
    const timer = setTimeout(() => setDueBoardId(boardId), PATIENCE);
    return () => {
      clearTimeout(timer);
      setDueBoardId('');
    };
  }, [boardId, hasTasks]);

  const isPageThere = loadedPage?.boardId === boardId;
  useEffect(() => {
    if (!tasks || dueBoardId !== boardId || !isPageThere) return;
    dispatch(actions.channel.resolveDelayedTasks(boardId));
    for (const { blob } of tasks.flatMap(({ images }) => images)) {
      if (blob instanceof FileBlob) canvasModule.addImageByPath(blob.path);
    }
  }, [tasks, boardId, dueBoardId, isPageThere, dispatch]);
}
