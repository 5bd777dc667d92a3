/*
 * Finds the socket behind a number and hands it to the pages; unknown numbers are ignored.
 */
import type { SocketModule } from '#native/socket';
import { findSocket } from '../../network/numbered-socket';
import type { Pages } from './pages';

export const socketModule = (pages: Pages): SocketModule => ({
  setHandlerForSocket(number) {
    const socket = findSocket(number);
    if (socket) pages.listen(socket);
  },
});
