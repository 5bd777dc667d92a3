/*
 * Lists the threads of the board in sections, with a title and a filter menu that follow the
 * filter index in the store. The page owns whether the menu is open, since the section header
 * toggles it and the menu closes itself. Choosing a thread passes it on together with the setter
 * that came from the canvas page. The arrow in the bar returns to commenting, while the back key
 * leaves comment mode as well.
 */
import { useEffect, useRef, useState } from 'react';
import { SectionList, StyleSheet, View, type ViewToken } from 'react-native';
import {
  actions,
  CanvasModes,
  makePerformer,
  type ThreadAnnotation,
  threadFilterState,
} from '#core';
import { orientationModule } from '#native/orientation';
import {
  activeThreadOf,
  type ThreadSection,
  useAreAnnotationsLoaded,
  useGetThreadSidePanelData,
  usePages,
  useThread,
  useThreadAnnotations,
} from '../../../accessors';
import { T } from '../../../i18n';
import {
  colors,
  HOME_BAR,
  NavigatorBar,
  type NavigatorBarHandle,
  PhoneText,
  space,
  textStyles,
} from '../../../kit';
import { type PageProps, page, router, useBackKey } from '../../../router';
import { useLeaveCommentMode } from '../../leaving';
import { CommentFilterMenu } from './comment-filter-menu';
import { CommentSectionHeader } from './comment-section-header';
import { ThreadListItem } from './thread-list-item';
import { useOpenThread } from './use-open-thread';

/**
 * Used to register the page, to pop it and to check that it is on top, which all need the same
 * name.
 */
const KEY = 'AllCommentPage';

const titles = {
  [threadFilterState.All]: 'AllComments',
  [threadFilterState.Unread]: 'UnreadComments',
  [threadFilterState.Unresolved]: 'UnresolvedComments',
} as const;

/**
 * The store holds a plain number, so this check narrows it before a title is looked up. An index
 * without a title falls back to the one for all comments.
 */
const isFilter = (index: number): index is keyof typeof titles => Object.hasOwn(titles, index);

/** Back on the canvas the user goes on commenting, in the thread that was open. */
const useGoBack = makePerformer(({ dispatch, getState }) => {
  // A second tap while the page is already leaving finds another scene on top and must not pop or
  // push anything more.
  if (router.currentScene !== KEY) return;
  // CommentBar ended comment mode when it opened this list, so it has to be set again for the
  // canvas to show that bar.
  dispatch(actions.quill.setCanvasMode(CanvasModes.COMMENT));
  router.pop(KEY);
  if (activeThreadOf(getState())) router.push('CommentThreadPage');
});

/** Every comment thread of the board, those of the open page first. */
function AllCommentPage({ setPendingSelectedThread }: PageProps['AllCommentPage']) {
  const bar = useRef<NavigatorBarHandle>(null);
  const { filterIndex } = useThread();
  // The title is changed through the handle of the bar, so this has to run again whenever the
  // filter changes, not just when the page opens.
  useEffect(() => {
    orientationModule.lockToPortrait();
    const id = isFilter(filterIndex) ? titles[filterIndex] : 'AllComments';
    bar.current?.changeTitle(T('Comments', { id }));
  }, [filterIndex]);

  const goBack = useGoBack();
  const leaveCommentMode = useLeaveCommentMode();
  // Returning true marks the key as handled. Otherwise it would be passed on after the page has
  // been popped here.
  useBackKey(() => {
    router.pop(KEY);
    leaveCommentMode();
    return true;
  });

  const openThread = useOpenThread();
  const [isMenuVisible, setMenuVisible] = useState(false);
  const toggleMenu = () => setMenuVisible(!isMenuVisible);
  return (
    <View style={styles.page}>
      <NavigatorBar
        ref={bar}
        headerStyle={styles.bar}
        titleStyle={styles.title}
        leftPressed={goBack}
      />
      <Threads
        isMenuVisible={isMenuVisible}
        toggleMenu={toggleMenu}
        onOpen={(thread) => openThread(thread, setPendingSelectedThread)}
      />
      {isMenuVisible && <CommentFilterMenu onClose={() => setMenuVisible(false)} />}
    </View>
  );
}

