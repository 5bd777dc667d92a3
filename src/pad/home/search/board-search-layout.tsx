import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { isTemplatesChannel, isTrashChannel, SmartChannelIds, useSetActiveChannelId } from '#core';
import { useActiveChannelId } from '../../accessors';
import { T } from '../../i18n';
import {
  fixedColors,
  IconButton,
  noFocusRing,
  radius,
  space,
  ThemedTextInput,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { ClearSvg, SearchDynamicSvg } from '../../kit/icons';
import { useSearch } from './use-search';

export interface BoardSearchHandle {
  /** Searches as if the keyword had been typed. */
  onPressKeyword(keyword: string): void;
}

export interface BoardSearchLayoutProps {
  ref?: Ref<BoardSearchHandle>;
  onKeywordAdd: (keyword: string) => void;
  /** Told which text the boards that were found belong to. */
  setSearchText: (text: string) => void;
}

function placeholderIn(channelId: string): string {
  if (isTrashChannel(channelId)) return T('grid-board-search-layout-trash-board-placeholder');
  if (isTemplatesChannel(channelId)) return T('grid-board-search-layout-all-template-placeholder');
  return T('grid-board-search-layout-all-board-placeholder');
}

/** The input of the search. Without a text the recent boards are on the screen. */
export function BoardSearchLayout({ ref, onKeywordAdd, setSearchText }: BoardSearchLayoutProps) {
  const { themeColors } = useAppThemeDesign();
  const { activeChannelId } = useActiveChannelId();
  const setActiveChannelId = useSetActiveChannelId();
  const input = useRef<TextInput>(null);
  const [text, setText] = useState('');
  const [isFocused, setIsFocused] = useState(false);
  const search = useSearch(setSearchText);
  useImperativeHandle(ref, () => ({ onPressKeyword: setText }));

  const follow = useEffectEvent((typed: string) => {
    search(typed);
    if (!typed) setActiveChannelId(SmartChannelIds.RECENT);
  });
  useEffect(() => follow(text), [text]);

  const clear = () => {
    setText('');
    input.current?.focus();
  };
  const placeholder = placeholderIn(activeChannelId);
  return (
    <View
      style={[
        styles.box,
        { borderColor: isFocused ? themeColors.plim_blue : themeColors.border_3 },
      ]}
    >
      <SearchDynamicSvg fill={themeColors.fill_2} width={20} />
      <ThemedTextInput
        ref={input}
        value={text}
        placeholder={placeholder}
        placeholderTextColor={fixedColors.searchPlaceholder}
        aria-label={placeholder}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        selectionColor={fixedColors.application}
        onChangeText={setText}
        onSubmitEditing={() => {
          const keyword = text.trim();
          if (keyword) onKeywordAdd(keyword);
        }}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={[styles.input, noFocusRing]}
      />
      {text !== '' && (
        <IconButton
          Icon={ClearSvg}
          label={T('home-search-clear')}
          fill={themeColors.fill_4}
          width={20}
          onPress={clear}
          style={styles.clear}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    height: 48,
    marginHorizontal: space.l,
    marginBottom: space.m,
    paddingLeft: space.s,
    paddingRight: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    borderWidth: 1,
    borderRadius: radius.s,
  },
  input: { flex: 1, height: '100%', ...textStyles.label },
  clear: { width: 32, aspectRatio: 1 },
});
