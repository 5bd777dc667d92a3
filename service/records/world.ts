import { Changes } from '../changes';
import type { Sheet } from '../pdf-import/read-pdf';
import type { AccessToken, Device, PendingDevice, PendingEmail, Session, User } from './accounts';
import type { Board } from './boards';
import type { DriveFiles } from './drive-files';
import type { DriveApp } from './drives';
import { Expiring } from './expiring';
import type { Folder } from './folders';
import { newSecret } from './ids';
import type { Mail } from './mail';
import type { Page } from './pages';
import type { StoredPicture } from './pictures';
import type { Team } from './teams';

export interface JoinCode {
  readonly boardId: string;
  /** Those who were removed from the board since: the code lets them in no more. */
  readonly removed: Set<string>;
  readonly expiresAt: number;
}

/** Somebody came by a join code, and may look at the board for a while. */
export interface Visit {
  readonly boardId: string;
  readonly userId: string;
  readonly expiresAt: number;
}

export interface StoredFile {
  readonly type: string;
  /** Absent while the address waits for its upload, or the service prepares the file. */
  readonly bytes: Uint8Array | undefined;
  /** The service had to give up: there will never be a file. */
  readonly isFailed?: boolean;
  readonly expiresAt: number;
}

/** An uploaded PDF file from which pages can be made. */
export interface Pdf {
  readonly sheets: readonly Sheet[];
  /** What was inserted of it, by boards. */
  readonly pages: Map<string, readonly Page[]>;
  readonly expiresAt: number;
}

/** A page asks a user whether the client may use a drive. */
export interface Consent {
  readonly app: DriveApp;
  readonly userId: string;
  readonly expiresAt: number;
}

export interface Farewell {
  readonly userId: string;
  readonly expiresAt: number;
}

export interface Feedback {
  readonly userId: string;
  readonly description: string;
}

/** All records of the service, for as long as the process lives. */
export class World {
  /** Where the service answers; addresses handed out begin with it. */
  readonly origin: string;

  readonly changes = new Changes();
  /** By this the service knows its own words again when a file brings them back. */
  readonly signingKey = newSecret();

  readonly users = new Map<string, User>();
  readonly teams = new Map<string, Team>();
  readonly folders = new Map<string, Folder>();
  readonly boards = new Map<string, Board>();
  readonly devices = new Map<string, Device>();
  /** Under the name of the drive and the address of the account. They stay when the drive is disconnected. */
  readonly driveFiles = new Map<string, DriveFiles>();
  /** Those on pages, by the identifiers in their addresses. */
  readonly pictures = new Map<string, StoredPicture>();

  readonly accessTokens = new Expiring<AccessToken>();
  readonly sessions = new Expiring<Session>();
  readonly pendingEmails = new Expiring<PendingEmail>();
  readonly pendingDevices = new Expiring<PendingDevice>();
  readonly joinCodes = new Expiring<JoinCode>();
  readonly visits = new Expiring<Visit>();
  readonly files = new Expiring<StoredFile>();
  readonly pdfs = new Expiring<Pdf>();
  readonly consents = new Expiring<Consent>();
  /** Accounts whose users asked to delete them, under the secret of the mail. */
  readonly farewells = new Expiring<Farewell>();
  readonly feedback: Feedback[] = [];
  /** Nothing is really mailed: the page of the dev tools shows these. */
  readonly mails: Mail[] = [];

  constructor(origin: string) {
    this.origin = origin;
  }

  /** Forgets everything; the listeners of the changes stay. */
  clear(): void {
    const records = [
      this.users,
      this.teams,
      this.folders,
      this.boards,
      this.devices,
      this.pictures,
      this.driveFiles,
      this.accessTokens,
      this.sessions,
      this.pendingEmails,
      this.pendingDevices,
      this.joinCodes,
      this.visits,
      this.files,
      this.pdfs,
      this.consents,
      this.farewells,
    ];
    for (const record of records) record.clear();
    this.mails.length = 0;
    this.feedback.length = 0;
  }
}
