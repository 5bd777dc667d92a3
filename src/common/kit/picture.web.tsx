import { type CSSProperties, useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { useMissingPicture } from './missing-picture';
import type { PictureProps } from './picture';

/**
 * One element. The toolkit's own image has three, measures itself and is drawn again once it has
 * loaded, which lists feel while they scroll. Where nobody waits for it, it is a background: browsers
 * clip those more cheaply, and put no mark in the place of a broken one.
 */
export function Picture({ uri, fit, style, onLoad, onError }: PictureProps) {
  const [isMissing, noteMissing] = useMissingPicture(uri);
  const isAwaited = Boolean(onLoad || onError);
  useBackgroundError(isAwaited || isMissing ? '' : uri, noteMissing);
  // Only a new element makes a browser load again what was out of reach.
  if (isMissing) return null;
  const onFailed = () => {
    noteMissing();
    onError?.();
  };
  return isAwaited ? (
    <img
      src={uri}
      alt=""
      decoding="async"
      draggable={false}
      onLoad={onLoad}
      onError={onFailed}
      style={{ ...whole, ...cssOf(style), objectFit: fit }}
    />
  ) : (
    <div
      style={{
        ...whole,
        ...cssOf(style),
        background: `center / ${fit} no-repeat url(${JSON.stringify(uri)})`,
      }}
    />
  );
}

/** Backgrounds don't tell whether they have loaded; an image of the same address shares their answer. */
function useBackgroundError(uri: string, onError: () => void): void {
  const onFailed = useEffectEvent(onError);
  useEffect(() => {
    if (!uri) return;
    const image = new Image();
    image.onerror = () => onFailed();
    image.src = uri;
    return () => {
      image.onerror = null;
    };
  }, [uri]);
}

const whole = { width: '100%', height: '100%' };

const cssOf = (style: PictureProps['style']) => StyleSheet.flatten(style) as CSSProperties;
