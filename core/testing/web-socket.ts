import { WebSocket as NodeSocket } from 'ws';

/**
 * The platform's sockets, which Node 20 lacks. As there, no message arrives in the same task in
 * which the socket opens: whoever waited for the opening can still start to listen.
 */
export class WebSocket extends NodeSocket {
  constructor(address: string, protocols?: string[]) {
    super(address, protocols);
    this.once('open', () => {
      this.pause();
      setImmediate(() => this.resume());
    });
  }
}
