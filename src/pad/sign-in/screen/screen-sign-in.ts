import { isProduction } from '#common/build-flags';
import { deviceInfo } from '#common/device-info';
import { setUserInfo } from '#common/start/reporting';
import {
  ApiError,
  type AppStore,
  type AuthResult,
  actions,
  anotherTry,
  getApi,
  isUnanswered,
  isUnreached,
  Log,
  onlyNewest,
  Sources,
  setupFeatureFlags,
  type TeamInfo,
  type UserProfile,
} from '#core';
import { plimModule } from '#native/plim';
import {
  askForStartBoard,
  authenticate,
  fetchTeams,
  type InitialData,
  parseAccessibleLink,
} from '../../accessors';
import { StorageManager } from '../../data/settings';
import { T } from '../../i18n';
import { showToast } from '../../kit';

/** What somebody signs in for, if not for its own sake. */
interface Goal {
  boardId?: string;
  boardCode?: string;
}

interface Attempt extends Goal {
  /** Whether it goes by what was stored, so that nobody has asked for it. */
  autoLogin: boolean;
  /** Whoever turns to something else meanwhile hears no more of it, and is signed in by that alone. */
  isWanted?: () => boolean;
}

/** What the service hasn't answered: a device, or the account of a stored token. */
type Unanswered = Attempt & { accountToken?: string };

type Credential = { tokenType: 'access' | 'device'; token: string };

type Dispatch = AppStore['dispatch'];

interface SignedIn extends Attempt, Credential {
  authResult: AuthResult;
  /** Why the service can't be reached: what is stored stands in for its answers, and no more are asked for. */
  cutOffBy?: unknown;
}

/** Milliseconds for which a stored sign-in waits for further answers before what is stored stands in for them. */
const PATIENCE = 15_000;

/** What the screen lets the user see. */
export const ScreenStages = {
  STARTING: 'starting',
  SIGNING_IN: 'signing-in',
  OPEN: 'open',
  /** Open, too, while an account, a device or a link is to be signed in that the service hasn't answered. */
  UNANSWERED: 'unanswered',
} as const;
export type ScreenStages = (typeof ScreenStages)[keyof typeof ScreenStages];

export interface SignInScreen {
  initialData: InitialData;
  authIpadUser: () => Promise<{ authResult: AuthResult; deviceToken: string }>;
  onStage: (stage: ScreenStages) => void;
  onJoinFailed: (reason: 'permission' | 'error') => void;
}

/**
 * Signs in on one appearance of the sign-in screen. A link, a mail and a code may all want to at once:
 * they take turns, because the service's client has one session, and end with the first that succeeds.
 */
export class ScreenSignIn {
  private readonly dispatch: Dispatch;
  private readonly screen: SignInScreen;
  private lastTurn = Promise.resolve();
  private isDone = false;
  private readonly noteTurn = onlyNewest();
  private stage: ScreenStages = ScreenStages.STARTING;
  /** What `tryAgain` goes on with. */
  private unanswered?: Unanswered;
  /** The board of a link that waits for its turn; whoever is signed in before gets there. */
  private waitingBoardId?: string;

  constructor(dispatch: Dispatch, screen: SignInScreen) {
    this.dispatch = dispatch;
    this.screen = screen;
  }

  /** Goes by what is stored on the device and by the link that started the application. */
  start(): Promise<void> {
    return this.inTurn(async () => {
      const [accessToken, deviceToken, isDeviceAllowed] = await Promise.all([
        StorageManager.getAccessToken(),
        StorageManager.getDeviceToken(),
        StorageManager.getDeviceTokenAutoLogin(),
      ]);
      const { initialData } = this.screen;
      const boardId = parseAccessibleLink(initialData.url ?? '');
      initialData.url = null;

      const autoLogin = Boolean(accessToken || (isDeviceAllowed && deviceToken));
      if (accessToken) await this.tryAccessToken(accessToken, { autoLogin, boardId });
      else if (autoLogin || boardId) await this.tryDevice({ autoLogin, boardId });
      else this.uncover();
    });
  }

  signInWithAccessToken(token: string): Promise<void> {
    return this.inTurn(() => this.tryAccessToken(token, { autoLogin: false }));
  }

  signInWithDevice(attempt: Attempt): Promise<void> {
    const { boardId } = attempt;
    if (boardId) this.waitingBoardId = boardId;
    return this.inTurn(() => {
      if (this.waitingBoardId === boardId) this.waitingBoardId = undefined;
      return this.tryDevice(attempt);
    });
  }

