import type { ApiAccess } from '../../api/api-access';
import { delay } from '../../base/async/delay';
import { Retry } from '../../base/async/retry';
import { Log } from '../../base/logging/log';
import { Constants } from '../../model/constants';
import { UserTypes } from '../../model/people/user-profile';
import type { LiveConnection } from '../connection/live-connection';
import { MockedSocket } from '../connection/mocked-socket';
import { SocketConnection } from '../connection/socket-connection';
import type { GuestSocketProps } from './guest-socket-props';

const TRIES = 3;
const OPEN_TIMEOUT = 10_000;

/** Tries to reach the service until a socket opens, the tries are spent, or somebody ends it. */
export class ConnectionAttempt {
  private readonly access: ApiAccess;
  private readonly props: GuestSocketProps;
  private readonly canvasVersion: string;
  private opening?: WebSocket;
  private hasEnded = false;

  constructor(access: ApiAccess, props: GuestSocketProps, canvasVersion: string) {
    this.access = access;
    this.props = props;
    this.canvasVersion = canvasVersion;
  }

  /** Clients that were turned away wait before the first try too. */
  async run(wasTurnedAway = false): Promise<LiveConnection> {
    // Clients that lost a restarting service together should not come back together.
    const pause = 1000 * Math.floor(1 + 4 * Math.random());
    if (wasTurnedAway) await delay(pause);
    return new Retry(TRIES, pause).wait(
      () => this.connectOnce(),
      (error) => {
        if (this.hasEnded) throw error;
        Log.errorNR('retry: connecting websocket', error);
      },
    );
  }

  /** No further try starts, and a socket that opens late is closed. */
  end(): void {
    this.hasEnded = true;
    this.opening?.close();
  }

  private async connectOnce(): Promise<LiveConnection> {
    if (this.hasEnded) throw unwanted();
    const { teamId, deviceName } = this.props;
    Log.info(`connecting websocket: version [${this.canvasVersion}]`, teamId);
    // Whoever stands in for the API client may have no service to connect to.
    const socket: WebSocket | undefined = await this.access
      .getApi()
      .connectWebSocket(teamId, deviceName, undefined, this.canvasVersion);
    if (!socket) return this.connectOffline();

    this.opening = socket;
    await waitUntilOpen(socket);
    if (!this.hasEnded) return new SocketConnection(socket);
    socket.close();
    throw unwanted();
  }

  private connectOffline(): LiveConnection {
    const { userId, userType, displayName } = this.props;
    const isDevice = ['', UserTypes.DEVICE, UserTypes.OFFLINE].includes(userType);
    const coverUser = isDevice ? Constants.OFFLINE_DEVICE_COVER_USER_ID : userId;
    const socket = new MockedSocket();
    setTimeout(() => socket.mockWelcomeEvent(coverUser, displayName), 10);
    return socket;
  }
}

const unwanted = () => new Error('The connection is no longer wanted.');

function waitUntilOpen(socket: WebSocket): Promise<void> {
  return new Promise((resolve, reject) => {
    const fail = (reason: string) => {
      clearTimeout(timer);
      reject(new Error(reason));
      socket.close();
    };
    const timer = setTimeout(fail, OPEN_TIMEOUT, 'connect timeout');
    // The event itself leads to the socket's address, and that holds the session.
    socket.onerror = (event) => fail('message' in event ? String(event.message) : event.type);
    socket.onclose = ({ type }) => fail(type);
    socket.onopen = () => {
      clearTimeout(timer);
      socket.onerror = null;
      socket.onclose = null;
      resolve();
    };
  });
}
