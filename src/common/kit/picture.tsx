import { Image, type ImageStyle, type StyleProp } from 'react-native';

export interface PictureProps {
  uri: string;
  /** Whether it fills its box or is seen as a whole. */
  fit: 'cover' | 'contain';
  style?: StyleProp<ImageStyle>;
  onLoad?: () => void;
  onError?: () => void;
}

/** A picture as there are many of in long lists; what stands around it says what it shows. */
export const Picture = ({ uri, fit, ...rest }: PictureProps) => (
  <Image source={{ uri }} resizeMode={fit} {...rest} />
);
