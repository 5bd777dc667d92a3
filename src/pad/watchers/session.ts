import { useEffect } from 'react';
import {
  AsyncStates,
  actions,
  getApi,
  guestSocketHandler,
  makePerformer,
  SocketStages,
  type SocketState,
  updateHandler,
  useShallowEqualSelector,
} from '#core';
import { socketId, socketModule } from '#native/socket';

/** Starts what lives as long as somebody is signed in; the function that it gives back ends it. */
const useStartSession = makePerformer(({ dispatch, getState }) => {
  const onStateChanged = ({ stage }: SocketState) => {
    const socket = guestSocketHandler.socket?.platformSocket;
    const id = socket && socketId(socket);
    if (stage === SocketStages.Connected && id !== undefined) socketModule.setHandlerForSocket(id);
    if (stage === SocketStages.Stopped) dispatch(actions.auth.setHaveRetried(true));
  };

  const { result } = getState().auth;
  getApi().setState({
    // The client has seen no sign-in when the device let in whom it knew, for want of a network.
    sessionId: result?.sessionKey,
    userId: result?.user.userId,
    onNotAuthenticated() {
      if (!guestSocketHandler.isMocked) dispatch(actions.auth.setAuthIdle());
    },
  });
  updateHandler.isOn = true;
  guestSocketHandler.on('state_changed', onStateChanged);
  guestSocketHandler.connect();

  return () => {
    // The next user may have no team to put in its place.
    getApi().setState({ onNotAuthenticated: null, personalTeamId: undefined });
    guestSocketHandler.removeListener('state_changed', onStateChanged);
    guestSocketHandler.disconnect();
  };
});

export function useSessionWatcher(): void {
  const isSignedIn = useShallowEqualSelector(({ auth }) => auth.asyncState === AsyncStates.DONE);
  const startSession = useStartSession();
  useEffect(() => (isSignedIn ? startSession() : undefined), [isSignedIn, startSession]);
}
