import { Changes } from '../changes';
import type { AccessToken, Device, PendingDevice, PendingEmail, Session, User } from './accounts';
import type { Board } from './boards';
import { Expiring } from './expiring';
import type { Folder } from './folders';
import type { Team } from './teams';

export interface JoinCode {
  readonly boardId: string;
  readonly expiresAt: number;
}

export interface StoredFile {
  readonly name: string;
  readonly type: string;
  readonly bytes: Uint8Array;
  readonly expiresAt: number;
}

export interface Mail {
  readonly to: string;
  readonly subject: string;
  readonly link: string;
  readonly sentAt: number;
}

/** All records of the service, for as long as the process lives. */
export class World {
  /** Where the service answers; addresses handed out begin with it. */
  readonly origin: string;

  readonly changes = new Changes();

  readonly users = new Map<string, User>();
  readonly teams = new Map<string, Team>();
  readonly folders = new Map<string, Folder>();
  readonly boards = new Map<string, Board>();
  readonly devices = new Map<string, Device>();

  readonly accessTokens = new Expiring<AccessToken>();
  readonly sessions = new Expiring<Session>();
  readonly pendingEmails = new Expiring<PendingEmail>();
  readonly pendingDevices = new Expiring<PendingDevice>();
  readonly joinCodes = new Expiring<JoinCode>();
  readonly files = new Expiring<StoredFile>();
  /** Nothing is really mailed: the page of test aids shows these. */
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
      this.accessTokens,
      this.sessions,
      this.pendingEmails,
      this.pendingDevices,
      this.joinCodes,
      this.files,
    ];
    for (const record of records) record.clear();
    this.mails.length = 0;
  }
}
