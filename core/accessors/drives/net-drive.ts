import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Log } from '../../base/logging/log';
import type { NetDriveInterface } from '../../drives';
import type { Dir, RFile } from '../../model/drives/entries';
import { DirLoader } from './dir-loader';

type OnLoading = (isLoading: boolean) => void;
type OnError = (error: unknown) => void;

/** The entries of the folder that a loader reads, for a list that can be pulled down and runs on. */
export function useDirFiles(
  loader: DirLoader,
  onLoading?: OnLoading,
  onError?: OnError,
  onClosed?: (loader: DirLoader) => void,
) {
  const [files, setFiles] = useState<readonly (Dir | RFile)[]>([]);
  const [hasMore, setHasMore] = useState(true);
  const [isUnread, setUnread] = useState(false);
  const [isRefreshing, setRefreshing] = useState(false);
  const current = useRef(loader);
  const tellLoading = useEffectEvent((isLoading: boolean) => onLoading?.(isLoading));
  const tellError = useEffectEvent((error: unknown) => onError?.(error));
  const tellClosed = useEffectEvent(() => onClosed?.(loader));

  const show = (own: DirLoader) => {
    if (current.current !== own) return;
    setHasMore(own.hasMore);
    setFiles(own.files);
    setUnread(false);
  };

  useEffect(() => {
    let isSuperseded = false;
    const end = () => {
      if (!isSuperseded) tellLoading(false);
    };
    current.current = loader;
    setHasMore(loader.hasMore);
    setRefreshing(false);
    setUnread(false);
    tellLoading(true);
    loader.load().then(
      (loaded) => {
        if (isSuperseded) return;
        setHasMore(loader.hasMore);
        setFiles(loaded);
        end();
      },
      (error) => {
        Log.errorNR('The folder cannot be listed: ', error);
        if (!isSuperseded) {
          setFiles(loader.files);
          setUnread(true);
          tellClosed();
        }
        end();
        tellError(error);
      },
    );
    return () => {
      isSuperseded = true;
      loader.leave();
    };
  }, [loader]);

  return {
    files,
    hasMore,
    /** Nobody knows what is in the folder: it has not been read. */
    isUnread,
    isRefreshing,
    async loadMore(): Promise<void> {
      try {
        await loader.loadMore();
        show(loader);
      } catch (error) {
        Log.errorNR('The folder cannot be listed further: ', error);
      }
    },
    async refresh(): Promise<void> {
      setRefreshing(true);
      try {
        await loader.refresh();
        show(loader);
      } catch (error) {
        Log.errorNR('The folder cannot be listed again: ', error);
        onError?.(error);
      }
      if (current.current === loader) setRefreshing(false);
    },
  };
}

/** Goes through the folders of a drive, and back the same way. */
export function useNetDrive(drive: NetDriveInterface, onLoading?: OnLoading, onError?: OnError) {
  const [place, setPlace] = useState(() => startAt(drive));
  // Another drive is shown from its root on, without a moment in the old one's folders.
  const shown = place.drive === drive ? place : startAt(drive);
  if (shown !== place) setPlace(shown);
  const { dirHistory } = shown;
  const loader = dirHistory.at(-1) ?? shown.root;

  /** A folder that doesn't open leaves the user where it was tapped. */
  const leave = (closed: DirLoader) =>
    setPlace((before) =>
      before.dirHistory.length > 1 && before.dirHistory.at(-1) === closed
        ? { ...before, dirHistory: before.dirHistory.slice(0, -1) }
        : before,
    );

  return {
    ...useDirFiles(loader, onLoading, onError, leave),
    dirHistory,
    currentDir: loader.dir,
    goBack: () => leave(loader),
    goToDir: (dir: Dir) =>
      setPlace((before) => {
        if (dir.id === before.root.dir.id) return startAt(before.drive);
        // Tapped twice, it is still the same folder.
        if (dir.id === before.dirHistory.at(-1)?.dir.id) return before;
        return { ...before, dirHistory: [...before.dirHistory, new DirLoader(dir)] };
      }),
  };
}

function startAt(drive: NetDriveInterface) {
  const root = new DirLoader(drive.rootDir);
  return { drive, root, dirHistory: [root] };
}
