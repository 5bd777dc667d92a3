/*
 * Wraps a drive so that its five listed operations run as tasks that can ask the user for consent.
 * If such a task fails after asking, the refusal is remembered together with the count of token
 * renewals, and further work goes straight to the drive until that count changes or askAgain is
 * called.
 */
import type { AppDispatch } from '../../store/actions';
import type { NetDriveInterface } from '../contract/net-drive-interface';
import { renewalsSoFar } from '../contract/token-authed-requester';
import { NetDriveTask } from './drive-task';

class DriveWork<Result> extends NetDriveTask<Result> {
  private readonly work: () => Promise<Result>;

  constructor(dispatch: AppDispatch, api: NetDriveInterface, work: () => Promise<Result>) {
    super(dispatch, api);
    this.work = work;
  }

  get hasAsked(): boolean {
    return this.authorisation !== undefined;
  }

  override onRun(): Promise<Result> {
    return this.work();
  }
}

const operations = ['opendir', 'openfile', 'savefile', 'updatefile', 'deletefile'] as const;

/**
 * The same drive for work that goes on by itself: it asks the user when the consent has run out, and
 * whoever refuses isn't asked again for every stroke.
 */
export interface ConsentingDrive extends NetDriveInterface {
  readonly isConsentRefused: boolean;
  /** For what the user does on purpose. */
  askAgain(): void;
}

export function consentingDrive(drive: NetDriveInterface, dispatch: AppDispatch): ConsentingDrive {
  let refusedAt: number | undefined;
  // Before any refusal refusedAt is undefined and equals no count, so the first loss of consent
  // asks.
  const isConsentRefused = () => refusedAt === renewalsSoFar();
  const run = async <Result>(work: () => Promise<Result>): Promise<Result> => {
    if (isConsentRefused()) return work();
    const task = new DriveWork(dispatch, drive, work);
    try {
      return await task.run();
    } catch (error) {
      // A failure without a page says nothing about the user's will and must not silence later
      // questions.
      if (task.hasAsked) refusedAt = renewalsSoFar();
      throw error;
    }
  };
  const asking = operations.map((name) => {
    const operate = drive[name] as (...given: unknown[]) => Promise<unknown>;
    const value = (...given: unknown[]) => run(() => operate.apply(drive, given));
    return [name, { value }] as const;
  });
  const askAgain = () => {
    refusedAt = undefined;
  };
  // Whatever is not overridden here is inherited from the drive itself.
  return Object.create(drive, {
    ...Object.fromEntries(asking),
    isConsentRefused: { get: isConsentRefused },
    askAgain: { value: askAgain },
  });
}
