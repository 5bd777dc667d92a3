import { render } from '@testing-library/react';
import { type Ref, useImperativeHandle } from 'react';
import { expect, test, vi } from 'vitest';
import {
  type CanvasViewCommands,
  type CanvasViewProps,
  NativeCanvasView,
} from '#native/canvas/view';
import { installViews } from '../testing';

const settings = {
  canvasMode: 'kPan',
  canvasBackgroundColor: '#fff',
  canvasBackgroundGrid: 'kNone',
  guestId: '',
} as const;

test('events arrive as plain records and commands reach the mounted view', () => {
  const setZoomScale = vi.fn();
  let sent: CanvasViewProps = settings;
  installViews({
    NativeCanvasView(props: CanvasViewProps & { ref: Ref<Partial<CanvasViewCommands>> }) {
      useImperativeHandle(props.ref, () => ({ setZoomScale }));
      sent = props;
      return null;
    },
  });
  const canvas: { current: CanvasViewCommands | null } = { current: null };
  const onDrawing = vi.fn();
  const { unmount } = render(<NativeCanvasView {...settings} ref={canvas} onDrawing={onDrawing} />);

  sent.onDrawing?.({ drawing: true });
  const enveloped: object = { nativeEvent: { drawing: false } };
  // The same handler has to take a bare record and one wrapped in `nativeEvent`; the application
  // gets the bare record both times.
  sent.onDrawing?.(enveloped as { drawing: boolean });
  expect(onDrawing.mock.calls).toEqual([[{ drawing: true }], [{ drawing: false }]]);

  canvas.current?.setZoomScale({ zoomScale: 2, animated: true });
  expect(setZoomScale).toHaveBeenCalledWith({ zoomScale: 2, animated: true });
  unmount();
  expect(canvas.current).toBeNull();
});
