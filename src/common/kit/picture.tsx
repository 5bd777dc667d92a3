import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { useMissingPicture } from './missing-picture';

export interface PictureProps {
  uri: string;
  /** Whether it fills its box or is seen as a whole. */
  fit: 'cover' | 'contain';
  style?: StyleProp<ImageStyle>;
  onLoad?: () => void;
  onError?: () => void;
}

/** A picture as there are many of in long lists; what stands around it says what it shows. */
export function Picture({ uri, fit, onError, ...rest }: PictureProps) {
  const [isMissing, noteMissing] = useMissingPicture(uri);
  const onFailed = () => {
    noteMissing();
    onError?.();
  };
  return isMissing ? null : (
    <Image source={{ uri }} resizeMode={fit} onError={onFailed} {...rest} />
  );
}
