import type { ReactNode } from 'react';
import { Image, type ImageProps, type ImageURISource } from 'react-native';
import { useAppThemeDesign, useMissingPicture } from '../../kit';

interface ImageWithFallbackProps extends Omit<ImageProps, 'source' | 'src'> {
  src?: ImageURISource;
  srcDark?: ImageURISource;
  /** Stands in its place while there is no picture, or none that can be loaded. */
  srcFailed?: ReactNode;
}

export function ImageWithFallback({ src, srcDark, srcFailed, ...rest }: ImageWithFallbackProps) {
  const { isDark } = useAppThemeDesign();
  const shown = (isDark && srcDark) || src;
  const [isMissing, noteMissing] = useMissingPicture(shown?.uri);
  if (!shown || isMissing) return srcFailed;
  return <Image key={shown.uri} {...rest} source={shown} onError={noteMissing} />;
}
