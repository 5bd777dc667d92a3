import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import type { PictureProps } from './picture';

/**
 * One element. The toolkit's own image has three, measures itself and is drawn again once it has
 * loaded, which lists feel while they scroll.
 */
export const Picture = ({ uri, fit, style, onLoad, onError }: PictureProps) => (
  <img
    src={uri}
    alt=""
    decoding="async"
    draggable={false}
    onLoad={onLoad}
    onError={onError}
    style={{ width: '100%', height: '100%', ...cssOf(style), objectFit: fit }}
  />
);

const cssOf = (style: PictureProps['style']) => StyleSheet.flatten(style) as CSSProperties;
