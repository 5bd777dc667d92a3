/*
 * Draws the page title and, when there is content, makes it the trigger of a dropdown holding that
 * content. The visibility of home goes both to the page title and to the dropdown.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsHomeVisible } from '#core';
import {
  Dropdown,
  type DropdownHandle,
  ResponsiveTypes,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  usePadResponsiveLayout,
  usePageTitle,
  useResponsiveType,
} from '../../kit';
import { ArrowDownDynamicSvg } from '../../kit/icons';

interface TitleMenuProps {
  /**
   * Reaches the dropdown, so a parent can ask it to close. It stays unset while the title has no
   * content, which is why callers need optional access.
   */
  ref?: Ref<DropdownHandle>;
  title: string;
  /** Without content the title is a mere title. */
  children?: ReactNode;
}

/** The title of the page, with what can be done with all that is listed under it. */
export function TitleMenu({ ref, title, children }: TitleMenuProps) {
  const { windowWidth } = usePadResponsiveLayout();
  // A narrow window has no column beside the title.
  const isNarrow = useResponsiveType() === ResponsiveTypes.Narrow;
  // The title may take 60 percent of the width beside the column. Were the column 300 wide, a
  // window of 1200 would give 0.6 * 900 = 540. Longer titles are cut to one line.
  const maxWidth = 0.6 * (isNarrow ? windowWidth : windowWidth - __SIDE_WIDTH__);
  const isHomeVisible = useIsHomeVisible();
  // A hook can't be skipped, so a hidden home passes false in place of its title.
  usePageTitle(isHomeVisible && title);
  const text = (
    <ThemedText value={title} numberOfLines={1} style={[textStyles.title, { maxWidth }]} />
  );
  // Content of false, as from a condition that fails, counts as none too. The return stands after
  // all hooks to keep their order.
  if (!children) return <View role="heading">{text}</View>;
  return (
    <View role="heading">
      <Dropdown
        ref={ref}
        position="bottom-right"
        offset={below}
        effectFlag={isHomeVisible}
        trigger={
          <Touchable feedback="tint" style={styles.trigger}>
            {text}
            <ArrowDownDynamicSvg width={20} />
          </Touchable>
        }
      >
        {children}
      </Dropdown>
    </View>
  );
}

const below = { x: 0, y: space.xxs };

/**
 * The trigger's negative margin cancels its padding, so the text starts where a plain title would.
 */
const styles = StyleSheet.create({
  trigger: {
    height: 40,
    paddingHorizontal: space.xs,
    marginHorizontal: -space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    borderRadius: radius.s,
  },
});
