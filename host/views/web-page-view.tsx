import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { WebPageView as NativeView, WebPageCommands } from '#native/views/web-page';

type Props = Parameters<typeof NativeView>[0];

/**
 * A frame. Browsers choose what it sends with its requests, and keep scripts out of pages of other
 * origins: those must prepare themselves.
 */
export function WebPageView({ ref, style, nativeID, url, label, onLoadEnd, onMessage }: Props) {
  const frame = useRef<HTMLIFrameElement>(null);
  const hear = useEffectEvent(({ source, origin, data }: MessageEvent) => {
    const isFromPage = source === frame.current?.contentWindow && origin === new URL(url).origin;
    if (isFromPage && typeof data === 'string') onMessage?.({ data });
  });
  useEffect(() => {
    const onWindowMessage = (event: MessageEvent) => hear(event);
    window.addEventListener('message', onWindowMessage);
    return () => window.removeEventListener('message', onWindowMessage);
  }, []);
  useImperativeHandle(
    ref as Ref<WebPageCommands>,
    () => ({ post: ({ text }) => frame.current?.contentWindow?.postMessage(text, '*') }),
    [],
  );
  return (
    <View style={style} nativeID={nativeID}>
      <iframe
        ref={frame}
        src={url}
        title={label}
        // As a web view would say it of the device; the browser may speak another language.
        name={document.documentElement.lang}
        sandbox="allow-scripts allow-same-origin allow-forms"
        onLoad={() => onLoadEnd?.()}
        style={{ width: '100%', height: '100%', border: 0 }}
      />
    </View>
  );
}
