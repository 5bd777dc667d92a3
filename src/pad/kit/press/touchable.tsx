import { PlainTouchable, type TouchableProps } from '#common/kit';
import { useAppThemeDesign } from '../theme';

export type { TouchableProps };

/**
 * Everything that can be pressed is made of this. Where its content has no text that names it, it
 * needs an `aria-label`.
 */
export function Touchable(props: TouchableProps) {
  const { themeColors } = useAppThemeDesign();
  return <PlainTouchable {...props} focusColor={themeColors.fill_13} />;
}
