const sockets = new Map<number, WebSocket>();
let lastNumber = 0;

/** Native sockets have a number by which other native modules find them; browser sockets have none. */
export function numberedSockets(opened?: (socket: WebSocket) => void): typeof WebSocket {
  return class extends WebSocket {
    readonly _socketId = ++lastNumber;

    constructor(url: string | URL, protocols?: string | string[]) {
      super(url, protocols);
      sockets.set(this._socketId, this);
      this.addEventListener('open', () => opened?.(this));
      this.addEventListener('close', () => sockets.delete(this._socketId));
    }
  };
}

/** The socket of that number, until it is closed. */
export const findSocket = (number: number): WebSocket | undefined => sockets.get(number);
