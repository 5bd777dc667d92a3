import {
  createElement,
  type FunctionComponent,
  type Ref,
  useImperativeHandle,
  useRef,
} from 'react';
import {
  codegenNativeCommands,
  type HostComponent,
  requireNativeComponent,
  type ViewProps,
} from 'react-native';
import type { HostViews } from '../host-contract';

/** What every native view takes besides its own properties. */
type CommonProps = Pick<ViewProps, 'style' | 'onLayout' | 'nativeID' | 'children'>;

export type NativeViewProps<Props, Commands> = Props &
  CommonProps & {
    /** Gets the commands of the view while it is mounted. */
    ref?: Ref<Commands>;
  };

type Dispatch = Record<string, (view: object, argument: unknown) => void>;

/**
 * A view that the native host draws. Its events reach their handlers as plain records, without the
 * toolkit's envelope; its commands are methods of the `ref`.
 */
export function nativeView<Props, Commands>(
  name: keyof HostViews,
  commands: Record<keyof Commands, true>,
): FunctionComponent<NativeViewProps<Props, Commands>> {
  const View = requireNativeComponent<object>(name);
  const dispatch = codegenNativeCommands<Dispatch>({ supportedCommands: Object.keys(commands) });
  return Object.assign(
    ({ ref, ...props }: NativeViewProps<Props, Commands>) =>
      createElement(MountedView, { View, dispatch, handle: ref as Ref<object>, props }),
    { displayName: name },
  );
}

interface MountedViewProps {
  View: HostComponent<object>;
  dispatch: Dispatch;
  handle: Ref<object>;
  props: object;
}

function MountedView({ View, dispatch, handle, props }: MountedViewProps) {
  const view = useRef(null);
  useImperativeHandle(
    handle,
    () =>
      Object.fromEntries(
        Object.entries(dispatch).map(([command, send]) => [
          command,
          (argument: unknown) => view.current && send(view.current, argument),
        ]),
      ),
    [dispatch],
  );
  return createElement(View, { ...withPlainEvents(props), ref: view });
}

function withPlainEvents(props: object): object {
  return Object.fromEntries(
    Object.entries(props).map(([name, value]) =>
      // Layout events are the toolkit's own, with the envelope that its types promise.
      name !== 'onLayout' && /^on[A-Z]/.test(name) && typeof value === 'function'
        ? [name, (event: unknown) => value(plainEvent(event))]
        : [name, value],
    ),
  );
}

const plainEvent = (event: unknown) =>
  typeof event === 'object' && event && 'nativeEvent' in event ? event.nativeEvent : event;