  /** Goes on with what the service hasn't answered. The user sees nothing of it before there is an answer. */
  tryAgain(isWanted: () => boolean): Promise<void> {
    return this.inTurn(async (isNewest) => {
      const { unanswered } = this;
      const counts = () => isNewest() && isWanted();
      if (!unanswered || !counts()) return;
      try {
        const { accountToken } = unanswered;
        if (accountToken) await this.signInAccount(accountToken, unanswered, counts);
        else await this.signInDevice(unanswered, counts);
      } catch (error) {
        Log.info('Nobody could be signed in later, either: ', error);
        if (!isUnanswered(error)) this.show(ScreenStages.OPEN);
      }
    });
  }

  private inTurn(signIn: (isNewest: () => boolean) => Promise<void>): Promise<void> {
    const isNewest = this.noteTurn();
    this.lastTurn = this.lastTurn.then(() => (this.isDone ? undefined : signIn(isNewest)));
    return this.lastTurn;
  }

  private async tryAccessToken(token: string, attempt: Attempt): Promise<void> {
    this.cover();
    try {
      await this.signInAccount(token, attempt);
    } catch (error) {
      this.failSignIn(error);
      if (attempt.autoLogin) this.waitForAnswer(error, { ...attempt, accountToken: token });
    }
  }

  private async signInAccount(token: string, attempt: Attempt, isWanted?: () => boolean) {
    const answer = await checkAccessToken(token, attempt);
    if (answer) {
      const signedIn = { ...attempt, ...answer, tokenType: 'access', token } as const;
      await this.completeSignIn(signedIn, isWanted);
      return;
    }
    this.unanswered = undefined;
    StorageManager.clearDiskCache();
    // Somebody else may sign in next.
    this.dispatch(actions.ui.clearLandingInfo());
    this.uncover();
  }

  private async tryDevice(asked: Attempt): Promise<void> {
    if (asked.isWanted?.() === false) return;
    const { accountToken } = this.unanswered ?? {};
    if (accountToken && asked.boardId) {
      return this.tryAccessToken(accountToken, { ...asked, autoLogin: true });
    }
    // A device that is still to be signed in by what was stored needs no link for it.
    const attempt = { ...asked, autoLogin: asked.autoLogin || this.unanswered?.autoLogin === true };
    // The entry of a join code tells by itself how joining goes.
    if (!attempt.boardCode) this.show(ScreenStages.SIGNING_IN);
    try {
      await this.signInDevice(attempt, attempt.isWanted);
    } catch (error) {
      if (attempt.isWanted?.() === false) return;
      this.failSignIn(error, attempt);
      // It may be open to the account with which its user signs in next.
      this.waitingBoardId ??= attempt.boardId;
      // Whoever enters a code sees what has become of it.
      if (!attempt.boardCode) this.waitForAnswer(error, attempt);
    }
  }

  private waitForAnswer(error: unknown, attempt: Unanswered): void {
    if (!isUnanswered(error)) return;
    this.unanswered = attempt;
    this.show(ScreenStages.UNANSWERED);
  }

  private async signInDevice(attempt: Attempt, isWanted?: () => boolean): Promise<void> {
    const { authResult, deviceToken: token } = await this.screen.authIpadUser();
    await this.completeSignIn({ ...attempt, authResult, tokenType: 'device', token }, isWanted);
  }

  private async completeSignIn(signedIn: SignedIn, isWanted = () => true): Promise<void> {
    const { userId, displayName, email } = signedIn.authResult.user;
    const hasTeams = signedIn.autoLogin && (await StorageManager.getTeams(userId)).length > 0;
    const deadline = hasTeams ? Date.now() + PATIENCE : undefined;
    setupFeatureFlags({
      dispatch: this.dispatch,
      app: 'ipad',
      version: deviceInfo.appVersionNum,
      isProduction,
      userId,
    });
    setUserInfo(userId, displayName, email);
    const openBoardInfo = await findBoardToOpen(signedIn, deadline);
    if (isWanted()) await this.finishSignIn(signedIn, openBoardInfo, deadline);
  }

  private async finishSignIn(
    { authResult, cutOffBy, tokenType, token, boardCode }: SignedIn,
    openBoardInfo: InitialData['openBoardInfo'],
    deadline?: number,
  ): Promise<void> {
    this.dispatch(actions.source.setSource(Sources.PLIM));
    this.cover();
    const isRemembered = await remember({ tokenType, token }, authResult);
    if (!isRemembered) showToast(T('toast-sign-in-not-kept'));
    const { initialData } = this.screen;
    initialData.openBoardInfo = openBoardInfo;
    const listed = cutOffBy ? undefined : await listTeams(authResult.user, deadline);
    const known = listed ?? (await StorageManager.getTeams(authResult.user.userId));
    this.dispatch(actions.team.setTeams([...known]));
    const { waitingBoardId: boardId } = this;
    if (boardId && !boardCode) {
      const link = { boardId, autoLogin: true, cutOffBy };
      initialData.openBoardInfo = await findBoardToOpen(link, deadline);
    }
    this.isDone = true;
    this.dispatch(actions.auth.setAuthDone(authResult));
    // Since they were stored, the user may have come into other teams.
    if (!listed) void anotherTry(1).then(() => this.dispatch(actions.team.sagaListTeams()));
    Log.info('Auth done:', JSON.stringify(authResult.user));
  }