interface ThreadsProps {
  isMenuVisible: boolean;
  toggleMenu: () => void;
  onOpen: (thread: ThreadAnnotation) => void;
}

const keyOf = ({ id }: ThreadAnnotation) => id;

/** The topmost section that is to be seen holds the filter. */
function Threads({ isMenuVisible, toggleMenu, onOpen }: ThreadsProps) {
  const { activePageId } = usePages();
  const sections = useGetThreadSidePanelData()(activePageId).dataSource;
  const { activeId } = useThread();
  const [topKey, setTopKey] = useState<string>();
  // SectionList doesn't allow this handler to change while it is mounted, so state keeps the first
  // one for good. The outer function is only the initializer that makes it. The handler can't go
  // stale, as it uses nothing from the drawing but the setter, which stays the same.
  const [onViewableItemsChanged] = useState(
    () =>
      ({ viewableItems }: { viewableItems: ViewToken<ThreadAnnotation>[] }) => {
        const section = viewableItems[0]?.section as ThreadSection | undefined;
        // When no item is visible, the last known section is kept, so the filter doesn't jump.
        if (section) setTopKey(section.key);
      },
  );
  // The remembered section may be gone after a change of the filter, and none is known before the
  // first report. In both cases the first section takes the filter, so one header has it as long
  // as there are sections.
  const filterKey = sections.some(({ key }) => key === topKey) ? topKey : sections[0]?.key;
  const drawHeader = (key: ThreadSection['key'], hasFilter: boolean) => (
    <CommentSectionHeader
      titleKey={key}
      showTypeFilter={hasFilter}
      filterVisible={isMenuVisible}
      setFilterVisible={toggleMenu}
    />
  );

  // With no section there is no header to carry the filter, so one is made up for the open page.
  // Without it a filter that lets nothing pass could not be changed here.
  if (sections.length === 0) return <Nothing header={drawHeader('current', true)} />;
  // Each section gets a copy of its threads, so the list works on arrays of its own and not on
  // those of the accessor.
  return (
    <SectionList
      sections={sections.map(({ key, data }) => ({ key, data: [...data] }))}
      keyExtractor={keyOf}
      stickySectionHeadersEnabled
      renderSectionHeader={({ section }) => drawHeader(section.key, section.key === filterKey)}
      renderItem={({ item }) => (
        <ThreadListItem commentThread={item} isActive={item.id === activeId} onPress={onOpen} />
      )}
      onViewableItemsChanged={onViewableItemsChanged}
      contentContainerStyle={styles.threads}
      style={styles.list}
    />
  );
}

/** No thread at all, or none that passes the filter, which can then be changed. */
function Nothing({ header }: { header: React.ReactNode }) {
  // Tells the two cases apart. With three threads and a filter that passes none, the header
  // appears above the text; with no threads there is nothing to filter, and the text stands alone.
  const hasThreads = useThreadAnnotations().length > 0;
  // Until loading is done, an empty list proves nothing, so the text must not say that there are
  // no comments.
  const text = useAreAnnotationsLoaded() ? 'Empty' : 'NotLoaded';
  return (
    <View style={styles.list}>
      {hasThreads && header}
      <View style={styles.nothing}>
        <PhoneText style={styles.nothingText}>{T('Comments', { id: text })}</PhoneText>
      </View>
    </View>
  );
}

const TITLE = 17;

/**
 * The space for HOME_BAR belongs to the content and not to the list, so threads scroll down to the
 * edge of the screen while the last one can still be moved clear of it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  bar: { backgroundColor: colors.quiet },
  title: { fontSize: TITLE },
  list: { flex: 1 },
  threads: { paddingBottom: HOME_BAR },
  nothing: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: space.xl },
  nothingText: { ...textStyles.body, textAlign: 'center', color: colors.note },
});

export const allCommentPage = page(
  { key: KEY, type: 'scene', gestureEnabled: true },
  AllCommentPage,
);
