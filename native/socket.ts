import { nativeModule } from './lookup';

/** Lets the canvas engine exchange board content over the live socket beside the script. */
export interface SocketModule {
  setHandlerForSocket(socketId: number): void;
}

export const socketModule = nativeModule('SocketModule');

/** The number under which the platform knows an open socket. */
export function socketId(socket: WebSocket): number | undefined {
  return '_socketId' in socket && typeof socket._socketId === 'number'
    ? socket._socketId
    : undefined;
}