  failSignIn(error: unknown, { boardId, boardCode }: Goal = {}): void {
    if (this.isDone) return;
    if (boardId) {
      showToast(T('toast-link-open-failed'));
      Log.error('Failed to login and open board by link: ', error);
    } else if (boardCode) {
      const isForbidden = error instanceof Error && error.message === 'no_permission';
      this.screen.onJoinFailed(isForbidden ? 'permission' : 'error');
      Log.error('Failed to login and open board by code: ', error);
    } else {
      showToast(T('toast-login-failed', { reason: 'unknown' }));
      Log.error('Failed to login: ', error);
    }
    this.uncover();
  }

  private cover(): void {
    plimModule.hideSplashAnimation(false);
    this.show(ScreenStages.SIGNING_IN);
  }

  private show(stage: ScreenStages): void {
    this.stage = stage;
    this.screen.onStage(stage);
  }

  /** The splash goes once the screen under it has been drawn. */
  private uncover(): void {
    // What else the user has tried in vain doesn't end the waiting.
    const isWaiting = this.unanswered && this.stage === ScreenStages.UNANSWERED;
    if (!isWaiting) this.show(ScreenStages.OPEN);
    setTimeout(() => plimModule.hideSplashAnimation(true));
  }
}

/** Nothing for a token that the service refuses. */
async function checkAccessToken(
  token: string,
  { autoLogin }: Attempt,
): Promise<Pick<SignedIn, 'authResult' | 'cutOffBy'> | undefined> {
  try {
    return { authResult: await authenticate(token) };
  } catch (error) {
    if (error instanceof ApiError && error.details.status === 403) return undefined;
    // What is stored belongs to the stored token, not to a new one.
    if (!autoLogin) throw error;
    Log.info('Login error, use local auth result: ', error);
    const authResult = await StorageManager.getAuthResult().catch(() => Promise.reject(error));
    return { authResult, cutOffBy: isUnreached(error) ? error : undefined };
  }
}

/**
 * Who is signed in by what was stored stays so, whatever has become of the board. A sign-in that was
 * only made for the board fails with it.
 */
async function findBoardToOpen(
  { boardId, boardCode, autoLogin, cutOffBy }: Attempt & Pick<SignedIn, 'cutOffBy'>,
  deadline?: number,
): Promise<InitialData['openBoardInfo']> {
  if (boardId && cutOffBy) return { error: cutOffBy, boardId };
  if (boardId) {
    const opened = await inTime(openLinkedBoard(boardId), deadline).catch((error: unknown) => ({
      error,
      boardId,
    }));
    if ('error' in opened && !autoLogin) throw opened.error;
    return opened;
  }
  if (boardCode) {
    const { board, state } = await getApi().openBoardByCodeWithoutRelation(boardCode);
    if (!board) throw new Error(state);
    return { board };
  }
  return null;
}

async function openLinkedBoard(boardId: string) {
  const { board } = await askForStartBoard(boardId);
  return board ? { board } : { error: boardId, boardId };
}

/** Whether the device will know the user at the next start. */
async function remember({ tokenType, token }: Credential, authResult: AuthResult) {
  const changes =
    tokenType === 'device'
      ? [() => StorageManager.saveDeviceTokenAutoLogin(true)]
      : [
          () => StorageManager.saveAccessToken(token),
          () => StorageManager.saveAuthResult(authResult),
          () => StorageManager.saveDeviceId(''),
          () => StorageManager.saveDeviceToken(''),
          () => StorageManager.saveDeviceTokenAutoLogin(false),
          () => StorageManager.saveBegunSignInTime(''),
        ];
  let isStored = true;
  for (const change of changes) {
    // After a failure too the others are made: each replaces something of an earlier sign-in.
    await change().catch(() => {
      isStored = false;
    });
  }
  return isStored;
}

/** Fails like a request that took too long, once the time is over. */
async function inTime<Answer>(answer: Promise<Answer>, deadline?: number): Promise<Answer> {
  if (deadline === undefined) return answer;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const lateness = new Promise<never>((_, reject) => {
    const error = new Error(`Network request timeout after ${PATIENCE} ms`);
    timer = setTimeout(reject, deadline - Date.now(), error);
  });
  return Promise.race([answer, lateness]).finally(() => clearTimeout(timer));
}

async function listTeams(user: UserProfile, deadline?: number): Promise<TeamInfo[] | undefined> {
  try {
    const teams = await inTime(fetchTeams(user), deadline);
    StorageManager.saveTeams(user.userId, teams);
    return teams;
  } catch (error) {
    Log.debug('API get teams failed, use local teams: ', error);
    return undefined;
  }
}
