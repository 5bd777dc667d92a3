import { nativeModule } from './lookup';
import type { PickedAvatar } from './photo';

export type FileTypeIdentifier =
  'com.adobe.pdf' | 'public.jpeg' | 'public.png' | 'com.compuserve.gif';

/** Pickers of the device's files. Every promise fails when nothing is picked. */
export interface FileModule {
  /** The path of a picked PDF; none when the host has placed a picked image on the board itself. */
  selectFile(types: readonly FileTypeIdentifier[]): Promise<{ readonly path?: string }>;
  /** `type` is "pdf" for a PDF, anything else stands for an image. */
  selectFileToCreate(
    types: readonly FileTypeIdentifier[],
  ): Promise<{ readonly type: string; readonly path: string }>;
  selectAvatarFromFile(): Promise<PickedAvatar>;
  /** Deletes the host's copy of a picked file once it has been uploaded. */
  deleteUsedFileAt(path: string): void;
}

export const fileModule = nativeModule('FileModule');
