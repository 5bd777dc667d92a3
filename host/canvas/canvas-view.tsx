/*
 * Builds, for one engine, a component that stands in for the native canvas view. After each commit
 * it hands its current props to the engine as handlers and look, and on mounting it gives the
 * engine the DOM element to work in. Markers, guest avatars and the selection menu lie inside that
 * element, followed by the caller's children.
 */
import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import type { CanvasViewCommands, NativeCanvasView } from '#native/canvas/view';
import type { CanvasEngine } from './engine';
import { GuestAvatars } from './guests/guest-avatars';
import { MarkersView } from './markers/markers-view';
import { SelectionMenuView } from './selection/menu/selection-menu-view';
import { viewCommands } from './view-commands';
import './canvas.css';

/** The view in which the canvas is seen and worked on. */
export const canvasView = (engine: CanvasEngine): typeof NativeCanvasView =>
  Object.assign(
    ({
      style,
      onLayout,
      nativeID,
      children,
      ref,
      ...props
    }: Parameters<typeof NativeCanvasView>[0]) => {
      const place = useRef<View>(null);
      // Made once, since the engine stays the same for the life of this component.
      useImperativeHandle(ref as Ref<CanvasViewCommands>, () => viewCommands(engine), []);
      // Before the effects of the application, which then tell what to show.
      useLayoutEffect(() => {
        engine.events.handlers = props;
        engine.look = props;
      });
      // Comes after the effect above, so the engine has its handlers and look before it enters.
      // What `enter` returns becomes the cleanup on unmounting.
      useLayoutEffect(() => {
        const element: unknown = place.current;
        return element instanceof HTMLElement ? engine.enter(element) : undefined;
      }, []);
      return (
        <View
          ref={place}
          style={[{ overflow: 'hidden' }, style]}
          onLayout={onLayout}
          nativeID={nativeID}
        >
          <MarkersView markers={engine.markers} outlook={engine.outlook} />
          <GuestAvatars
            guests={engine.guests}
            outlook={engine.outlook}
            isFollowedShown={props.avatarShow ?? true}
          />
          <SelectionMenuView engine={engine} />
          {children}
        </View>
      );
    },
    { displayName: 'NativeCanvasView' },
  );
