import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import { useServiceReturns } from './missing-picture';
import type { PictureProps } from './picture';

/**
 * One element. The toolkit's own image has three, measures itself and is drawn again once it has
 * loaded, which lists feel while they scroll. Where nobody waits for it, it is a background: browsers
 * clip those more cheaply, and put no mark in the place of a broken one.
 */
export function Picture({ uri, fit, style, onLoad, onError }: PictureProps) {
  // Only a new element makes a browser load again what was out of reach.
  const key = useServiceReturns();
  return onLoad || onError ? (
    <img
      key={key}
      src={uri}
      alt=""
      decoding="async"
      draggable={false}
      onLoad={onLoad}
      onError={onError}
      style={{ ...whole, ...cssOf(style), objectFit: fit }}
    />
  ) : (
    <div
      key={key}
      style={{
        ...whole,
        ...cssOf(style),
        background: `center / ${fit} no-repeat url(${JSON.stringify(uri)})`,
      }}
    />
  );
}

const whole = { width: '100%', height: '100%' };

const cssOf = (style: PictureProps['style']) => StyleSheet.flatten(style) as CSSProperties;
