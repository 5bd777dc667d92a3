/*
 * Lets a list be narrowed to one page of the board. The list's owner holds the choice with
 * usePageChoice and passes it to PageFilter, which keeps no choice of its own and only reports a
 * new one through onChoose. In both, an undefined id stands for all pages, and both read the
 * current pages at each render.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PageInfo } from '#core';
import { useActivePage, useEffectFlag, usePages } from '../../../accessors';
import {
  Dropdown,
  DropdownItem,
  DropdownLine,
  type DropdownPosition,
  fixedColors,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { ArrowDownDynamicSvg } from '../../../kit/icons';

/** The page to which a list is narrowed; none for all, and none any more once it is gone. */
export function usePageChoice(): [string | undefined, (pageId?: string) => void] {
  const { pages } = usePages();
  const [chosenId, choose] = useState<string>();
  const isThere = pages.some(({ pageId }) => pageId === chosenId);
  // Setting state while rendering makes React run the component again at once. It cannot loop,
  // because the id is undefined the next time. Forgetting the id, rather than just hiding it, also
  // means that a page that comes back is not chosen again by itself.
  if (chosenId !== undefined && !isThere) choose(undefined);
  return [isThere ? chosenId : undefined, choose];
}

interface PageFilterProps {
  pageId?: string;
  onChoose(pageId?: string): void;
  /**
   * The place counts from 0 among all pages of the board, so the first page gets 0.
   */
  nameOf(page: PageInfo, place: number): string;
  texts: {
    /** Of the list of all pages, closed and in the menu. */
    all: string;
    allInMenu: string;
    /** Above the pages. */
    pages?: string;
    /** Follows the name of the page that is open. */
    current: string;
  };
  menu: { position: DropdownPosition; width: number; maxHeight: number };
}

/** Chooses the page whose comments or stickers are listed. */
export function PageFilter({ pageId, onChoose, nameOf, texts, menu }: PageFilterProps) {
  const { themeColors, themeStyles } = useAppThemeDesign();
  const { pages } = usePages();
  const { activePageId } = useActivePage();
  const effectFlag = useEffectFlag();
  // Without a chosen page this is -1 and the page below is undefined; the trigger then shows the
  // text for all pages, and the first item of the menu is the active one.
  const place = pages.findIndex((page) => page.pageId === pageId);
  const page = pages[place];
  return (
    <Dropdown
      position={menu.position}
      scrollable
      containerStyle={[
        themeStyles.dropdownScrollable,
        styles.menu,
        { width: menu.width, maxHeight: menu.maxHeight },
      ]}
      effectFlag={effectFlag}
      trigger={
        <Touchable feedback="tint" style={styles.trigger}>
          <ThemedText
            value={page ? nameOf(page, place) : texts.all}
            numberOfLines={1}
            style={[textStyles.label, { color: themeColors.fill_1 }]}
          />
          <ArrowDownDynamicSvg fill={themeColors.fill_2} width={18} />
        </Touchable>
      }
    >
      <DropdownItem textLabel={texts.allInMenu} isActive={!page} onChoose={() => onChoose()} />
      <DropdownLine />
      {texts.pages && (
        <View style={styles.heading}>
          <ThemedText value={texts.pages} style={styles.headingText} />
        </View>
      )}
      {pages.map((each, at) => (
        <DropdownItem
          key={each.pageId}
          textLabel={`${nameOf(each, at)}${each.pageId === activePageId ? texts.current : ''}`}
          isActive={each.pageId === pageId}
          onChoose={() => onChoose(each.pageId)}
        />
      ))}
    </Dropdown>
  );
}

const styles = StyleSheet.create({
  trigger: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    paddingHorizontal: space.m,
  },
  menu: { paddingVertical: space.xs },
  heading: { paddingHorizontal: space.m, paddingVertical: space.xxs },
  headingText: { ...textStyles.small, color: fixedColors.onDarkMuted },
});
