import {
  Dir,
  type DirFields,
  type FileFields,
  type ImageFields,
  RFile,
  RImageFile,
} from './entries';

/** An account there has several drives, and an item is only found through its own. */
interface InDrive {
  driveId: string;
}

export class OneDriveDir extends Dir {
  readonly driveId: string;

  constructor({ driveId, ...fields }: DirFields & InDrive) {
    super(fields);
    this.driveId = driveId;
  }
}

export class OneDriveRFile extends RFile {
  readonly driveId: string;

  constructor({ driveId, ...fields }: FileFields & InDrive) {
    super(fields);
    this.driveId = driveId;
  }
}

export class OneDriveRImageFile extends RImageFile {
  readonly driveId: string;

  constructor({ driveId, ...fields }: ImageFields & InDrive) {
    super(fields);
    this.driveId = driveId;
  }
}
