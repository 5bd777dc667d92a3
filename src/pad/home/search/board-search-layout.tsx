import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { StyleSheet } from 'react-native';
import { isTemplatesChannel, isTrashChannel, SmartChannelIds, useSetActiveChannelId } from '#core';
import { useActiveChannelId } from '../../accessors';
import { T } from '../../i18n';
import { SearchField, space } from '../../kit';
import { useSearch } from './use-search';

export interface BoardSearchHandle {
  /** Searches as if the keyword had been typed. */
  onPressKeyword(keyword: string): void;
  /** Searches once more for what could not be found out. */
  tryAgain(): void;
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
  const { activeChannelId } = useActiveChannelId();
  const setActiveChannelId = useSetActiveChannelId();
  const [text, setText] = useState('');
  const search = useSearch(setSearchText);
  useImperativeHandle(ref, () => ({ onPressKeyword: setText, tryAgain: search.again }));

  const follow = useEffectEvent((typed: string) => {
    search.follow(typed);
    if (!typed) setActiveChannelId(SmartChannelIds.RECENT);
  });
  useEffect(() => follow(text), [text]);

  return (
    <SearchField
      value={text}
      placeholder={placeholderIn(activeChannelId)}
      onChangeText={setText}
      onSubmitEditing={({ nativeEvent }) => {
        const keyword = nativeEvent.text.trim();
        if (keyword) onKeywordAdd(keyword);
      }}
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({
  field: { height: 48, marginHorizontal: space.l, marginBottom: space.m },
});
