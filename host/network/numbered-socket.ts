/** Native sockets have a number by which other native modules find them; browser sockets have none. */
export function numberedSockets(): typeof WebSocket {
  let sockets = 0;
  return class extends WebSocket {
    readonly _socketId = ++sockets;
  };
}
