import { Platform } from 'react-native';
import {
  actions,
  getApi,
  guestSocketHandler,
  type Performing,
  SocketStages,
  type SocketState,
  updateHandler,
} from '#core';
import { socketId, socketModule } from '#native/socket';

function handOverSocket(): void {
  const socket = guestSocketHandler.socket?.platformSocket;
  const id = socket && socketId(socket);
  if (id !== undefined) socketModule.setHandlerForSocket(id);
}

/**
 * Starts what lives as long as somebody is signed in; the function that it gives back ends it. The service may
 * end it as well, of which `onRefused` hears first.
 */
export function startSession(
  { dispatch, getState }: Performing,
  onRefused?: () => void,
): () => void {
  const onStateChanged = ({ stage }: SocketState) => {
    if (stage === SocketStages.Connected && Platform.OS === 'ios') handOverSocket();
    if (stage === SocketStages.Stopped) dispatch(actions.auth.setHaveRetried(true));
  };

  const { result } = getState().auth;
  let hasEnded = false;
  getApi().setState({
    // The client has seen no sign-in when the device let in whom it knew, for want of a network.
    sessionId: result?.sessionKey,
    userId: result?.user.userId,
    onNotAuthenticated() {
      // A refusal may come late, when somebody else is signed in.
      if (hasEnded || guestSocketHandler.isMocked) return;
      onRefused?.();
      dispatch(actions.auth.setAuthIdle());
    },
  });
  updateHandler.isOn = true;
  guestSocketHandler.on('state_changed', onStateChanged);
  guestSocketHandler.connect();

  return () => {
    hasEnded = true;
    getApi().setState({ onNotAuthenticated: null });
    guestSocketHandler.removeListener('state_changed', onStateChanged);
    guestSocketHandler.disconnect();
  };
}
