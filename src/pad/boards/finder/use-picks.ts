import { useEffect, useRef, useState } from 'react';
import { Log, makePerformer, type NetDrive, netDriveApi, type OpenedNetFile } from '#core';
import { T } from '../../i18n';
import { showToast } from '../../kit';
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
  const [isOpening, setIsOpening] = useState(false);
  const isFirstPress = useFirstPress();
  const importPicked = useImportFiles();
  const ifLayerIsOpen = useCheckActiveLayerUnlockAndVisibleThenPerform();

  /** Whoever has cancelled, or has got a canvas already, wants none of files that open later. */
  const isWanted = useRef(true);
  useEffect(() => {
    isWanted.current = true;
    return () => {
      isWanted.current = false;
    };
  }, []);
  const end = () => {
    isWanted.current = false;
    setProvider('');
  };

  const open = async (files: readonly File[]) => {
    setIsOpening(true);
    try {
      const opened = await Promise.all(files.map((file) => netDriveApi.openFile(file)));
      if (!isWanted.current) return;
      handleFileFromDrive?.(opened);
      end();
    } catch (error) {
      Log.errorNR('The picked files cannot be opened: ', error);
      if (isWanted.current) showToast(T('toast-import-failed'));
      setIsOpening(false);
    }
  };

  const confirm = () => {
    if (!isFirstPress()) return;
    const files = selectedFile ? [selectedFile] : selectedImages;
    if (mode === FinderModes.Create) {
      void open(files);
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
    isOpening,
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
