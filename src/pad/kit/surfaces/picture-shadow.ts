import { Platform, type ViewStyle } from 'react-native';

/** Follows the outline of a picture. iOS draws such shadows, but knows no filter for them. */
export const pictureShadow: ViewStyle = Platform.select({
  ios: {
    shadowColor: '#000',
    shadowOpacity: 0.2,
    shadowRadius: 3,
    shadowOffset: { width: 0, height: 2 },
  },
  default: { filter: 'drop-shadow(0 2px 3px rgba(0, 0, 0, 0.2))' },
});
