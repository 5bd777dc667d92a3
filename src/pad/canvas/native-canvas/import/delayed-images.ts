import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { LoadedPage } from '#common/canvas/loaded-page';
import {
  actions,
  makePerformer,
  useActiveBoardId,
  useActivePageId,
  useShallowEqualSelector,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { FileBlob } from '#native/device/file-blob';
import { releasePhotos } from '../../../boards/files/photos-for-board';

/** Milliseconds in which the first page of a new board settles. */
const PATIENCE = 3000;

const usePlaceImages = makePerformer(({ getState, dispatch }, boardId: string) => {
  const { auth, channel } = getState();
  const tasks = channel.delayedTasks.get(boardId);
  if (!tasks) return;
  dispatch(actions.channel.resolveDelayedTasks(boardId));
  const photos = tasks.flatMap(({ images }) => images);
  for (const { blob } of photos) {
    if (blob instanceof FileBlob) canvasModule.addImageByPath(blob.path);
  }
  releasePhotos(auth.result?.user.userId ?? '', boardId, photos);
});

/** Puts on a new board the images that it was made from. */
export function useDelayedImages(loadedPage: LoadedPage | undefined): void {
  const boardId = useActiveBoardId();
  const hasTasks = useShallowEqualSelector(({ channel }) => channel.delayedTasks.has(boardId));
  const [dueBoardId, setDueBoardId] = useState('');
  const placeImages = usePlaceImages();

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
    if (hasTasks && dueBoardId === boardId && isPageThere) placeImages(boardId);
  }, [hasTasks, boardId, dueBoardId, isPageThere, placeImages]);

  // Nobody else sees the images before they are on the board, and its maker may not be back for long, or
  // go on to another page. The canvas still shows the page here: it hears of the next one in later effects.
  const pageId = useActivePageId();
  const shown = useRef<LoadedPage>(undefined);
  useLayoutEffect(() => {
    shown.current = loadedPage;
  });
  useLayoutEffect(
    () => () => {
      const isShown = shown.current?.boardId === boardId && shown.current.pageId === pageId;
      if (isShown) placeImages(boardId);
    },
    [boardId, pageId, placeImages],
  );
}
