import type { StyleProp, ViewStyle } from 'react-native';
import { T } from '../i18n';
import { fixedColors, Touchable, useAppThemeDesign } from '../kit';
import { StarDynamicSvg } from '../kit/icons';

interface StarToggleProps {
  isStarred: boolean;
  /** Of what gets the star. */
  name: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A star that is filled while a board or folder has it. */
export function StarToggle({ isStarred, name, onPress, style }: StarToggleProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <Touchable
      feedback="tint"
      role="switch"
      aria-label={T('home-star', { name })}
      aria-checked={isStarred}
      onPress={onPress}
      style={style}
    >
      <StarDynamicSvg
        fill={isStarred ? fixedColors.star : themeColors.fill_2}
        isSolid={isStarred}
        width={18}
      />
    </Touchable>
  );
}
