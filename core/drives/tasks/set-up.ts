import { getApi } from '../../api/current-api';
import { CancelableTask } from '../../base/async/cancelable-task';
import { delay } from '../../base/async/delay';
import { SerialTaskLooper } from '../../base/async/serial-task-looper';
import { TokenSource } from '../../base/async/token-source';
import { lostSignIn } from '../../base/errors';
import { EventBus, EventNames } from '../../base/events/event-bus';
import { Log } from '../../base/logging/log';
import { type DriveSource, isDriveSource } from '../../model/boards/sources';
import type { ProviderType } from '../../model/drives/providers';
import { type AppDispatch, actions, type DriveAuthCallback } from '../../store/actions';
import { needsConsent } from '../contract/needs-consent';
import type { NetDriveInterface, NetDriveSetupConfig } from '../contract/net-drive-interface';
import { cloudDrives, makeOtherDrive } from '../drive-classes';

declare module '../../base/events/event-bus' {
  interface BusEvents {
    /** The service has told whose files the user has connected, which may have been done elsewhere. */
    drive_account_told: [connected: { provider: DriveSource; account: string }];
  }
}

/** One page at a time asks for consent. */
export const driveTaskLooper = new SerialTaskLooper('drives');

/** Drives belong to whoever was signed in when they were set up: the next user has tokens of their own. */
let signIn = {};
EventBus.default.addListener(EventNames.SIGN_IN_ENDED, () => {
  signIn = {};
  // A page that nobody can answer any more would hold up the next one.
  driveTaskLooper.cancel();
});

const TIME_TO_CONSENT = 120_000;
/** A page that is asked for within three seconds of the last one never shows, and timers can end early. */
const BETWEEN_PAGES = 3250;
let lastPageAt = Number.NEGATIVE_INFINITY;

interface Refusal {
  readonly reason: unknown;
}

/** The last time that the user said no to each drive. */
const refusals = new Map<ProviderType, Refusal>();

export const lastRefusal = (provider: ProviderType): Refusal | null =>
  refusals.get(provider) ?? null;

/** Makes the drive for a set-up record; if the user has not consented to its use yet, asks for that. */
export class NetDriveSetupTask extends CancelableTask<NetDriveInterface> {
  private readonly _dispatch: AppDispatch;
  private readonly _config: NetDriveSetupConfig;

  constructor(dispatch: AppDispatch, config: NetDriveSetupConfig) {
    super();
    this._dispatch = dispatch;
    this._config = config;
  }

  override async onRun(): Promise<NetDriveInterface> {
    const { _config: config } = this;
    if (!isDriveSource(config.provider)) return makeOtherDrive(config);
    const tokens = tokensFor(config, config.provider);
    const drive = new cloudDrives[config.provider](tokens, config);
    const refusal = lastRefusal(config.provider);
    try {
      await tokens.refresh(true);
      await drive.init();
      return drive;
    } catch (error) {
      if (!needsConsent(error)) throw error;
      return new NetDriveOAuthTask(this._dispatch, config, refusal).run();
    }
  }
}

/** Those of one account: what was begun on a drive never reaches that of another user or account. */
function tokensFor(config: NetDriveSetupConfig, provider: DriveSource): TokenSource {
  const own = signIn;
  const tokens: TokenSource = new TokenSource(async () => {
    if (own !== signIn) throw lostSignIn();
    // Another tablet may change the account at any time: the token is certain to be that of the account
    // only when it was the same before and after.
    const before = tokens.account ?? (await fetchAccount(provider));
    const token = await fetchToken(config);
    const account = await fetchAccount(provider);
    if (own !== signIn) throw lostSignIn();
    if (account !== before) {
      EventBus.default.emit('drive_account_told', { provider, account });
      throw lostSignIn();
    }
    tokens.account = account;
    return token;
  });
  return tokens;
}

