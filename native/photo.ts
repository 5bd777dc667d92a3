import { nativeModule } from './lookup';

export interface PickedAvatar {
  readonly path: string;
  readonly mime: string;
}

export interface PickedAttachment {
  /** The image, or a picture of the video. */
  readonly imagePath: string;
  readonly videoPath: string;
  readonly isVideo: boolean;
  /** In bytes; some hosts give it as text or not at all. */
  readonly size?: number | string;
}

/** Pickers of the photo library and the camera. Every promise fails when the user gives up. */
export interface PhotoModule {
  /** The host places what is picked on the open board itself. */
  selectPhoto(): void;
  selectCamera(): void;
  /** Answers the paths of JPEG files in the order in which they were picked. */
  selectPhotoToCreate(): Promise<readonly string[]>;
  selectCameraToCreate(): Promise<{ readonly path: string; readonly name: string }>;
  selectAvatarFromPhoto(): Promise<PickedAvatar>;
  selectAvatarFromCamera(): Promise<PickedAvatar>;
  /** Fails with "exceeded" for too large a file, "unavailable" where the system offers no picker. */
  selectFeedbackUpload(): Promise<PickedAttachment>;
}

export const photoModule = nativeModule('PhotoModule');
