/*
 * Lists the stickers of a board by day, narrowed first by page and then by kind. The annotations
 * pass through `stickersOn` and `sectionsOf` into the list, while the box of kinds gets the result
 * of the first step. Choosing a kind also sets the filter of the canvas, so `useKind` keeps the
 * two in step when the panel opens, closes or changes board. A clock that ticks every ten seconds
 * renews the ages, and opening the panel moves the read mark on.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { type StickerAnnotation, StickerFilter, useActiveBoardId, useInterval } from '#core';
import { useAuthState, usePages, useSidePanel } from '../../../accessors';
import { T } from '../../../i18n';
import { space, ThemedText, textStyles, useAppThemeDesign } from '../../../kit';
import {
  filterMarkers,
  useAreAnnotationsLoaded,
  useOnAnnotationListItemSelect,
  useReadStickers,
  useSetStickersAlwaysShow,
  useSticker,
  useStickerAnnotations,
} from '../../annotations';
import { StickerKinds } from '../../stickers/emoji-source';
import { AlwaysShowRow } from '../markers/always-show-row';
import { PageFilter, usePageChoice } from '../markers/page-filter';
import { TitleBar } from '../markers/title-bar';
import type { MarkerPanelProps } from '../panel-props';
import { KindBox } from './kind-box';
import { stickerAge } from './readable-time';
import { StickerItem } from './sticker-item';
import { nameOfPage, sectionsOf, stickersOn } from './sticker-sections';

const idOf = ({ id }: StickerAnnotation) => id;

/** The stickers of the board. */
export function StickerPanel({ onClose }: MarkerPanelProps) {
  const annotations = useStickerAnnotations();
  const { activeId, alwaysShow } = useSticker();
  const { pages } = usePages();
  const { userId } = useAuthState();
  const [pageId, choosePage] = usePageChoice();
  const [kind, chooseKind] = useKind();
  const now = useNow();
  const isUnread = useIsUnread();
  const setAlwaysShow = useSetStickersAlwaysShow();
  const onSelect = useOnAnnotationListItemSelect();

  // Narrowed by page but not yet by kind, since `KindBox` counts from it: otherwise choosing one
  // kind would bring the others down to nothing. The memo spares this work when merely the clock
  // ticks.
  const stickers = useMemo(
    () => stickersOn(annotations, pages, pageId),
    [annotations, pages, pageId],
  );
  const sections = useMemo(() => sectionsOf(stickers, kind), [stickers, kind]);
  // Rows look their page up by id, and show its name only while all pages are listed. An id that
  // is not in the map gives undefined, so the row then gets no name.
  const pageNames = useMemo(
    () => new Map(pages.map((page, place) => [page.pageId, nameOfPage(page, place)])),
    [pages],
  );
  return (
    <View style={styles.panel}>
      <TitleBar title={T('sticker-panel-sticker')} onClose={onClose} />
      <PageFilter
        pageId={pageId}
        onChoose={choosePage}
        nameOf={nameOfPage}
        texts={{
          all: T('sticker-panel-all-canvas-sticker'),
          allInMenu: T('sticker-panel-all-sticker'),
          current: ` (${T('annotation-page-dropdown-current')})`,
        }}
        menu={MENU}
      />
      <KindBox stickers={stickers} kind={kind} onChoose={chooseKind} />
      <SectionList
        sections={sections}
        keyExtractor={idOf}
        stickySectionHeadersEnabled={false}
        showsVerticalScrollIndicator={false}
        renderSectionHeader={({ section }) => <Day title={section.title} />}
        renderItem={({ item }) => (
          <StickerItem
            sticker={item}
            age={stickerAge(now - Number(item.updateAt))}
            pageName={pageId === undefined ? pageNames.get(item.pageId) : undefined}
            isOfAnyKind={kind === StickerKinds.ALL}
            isOwn={item.creator.userId === userId}
            isUnread={isUnread(item)}
            isActive={item.id === activeId}
            onSelect={onSelect}
          />
        )}
        ListEmptyComponent={<NoStickers kind={kind} />}
        style={styles.list}
        contentContainerStyle={styles.listContent}
      />
      <AlwaysShowRow
        text={T('sticker-panel-always-show')}
        isOn={alwaysShow}
        isWholeRowPressed
        onChange={setAlwaysShow}
      />
    </View>
  );
}

const MENU = { position: 'bottom-right', width: 200, maxHeight: 400 } as const;

