/*
 * Measures the window by laying out an invisible view behind the children and passes the result on
 * in two ways. Views below get the new size at once through the context, while the app's state
 * gets window, screen and safe area only after a pause in the changes. The same hidden layer holds
 * an empty view that can be placed anywhere through the context, to be measured there.
 */
import { createContext, type ReactNode, type Ref, useMemo, useRef, useState } from 'react';
import {
  Dimensions,
  type LayoutChangeEvent,
  type LayoutRectangle,
  SafeAreaView,
  StyleSheet,
  View,
} from 'react-native';
import { actions, debounce, useAppDispatch } from '#core';

export interface WindowDimensions {
  /** As last laid out, without the pause after which the state follows. */
  readonly windowWidth: number;
  readonly windowHeight: number;
  /** Places the empty view of `mockNodeRef`, so that something can be measured there. */
  readonly setMockNodeLayout: (layout: LayoutRectangle) => void;
  readonly mockNodeRef: Ref<View>;
}

type Size = Pick<LayoutRectangle, 'width' | 'height'>;

/**
 * Read once as the module loads, for views that stand outside a provider; there the setter does
 * nothing.
 */
const atStart = Dimensions.get('window');

export const DimensionContext = createContext<WindowDimensions>({
  windowWidth: atStart.width,
  windowHeight: atStart.height,
  setMockNodeLayout() {},
  mockNodeRef: null,
});

/** Whoever drags the edge of a split screen gets one change of the state at the end. */
const PAUSE = 100;

/** Measures the window and its safe area for all views below. */
export function DimensionProvider({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch();
  const [{ width, height }, setWindow] = useState<Size>(() => Dimensions.get('window'));
  const [mockNodeLayout, setMockNodeLayout] = useState<LayoutRectangle>();
  const mockNodeRef = useRef<View>(null);

  // Memoized so that all renders share one debounced function and its timer; a new one at each
  // render would let every step of a drag through.
  const tellWindow = useMemo(
    () =>
      debounce((layout: LayoutRectangle) => {
        // Read after the pause, so the screen's size belongs to the same moment as the window's,
        // with which the layout compares it to detect full screen.
        const screen = Dimensions.get('screen');
        dispatch(actions.ui.setWindowSize(layout.width, layout.height));
        dispatch(actions.ui.setScreenSize(screen.width, screen.height));
      }, PAUSE),
    [dispatch],
  );
  const tellSafeArea = useMemo(
    () => debounce((area: LayoutRectangle) => dispatch(actions.ui.setSafeArea(area)), PAUSE),
    [dispatch],
  );

  const onWindowLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    setWindow(layout);
    tellWindow(layout);
  };

  // The setter and the ref never change, so width and height suffice as dependencies. Placing the
  // empty view renders the provider but leaves this object, and thus the context's readers, alone.
  const dimensions = useMemo(
    () => ({ windowWidth: width, windowHeight: height, setMockNodeLayout, mockNodeRef }),
    [width, height],
  );

  return (
    <DimensionContext value={dimensions}>
      <SafeAreaView style={[StyleSheet.absoluteFill, styles.behind]} onLayout={onWindowLayout}>
        <View
          style={styles.safeArea}
          onLayout={({ nativeEvent: { layout } }) => tellSafeArea({ ...layout })}
        />
        <View
          ref={mockNodeRef}
          collapsable={false}
          style={[
            styles.mockNode,
            mockNodeLayout && {
              left: mockNodeLayout.x,
              top: mockNodeLayout.y,
              width: mockNodeLayout.width,
              height: mockNodeLayout.height,
            },
          ]}
        />
      </SafeAreaView>
      {children}
    </DimensionContext>
  );
}

/**
 * `behind` lets touches pass through the measuring layer. `safeArea` fills what the insets leave,
 * so its layout is the safe area itself.
 */
const styles = StyleSheet.create({
  behind: { pointerEvents: 'none' },
  safeArea: { flex: 1 },
  mockNode: { position: 'absolute' },
});
