import { useRef, useState } from 'react';
import { Log, makePerformer, type NetDrive, netDriveApi, type OpenedNetFile } from '#core';
import { T } from '../../i18n';
import { showToast, useOnlyNewest } from '../../kit';
import { useCheckActiveLayerUnlockAndVisibleThenPerform } from '../pages/layer-actions';
import { FinderModes } from './finder-modes';
import { importFiles } from './import-files';

type File = NetDrive.RFile;

const useImportFiles = makePerformer(importFiles);

/** Each search and each refresh lists the files as new records. */
export const isAmong = (entries: readonly { id: string }[], { id }: { id: string }): boolean =>
  entries.some((entry) => entry.id === id);

/** Presses that follow each other sooner are one. */
const BETWEEN_PRESSES = 500;

function useFirstPress(): () => boolean {
  const lastPress = useRef(Number.NEGATIVE_INFINITY);
  return () => {
    const isFirst = Date.now() - lastPress.current >= BETWEEN_PRESSES;
    lastPress.current = Date.now();
    return isFirst;
  };
}

/** What becomes of the files that are chosen. */
export interface PicksProps {
  mode?: FinderModes;
  /** Gets each file that is to be imported. */
  onDownload?: (file: File) => void;
  /** Gets the files with which a canvas is to begin. */
  handleFileFromDrive?: (files: OpenedNetFile[]) => void;
  /** The empty text ends the browsing. */
  setProvider: (provider: '') => void;
}

/** The files that are chosen in the finder, and what is done with them. */
export function usePicks({
  mode = FinderModes.Import,
  onDownload,
  handleFileFromDrive,
  setProvider,
}: PicksProps) {
  const [selectedFile, setSelectedFile] = useState<File>();
  const [multiMode, setMultiMode] = useState(false);
  const [selectedImages, setSelectedImages] = useState<readonly File[]>([]);
  const [opening, setOpening] = useState<readonly File[]>([]);
  const isFirstPress = useFirstPress();
  const importPicked = useImportFiles();
  const ifLayerIsOpen = useCheckActiveLayerUnlockAndVisibleThenPerform();

  /** Whoever has cancelled, chosen anew, or has got a canvas already, wants none of files that open later. */
  const noteWish = useOnlyNewest();
  const end = () => {
    noteWish();
    setProvider('');
  };

  const open = async (files: readonly File[]) => {
    const isWanted = noteWish();
    setOpening(files);
    try {
      const opened = await Promise.all(files.map((file) => netDriveApi.openFile(file)));
      if (!isWanted()) return;
      handleFileFromDrive?.(opened);
      end();
    } catch (error) {
      Log.errorNR('The picked files cannot be opened: ', error);
      if (!isWanted()) return;
      showToast(T('toast-import-failed'));
      setOpening([]);
    }
  };

  const confirm = () => {
    if (!isFirstPress()) return;
    const files = selectedFile ? [selectedFile] : selectedImages;
    if (mode === FinderModes.Create) {
      const isUnderWay =
        files.length === opening.length && files.every((file) => isAmong(opening, file));
      if (!isUnderWay) void open(files);
      return;
    }
    const importThem = () => importPicked(files, (file) => onDownload?.(file));
    if (selectedFile) importThem();
    else ifLayerIsOpen(importThem);
  };

  return {
    selectedFile,
    multiMode,
    selectedImages,
    isOpening: opening.length > 0,
    canConfirm: selectedFile !== undefined || selectedImages.length > 0,
    pick(file: File) {
      if (!multiMode) {
        setSelectedFile(file.id === selectedFile?.id ? undefined : file);
        return;
      }
      setSelectedImages((before) =>
        isAmong(before, file) ? before.filter(({ id }) => id !== file.id) : [...before, file],
      );
    },
    toggleMultiMode() {
      const isImage = !multiMode && selectedFile?.contentType.includes('image/');
      setSelectedImages(isImage && selectedFile ? [selectedFile] : []);
      setSelectedFile(undefined);
      setMultiMode(!multiMode);
    },
    cancel() {
      setSelectedFile(undefined);
      setSelectedImages([]);
      end();
    },
    confirm,
  };
}
