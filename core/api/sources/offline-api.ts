/*
 * Builds an object with the service's operations that works without any request. The constructor
 * puts a refusal under each operation name and then lays the few fixed answers over them. Callers
 * therefore get a promise either way, and must expect a rejection from whatever has no answer
 * here.
 */
import { Constants } from '../../model/constants';
import { OFFLINE_TEAM_ID, type TeamInfo, TeamRoles } from '../../model/people/team-info';
import { type AuthResult, UserTypes } from '../../model/people/user-profile';
import { type Operations, operationNames } from '../operations';

/**
 * Ignores its arguments, so any credentials lead to the same user.
 */
const signIn = async (): Promise<AuthResult> => ({
  accessToken: 'offline',
  sessionKey: 'offline',
  user: {
    userId: Constants.OFFLINE_DEVICE_COVER_USER_ID,
    avatarUrl: '',
    displayName: 'Offline User',
    email: '',
    userType: UserTypes.OFFLINE,
  },
});

const offlineTeam: TeamInfo = {
  teamId: OFFLINE_TEAM_ID,
  name: 'Offline',
  isWorkspace: false,
  iconUrl: Constants.PERSONAL_TEAM_DEFAULT_AVATAR,
  isActive: true,
  role: TeamRoles.OWNER,
};

const nothing = async () => undefined;
const exchangeCode = async () => ({ accessToken: 'offline' });
/**
 * Rejects with a plain string, so handlers cannot count on an Error.
 */
const refuse = () => Promise.reject('Offline Failed');

const answers = {
  me: signIn,
  authenticate: signIn,
  authUser: signIn,
  setupPwd: nothing,
  logout: nothing,
  requestLogin: async () => ({ challenge: 'offline', token: 'offline' }),
  listTeams: async () => ({ teams: [offlineTeam] }),
  listTeamsInSameDomain: async () => ({ teams: [] }),
  requestTokenByWeChatCode: exchangeCode,
  requestPadTokenByAppleCode: exchangeCode,
  requestIphoneTokenByAppleCode: exchangeCode,
  requestIphoneV3TokenByAppleCode: exchangeCode,
};

const refusals = Object.fromEntries(operationNames.map((name) => [name, refuse]));

/** Stands in for the service: signs a fixed user in, knows one team and refuses everything else. */
export class OfflineApi extends (class {} as new () => Operations) {
  readonly sessionId = '';

  constructor() {
    super();
    // Later sources win: `me` is first a refusal, then `signIn`. These become own properties,
    // which would hide a method of the class with the same name.
    Object.assign(this, refusals, answers);
  }

  setState(): void {}

  /**
   * Options have no effect; the same object comes back.
   */
  withOptions(): this {
    return this;
  }

  async ping() {
    return { status: '', csrf_token: '' };
  }

  getZoomSdkKey = refuse;
  setBoardZoomMeetingId = refuse;
}
