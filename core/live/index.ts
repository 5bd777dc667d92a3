export type { BoardPageModule } from './controllers/guest-socket';
export {
  type GuestSocketHandler,
  guestSocketHandler,
} from './session/guest-socket-handler';
export { type GuestSocketProps, mapGuestSocketProps } from './session/guest-socket-props';
export { SocketStages, type SocketState } from './session/socket-state';
export { updateHandler } from './update-handler';
