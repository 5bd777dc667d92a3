import { type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { type InitialDataRef, useIsHomeShown, useLinkedBoards } from '../../accessors';
import { Home } from '../../home';
import { setInert } from '../../kit';
import { TipsProvider } from '../../tours';
import { AfterBoards } from './after-boards';
import { CanvasLayer } from './canvas-layer';
import { DriveBoardEvents } from './drive-board-events';
import { useHomeVisits } from './home-visits';
import { useLaunchSplash } from './launch-splash';
import { useTrashNotice } from './trash-notice';

/** The open board, and over it the boards to choose from. */
export function CanvasScreen({ initialDataRef }: { initialDataRef: InitialDataRef }) {
  return (
    <TipsProvider>
      <ScreenWork initialDataRef={initialDataRef} />
      <DriveBoardEvents />
      <BelowHome>
        <AfterBoards>
          <CanvasLayer />
        </AfterBoards>
      </BelowHome>
      <HomeLayer />
    </TipsProvider>
  );
}

/** Stands apart, so that what it follows draws nothing anew. */
function ScreenWork({ initialDataRef }: { initialDataRef: InitialDataRef }): null {
  useHomeVisits();
  useLinkedBoards(initialDataRef);
  useLaunchSplash();
  useTrashNotice();
  return null;
}

const HomeLayer = () => <Home isShown={useIsHomeShown()} />;

/** While the home covers it, nobody gets there, neither by keyboard nor with a screen reader. */
function BelowHome({ children }: { children: ReactNode }) {
  const isCovered = useIsHomeShown();
  const view = useRef<View>(null);
  useEffect(() => setInert(view.current, isCovered), [isCovered]);
  return (
    <View ref={view} aria-hidden={isCovered} style={StyleSheet.absoluteFill}>
      {children}
    </View>
  );
}
