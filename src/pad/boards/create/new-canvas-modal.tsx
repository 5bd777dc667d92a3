/*
 * Shows the dialog in which a new canvas is chosen. `NewCanvasModal` ties its visibility to the
 * store, and `NewCanvas` holds the search text and the loaded options. While there is a keyword,
 * search results stand in place of the tabs; otherwise `Tabs` shows the content of one tab. The
 * layout follows the window: a narrow one moves the search field below the header, and a compact
 * one puts the tabs in a row above their content. Creating itself is left to the tabs and the
 * results.
 */
import { use, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { actions, CreateCanvas, isKeptBy, useAppDispatch, useIsHomeVisible } from '#core';
import {
  useGetSkipCreateCanvasModal,
  useNewBoardModalVisible,
  useSetSkipCreateCanvasModal,
} from '../../accessors';
import { T } from '../../i18n';
import {
  ChoiceGroup,
  Container,
  DialogTitleId,
  DimensionContext,
  FastModal,
  IconButton,
  radius,
  SearchField,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  useAttempts,
  useIsNarrow,
} from '../../kit';
import { CheckMarkDynamicSvg, CheckMarkOnDynamicSvg, CloseDynamicSvg } from '../../kit/icons';
import { useSource } from '../sources/use-sources';
import { useIsCompact } from './option-list';
import { OptionSearchResults } from './option-search-results';
import { dummyPresentationTemplates } from './placeholder-presentations';
import { BlankTab } from './tabs/blank-tab';
import { CustomTab } from './tabs/custom-tab';
import { ImportFileTab } from './tabs/import-file-tab';
import { PresentationsTab } from './tabs/presentations-tab';
import { RecentTab } from './tabs/recent-tab';
import { TemplateTab } from './tabs/template-tab';
import { TemplatesLoading } from './templates-loading';
import { useCreateOptions } from './use-create-options';

/** Asks how a new canvas is to begin. */
export function NewCanvasModal() {
  const { newCanvasModalVisible } = useNewBoardModalVisible();
  const dispatch = useAppDispatch();
  // With the keyboard open, a request to close only hides the keyboard; the next one closes the
  // dialog.
  const close = () => {
    if (Keyboard.isVisible()) Keyboard.dismiss();
    else dispatch(actions.ui.setNewCanvasModal(false));
  };
  return (
    <FastModal
      visible={newCanvasModalVisible}
      animationType="slide"
      effectFlag={useIsHomeVisible()}
      onRequestClose={close}
    >
      <NewCanvas />
    </FastModal>
  );
}

const LEAST_HEIGHT = 640;
const PART_OF_WINDOW = 0.7;

export function NewCanvas() {
  const { windowHeight } = use(DimensionContext);
  // The lower limit is applied first and the window last, so the dialog never outgrows the window.
  // At 1000 the inner step gives 700, at 800 it gives 640 because 560 is too little, and at 600
  // the 640 is cut to 600 less `space.l`.
  const height = Math.min(
    Math.max(LEAST_HEIGHT, PART_OF_WINDOW * windowHeight),
    windowHeight - space.l,
  );
  const [searchText, setSearchText] = useState('');
  // Spaces alone don't count as a search. The field keeps the text as typed, and only the results
  // get the trimmed one.
  const keyword = searchText.trim();
  // Held above both the tabs and the results, so that switching between them uses the same loaded
  // options.
  const options = useCreateOptions();
  return (
    <Container contentContainerStyle={[styles.box, { height }]}>
      <NewCanvasHeader searchText={searchText} onSearch={setSearchText} />
      {keyword === '' ? (
        <Tabs {...options} />
      ) : (
        <View style={styles.results}>
          <OptionSearchResults searchText={keyword} {...options} />
        </View>
      )}
    </Container>
  );
}

interface NewCanvasHeaderProps {
  searchText: string;
  onSearch: (text: string) => void;
}

function NewCanvasHeader({ searchText, onSearch }: NewCanvasHeaderProps) {
  const dispatch = useAppDispatch();
  const isNarrow = useIsNarrow();
  // Built once and placed in one of two spots below: within the header row, or under it when the
  // window is narrow.
  const search = (
    <SearchField
      value={searchText}
      onChangeText={onSearch}
      placeholder="Type keyword"
      style={isNarrow ? styles.searchBelow : styles.search}
    />
  );
  // The close button dispatches at once, without the step for the keyboard that `onRequestClose`
  // takes.
  return (
    <>
      <View style={[styles.header, isNarrow && styles.narrowHeader]}>
        <ThemedText
          role="heading"
          id={use(DialogTitleId)}
          value={T('create-canvas-title')}
          numberOfLines={1}
          style={styles.title}
        />
        {!isNarrow && search}
        <IconButton
          Icon={CloseDynamicSvg}
          label={T('default-close')}
          onPress={() => dispatch(actions.ui.setNewCanvasModal(false))}
          style={styles.close}
        />
      </View>
      {isNarrow && search}
    </>
  );
}

/**
 * Made once for the module, so the options keep their identity from one render to the next.
 */
const presentationOptions = dummyPresentationTemplates.map(
  (template) => new CreateCanvas.TemplateOption(template),
);

/**
 * The order here is the order on screen. `Tab` is derived from the list, and the `satisfies` on
 * `content` below makes the compiler ask for content for each new entry.
 */
const tabs = ['recent', 'blank', 'presentations', 'template', 'import_file', 'custom'] as const;
type Tab = (typeof tabs)[number];

function Tabs(options: ReturnType<typeof useCreateOptions>) {
  // This state lives only as long as `Tabs` is mounted. A search replaces `Tabs`, so the choice
  // begins again at `blank` afterwards.
  const [chosen, setChosen] = useState<Tab>('blank');
  const { isLoading, publicTemplateOptions, customTemplateOptions, recentOptions } = options;
  const { source } = useSource();
  // Recent options need at least one entry, and own templates need a source that keeps them. The
  // remaining tabs are offered in all cases, among them `blank`, on which the fallback below
  // relies.
  const isOffered = (id: Tab) => {
    if (id === 'recent') return recentOptions.length > 0;
    return id !== 'custom' || isKeptBy(source, 'ownTemplates');
  };
  // A chosen tab can stop being offered, for example `custom` when the source changes to one
  // without own templates. Then `blank` is shown, but `chosen` is left alone, so the tab comes
  // back once it is offered again.
  const active = isOffered(chosen) ? chosen : 'blank';
  const isCompact = useIsCompact();
  const isSkipOffered = useIsHomeVisible();
  // Functions and not elements, so that only the active tab's content is created.
  const content = {
    recent: () => <RecentTab options={recentOptions} />,
    blank: () => <BlankTab />,
    presentations: () => <PresentationsTab options={presentationOptions} />,
    template: () =>
      isLoading ? <TemplatesLoading /> : <TemplateTab options={publicTemplateOptions} />,
    import_file: () => <ImportFileTab />,
    custom: () =>
      isLoading ? <TemplatesLoading /> : <CustomTab options={customTemplateOptions} />,
  } satisfies Record<Tab, unknown>;
  // The checkbox has two places: at the foot of the side column in the full form, and between tabs
  // and panel in the compact one, where the side is only a low row.
  return (
    <View style={[styles.body, isCompact && styles.compactBody]}>
      <View style={isCompact ? styles.compactSide : styles.side}>
        <ScrollView horizontal={isCompact} showsHorizontalScrollIndicator={false}>
          <ChoiceGroup role="tablist" style={isCompact && styles.tabRow}>
            {tabs.filter(isOffered).map((id) => (
              <TabButton key={id} id={id} isActive={id === active} onPress={() => setChosen(id)} />
            ))}
          </ChoiceGroup>
        </ScrollView>
        {isSkipOffered && !isCompact && <SkipCheckbox />}
      </View>
      {isSkipOffered && isCompact && <SkipCheckbox />}
      <View role="tabpanel" aria-label={T('create-canvas-tab', { id: active })} style={styles.tab}>
        {content[active]()}
      </View>
    </View>
  );
}

interface TabButtonProps {
  id: Tab;
  isActive: boolean;
  onPress: () => void;
}

function TabButton({ id, isActive, onPress }: TabButtonProps) {
  // The active tab differs in background, text colour and weight, and `aria-selected` tells the
  // same to assistive technology.
  const { themeColors } = useAppThemeDesign();
  const isCompact = useIsCompact();
  return (
    <Touchable
      role="tab"
      aria-selected={isActive}
      feedback={isActive ? 'shade' : 'tint'}
      onPress={onPress}
      style={[
        styles.tabButton,
        isCompact && styles.compactTabButton,
        isActive && { backgroundColor: themeColors.background_10 },
      ]}
    >
      <ThemedText
        value={T('create-canvas-tab', { id })}
        numberOfLines={1}
        style={[
          textStyles.label,
          { color: isActive ? themeColors.fill_13 : themeColors.fill_1 },
          isActive && styles.strong,
        ]}
      />
    </Touchable>
  );
}

/** Whoever always begins with the same canvas need not be asked. */
function SkipCheckbox() {
  const { themeColors } = useAppThemeDesign();
  // The key `skip` joins the two uses: the attempt made on pressing and the value that `shown`
  // gives for it, with the stored setting passed in beside it.
  const { shown, attempt } = useAttempts<boolean>('new canvas');
  const isSkipped = shown('skip', useGetSkipCreateCanvasModal());
  const setSkipped = useSetSkipCreateCanvasModal();
  return (
    <Touchable
      role="checkbox"
      aria-checked={isSkipped}
      feedback="tint"
      onPress={() => void attempt('skip', !isSkipped, () => setSkipped(!isSkipped))}
      style={styles.skip}
    >
      {isSkipped ? (
        <CheckMarkOnDynamicSvg fill={themeColors.plim_blue} width={32} />
      ) : (
        <CheckMarkDynamicSvg fill={themeColors.fill_4} width={32} />
      )}
      <ThemedText
        value="Skip this dialog and start with infinite Canvas directly"
        style={[styles.skipText, { color: themeColors.fill_2 }]}
      />
    </Touchable>
  );
}

/**
 * `compactSide` and `compactTabButton` are both 40 high, so the row just holds its buttons; change
 * them together. `tab` takes the space left in `body`, which gives the lists inside it a bounded
 * height to scroll in.
 */
const styles = StyleSheet.create({
  box: { width: 640 },
  header: {
    height: 82,
    paddingLeft: space.l,
    paddingRight: space.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
  },
  title: { flexGrow: 1, flexShrink: 0, ...textStyles.title },
  search: { width: 352, flexShrink: 1 },
  narrowHeader: { height: 64 },
  searchBelow: { marginHorizontal: space.l, marginBottom: space.m },
  close: { flexShrink: 0 },
  results: { flex: 1, paddingHorizontal: space.l },
  body: { flex: 1, flexDirection: 'row', paddingLeft: space.l, gap: space.l },
  compactBody: { flexDirection: 'column', paddingRight: space.l, gap: space.m },
  side: { width: 176, paddingBottom: space.m },
  compactSide: { height: 40 },
  tabRow: { flexDirection: 'row', gap: space.xs },
  tab: { flex: 1, minHeight: 0 },
  tabButton: {
    height: 48,
    paddingHorizontal: space.s,
    justifyContent: 'center',
    borderRadius: radius.s,
  },
  compactTabButton: { height: 40 },
  strong: { fontWeight: '500' },
  skip: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: space.xs,
    paddingVertical: space.xs,
    borderRadius: radius.s,
  },
  skipText: { flex: 1, ...textStyles.small, lineHeight: 16 },
});