/** The kind that is listed. The canvas shows the same, and forgets it while it shows no stickers. */
function useKind(): [string, (kind: string) => void] {
  const [kind, setKind] = useState<string>(StickerKinds.ALL);
  const show = (shown: string) =>
    filterMarkers(new StickerFilter(shown === StickerKinds.ALL ? '' : shown));
  const { sidePanelVisible } = useSidePanel();
  // The list and the canvas are changed together. Calling `setKind` alone would leave the canvas
  // showing another kind than the list.
  const choose = (chosen: string) => {
    setKind(chosen);
    show(chosen);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the panel opens again.
  useEffect(() => {
    // The kind outlives the closing of the panel in this state, but not on the canvas, which has
    // to be told again. At the first drawing the kind is ALL, so nothing is sent.
    if (sidePanelVisible && kind !== StickerKinds.ALL) show(kind);
  }, [sidePanelVisible]);
  // Runs in a cleanup that was set up when the board opened. As an effect event it sees the latest
  // kind; an ordinary function would still see the one of that earlier drawing, usually ALL, and
  // would reset nothing. The cleanup also runs when the panel is taken down, and then it is the
  // canvas that matters.
  const forget = useEffectEvent(() => {
    if (kind !== StickerKinds.ALL) choose(StickerKinds.ALL);
  });
  const boardId = useActiveBoardId();
  // Nothing would tell why stickers are missing on another board, or beside another panel.
  // biome-ignore lint/correctness/useExhaustiveDependencies: when another board opens.
  useEffect(() => () => forget(), [boardId]);
  return [kind, choose];
}

/**
 * `Date.now` is passed uncalled, so React calls it for the first value alone. Ages can lag by up
 * to ten seconds: a sticker 55 seconds old at one tick turns into a minute at the next.
 */
function useNow(): number {
  const [now, setNow] = useState(Date.now);
  useInterval(() => setNow(Date.now()), 10_000);
  return now;
}

/**
 * Tells what others have added since the panel was opened, and counts it as read meanwhile. Read
 * records may hold their numbers as texts.
 */
function useIsUnread(): (sticker: StickerAnnotation) => boolean {
  const annotations = useStickerAnnotations();
  const { readRecord, activeReadRecord } = useSticker();
  const { userId } = useAuthState();
  const { sidePanelVisible } = useSidePanel();
  const readStickers = useReadStickers();
  // Takes the first annotation for the newest, so it depends on the list being sorted that way. An
  // empty list gives 0.
  const newest = annotations[0]?.order ?? 0;
  const readUntil = readRecord?.readUntil;
  useEffect(() => {
    // With a mark of "12" and a newest order of 15, 12 < 15 holds and 15 is reported as read.
    // While there is no record `Number(undefined)` is NaN, the comparison fails and nothing is
    // reported.
    if (sidePanelVisible && Number(readUntil) < newest) readStickers(newest);
  }, [sidePanelVisible, readUntil, newest, readStickers]);
  // Compares with `activeReadRecord` because the effect above is meant to move `readRecord` on at
  // once, which would take the marks away before anybody saw them. Without a record the comparison
  // with NaN is false and nothing counts as unread; nor do the user's own stickers.
  return ({ creator, order }) =>
    creator.userId !== userId && order > Number(activeReadRecord?.readUntil);
}

const Day = ({ title }: { title: string }) => {
  const { themeColors } = useAppThemeDesign();
  return (
    <ThemedText
      role="heading"
      value={title}
      numberOfLines={1}
      style={[styles.day, { color: themeColors.fill_1 }]}
    />
  );
};

/**
 * Whether the annotations are loaded is decided first, since an empty list proves nothing before
 * that. Once they are, the text depends on whether one kind or all were asked for, and the hint
 * about tapping is added.
 */
function NoStickers({ kind }: { kind: string }) {
  const { themeColors } = useAppThemeDesign();
  const style = [styles.hint, { color: themeColors.fill_2 }];
  const areLoaded = useAreAnnotationsLoaded();
  const isAll = kind === StickerKinds.ALL;
  const none = isAll ? 'sticker-panel-no-sticker' : 'sticker-panel-no-kind-sticker';
  return (
    <View style={styles.empty}>
      <ThemedText value={T(areLoaded ? none : 'sticker-panel-not-loaded')} style={style} />
      {areLoaded && <ThemedText value={T('sticker-panel-tap')} style={style} />}
    </View>
  );
}

const LIST_END = 40;

const styles = StyleSheet.create({
  panel: { flex: 1 },
  list: { flex: 1, marginTop: space.s },
  listContent: { paddingBottom: LIST_END },
  day: {
    marginTop: space.l,
    marginBottom: space.xs,
    marginHorizontal: space.m,
    ...textStyles.note,
    fontWeight: '500',
  },
  empty: { alignItems: 'center', gap: space.xxs, marginTop: space.l, marginHorizontal: space.l },
  hint: { ...textStyles.note, fontStyle: 'italic', textAlign: 'center' },
});
