import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { deviceInfo } from '#common/device-info';
import { AsyncStates, Log, useShallowEqualSelector } from '#core';
import { plimModule } from '#native/plim';
import { type InitialData, type InitialDataRef, openLink } from '../accessors';
import { CanvasScreen } from '../canvas';
import { initialize } from '../i18n';
import { DimensionProvider, useFocusKeeper, watchingTaps } from '../kit';
import { LoginScreen } from '../sign-in/screen';
import { PadAppWatchers } from '../watchers';
import { RudderEmitter } from '../watchers/rudder-emitter';
import { ToastEmitter } from '../watchers/toast-emitter';
import { askAheadForHome } from './ask-ahead';
import { PadDebugMenu } from './debug-menu';
import { getLaunchLink } from './launch-link';
import { ModalContainer } from './modal-container';
import { connectCanvas, setUpProcess } from './set-up';
import { store } from './store';

export function PadRoot() {
  const isCanvasDue = useIsCanvasDue();
  const hasTexts = useTexts();
  const initialDataRef = useRef<InitialData>({ url: null, openBoardInfo: null });
  const isWaitingForLink = useLaunchLink(initialDataRef);

  useEffect(() => {
    setUpProcess(store);
    // Without a stored sign-in there is nothing to ask for.
    askAheadForHome().catch(() => {});
    return connectCanvas();
  }, []);
  useNativeEmitters();
  useLaunchLimit();
  useFocusKeeper();

  if (!hasTexts || isWaitingForLink) return null;
  return (
    <GestureHandlerRootView style={styles.root}>
      <DimensionProvider>
        <View {...watchingTaps} style={styles.root}>
          {isCanvasDue ? (
            <CanvasScreen initialDataRef={initialDataRef} />
          ) : (
            <LoginScreen initialDataRef={initialDataRef} />
          )}
          <ModalContainer />
          <PadAppWatchers />
          <PadDebugMenu />
        </View>
      </DimensionProvider>
    </GestureHandlerRootView>
  );
}

/**
 * The watchers ask for the boards as soon as somebody is signed in. Drawing the screen for them takes
 * longer than their answer, so it begins only once they are asked for; what was asked ahead is there
 * by then, and shows at once.
 */
function useIsCanvasDue(): boolean {
  const isSignedIn = useShallowEqualSelector(({ auth }) => auth.asyncState === AsyncStates.DONE);
  const [areBoardsAsked, setAreBoardsAsked] = useState(false);
  // The effects of the watchers come before this one.
  useEffect(() => {
    const timer = setTimeout(() => setAreBoardsAsked(isSignedIn));
    return () => clearTimeout(timer);
  }, [isSignedIn]);
  return isSignedIn && areBoardsAsked;
}

/** Nothing can be shown without texts; texts that fail to load are shown as far as they are there. */
function useTexts(): boolean {
  const [isLoaded, setIsLoaded] = useState(false);
  useEffect(() => {
    const show = () => setIsLoaded(true);
    initialize(deviceInfo.language).then(show, show);
  }, []);
  return isLoaded;
}

/** Milliseconds for which the interface waits for the link that started the application. */
const PATIENCE = 500;

/**
 * The sign-in screen looks for the link once, so it had better not come before the link. A link that
 * takes longer opens like one that reaches the running application.
 */
function useLaunchLink(initialDataRef: InitialDataRef): boolean {
  const [isWaiting, setIsWaiting] = useState(true);
  useEffect(() => {
    const endWaiting = () => setIsWaiting(false);
    const timer = setTimeout(endWaiting, PATIENCE);
    getLaunchLink()
      .then((link) => {
        if (link && !openLink(link)) initialDataRef.current.url = link;
      })
      .catch((error) => Log.error('The launch link could not be read:', error))
      .finally(endWaiting);
    return () => clearTimeout(timer);
  }, [initialDataRef]);
  return isWaiting;
}

/** Milliseconds for which the picture of the launch may hide how far everything has come. */
const LONGEST_LAUNCH = 15_000;

/** The views lift it as soon as they have something to show, which a silent network can delay. */
function useLaunchLimit(): void {
  useEffect(() => {
    const timer = setTimeout(() => plimModule.hideSplashAnimation(true), LONGEST_LAUNCH);
    return () => clearTimeout(timer);
  }, []);
}

/** What the native canvas has to say to the user and to analytics. */
function useNativeEmitters(): void {
  useEffect(() => {
    ToastEmitter.addListener();
    RudderEmitter.addListener();
    return () => {
      ToastEmitter.removeAllListeners();
      RudderEmitter.removeAllListeners();
    };
  }, []);
}

const styles = StyleSheet.create({ root: { flex: 1 } });