/** No drive tells whose it is, but the service does. */
async function fetchAccount(provider: DriveSource): Promise<string> {
  const apps = await getApi().listConnectedApps();
  return apps.find(({ name }) => name === provider)?.email ?? '';
}

async function fetchToken({ provider, requestPerm }: NetDriveSetupConfig) {
  const { token } = await getApi().getAppOAuthToken(provider);
  if (!token) throw new Error('The service answered without a token.');
  if (requestPerm === 'edit' && token.perm !== requestPerm) throw 'permission';
  return token;
}

/** Sends the user to the drive's page that asks for consent, and sets the drive up afterwards. */
export class NetDriveOAuthTask extends CancelableTask<NetDriveInterface, void> {
  private readonly _dispatch: AppDispatch;
  private readonly _config: NetDriveSetupConfig;
  /** Somebody has consented while this task waited for its turn. */
  private _isAppAuthed = false;
  private _isCallbackReceived = false;
  private readonly knownRefusal: Refusal | null;
  private stopWaiting = () => {};

  /** A newer refusal than the one that is given answers the work that asks now as well. */
  constructor(
    dispatch: AppDispatch,
    config: NetDriveSetupConfig,
    knownRefusal = lastRefusal(config.provider),
  ) {
    super();
    this._dispatch = dispatch;
    this._config = config;
    this.knownRefusal = knownRefusal;
  }

  override async run(): Promise<NetDriveInterface> {
    const note = ({ provider }: { provider: string }) => {
      if (provider === this._config.provider) this._isAppAuthed = true;
    };
    EventBus.default.addListener(EventNames.FF_ON_APP_AUTHED, note);
    try {
      return await super.run();
    } finally {
      EventBus.default.removeListener(EventNames.FF_ON_APP_AUTHED, note);
    }
  }

  override async onRun(): Promise<NetDriveInterface> {
    await driveTaskLooper.queue(this);
    this._dispatch(actions.source.sagaUpdateConnectedSource());
    return new NetDriveSetupTask(this._dispatch, this._config).run();
  }

  override async onQueue(): Promise<void> {
    if (this._isAppAuthed) return;
    const refusal = lastRefusal(this._config.provider);
    if (refusal && refusal !== this.knownRefusal) throw refusal.reason;
    const url = await this._getOAuthPageUrl();
    await delay(Math.max(0, lastPageAt + BETWEEN_PAGES - Date.now()));
    if (this.currentRun?.isCanceled) throw 'Canceled';
    await this.askForConsent(url);
  }

  /** The next page need not wait for this one. */
  override cancel(reason?: string): void {
    super.cancel(reason);
    this.stopWaiting();
  }

  private async _getOAuthPageUrl(): Promise<string> {
    Log.debug('querying OAuth page');
    const { provider, platform } = this._config;
    const { redirect } = await getApi().getAppOAuthPageUrl(provider, platform);
    if (!redirect) throw 'no redirect';
    return redirect;
  }

  private askForConsent(url: string): Promise<void> {
    return new Promise((resolve, reject) => {
      const timer = setTimeout(() => reject('Timeout in OAuth'), TIME_TO_CONSENT);
      this.stopWaiting = () => {
        clearTimeout(timer);
        reject('Canceled');
      };
      // Consent that comes late is one all the same: the next request gets its token.
      const answer: DriveAuthCallback = (result) => {
        if (this._isCallbackReceived) return;
        this._isCallbackReceived = true;
        clearTimeout(timer);
        if (result.errMsg === 'failed') {
          refusals.set(this._config.provider, { reason: result.errData });
          return reject(result.errData);
        }
        EventBus.default.emit(EventNames.FF_ON_APP_AUTHED, this._config);
        resolve();
      };
      const { provider } = this._config;
      const drive = isDriveSource(provider) ? provider : undefined;
      this._dispatch(actions.ui.sagaSetNetDriveAuthModalInfo(true, drive, url, answer));
      // The time in which the next page would be dropped has begun only now.
      lastPageAt = Date.now();
    });
  }
}
