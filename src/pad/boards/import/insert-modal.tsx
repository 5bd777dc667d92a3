/*
 * Builds the dialog that brings things onto the open board. The tabs form its ground; the panel of
 * local files or the browser of a drive is laid over them. Whether the dialog is open is kept in
 * the store, so an import that starts elsewhere can close it just as the close button does. After
 * each closing the drive is told to rest and the local panel is taken away, so that neither
 * carries over to the next opening.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { actions, NetStatuses, useAppDispatch } from '#core';
import {
  useAuthState,
  useEffectFlag,
  useImportModalVisible,
  useIsActiveBoardEditable,
  useIsPlimApiValid,
  useIsTemplateBoard,
  useNetStatus,
} from '../../accessors';
import { T } from '../../i18n';
import {
  Container,
  FastModal,
  IconButton,
  LoadingSpinner,
  setInert,
  showToast,
  space,
  UnderlinedTabs,
  useAppThemeDesign,
  useOnChange,
} from '../../kit';
import { CloseDynamicSvg } from '../../kit/icons';
import { FileFinder } from '../finder/file-finder';
import { useFinderBox } from '../finder/finder-box';
import { LocalSourcePanel } from '../finder/local-source-panel';
import { ImageSearchPanel } from './image-search-panel';
import { openOnCanvas } from './open-on-canvas';
import { RequestLoginModal } from './request-login-modal';
import { type ImportSource, SourcesGrid } from './sources-grid';
import { TemplatesTab } from './templates-tab';
import { useImportDrive } from './use-import-drive';

type Tab = 'images' | 'files' | 'templates';

/** The tab that is shown, and those that can be chosen as things are. */
function useTabs() {
  // What was chosen last, which may be a tab that is not on offer just now; the tab that is
  // returned is the one to show.
  const [chosen, setChosen] = useState<Tab>('images');
  const { isPlimApiValid } = useIsPlimApiValid();
  const { isTemplateBoard } = useIsTemplateBoard();
  const isOnline = useNetStatus().netStatus === NetStatuses.Valid;
  // Makes the move to files last: when the service is valid again, images is on offer but is not
  // switched to by itself.
  useOnChange(isPlimApiValid, () => {
    if (!isPlimApiValid) setChosen('files');
  });
  // The files tab is in the list in every case, which is what lets it serve as the fallback below.
  const tabs: Tab[] = [
    ...(isPlimApiValid ? (['images'] as const) : []),
    'files',
    ...(isOnline && !isTemplateBoard ? (['templates'] as const) : []),
  ];
  // A chosen tab that drops out is not forgotten. If just the net goes while templates is chosen,
  // files is shown, and templates returns with the net.
  return { tabs, tab: tabs.includes(chosen) ? chosen : 'files', setTab: setChosen };
}

/** Brings images, files and templates onto the open board. */
export function InsertModal() {
  const dispatch = useAppDispatch();
  const { importModalVisible } = useImportModalVisible();
  const { isMobileLoggedIn } = useAuthState();
  const { netStatus } = useNetStatus();
  const tabs = useTabs();
  const drive = useImportDrive();
  const [isLocalShown, setIsLocalShown] = useState(false);
  const [isLoginAsked, setIsLoginAsked] = useState(false);
  const close = () => dispatch(actions.ui.setImportModalVisible(false));

  // An effect event sees the newest drive without making the effect below depend on it.
  const reset = useEffectEvent(() => {
    drive.rest();
    setIsLocalShown(false);
  });
  // Follows the flag in the store and not the close button, since importFiles and the local picks
  // clear the flag too. It also runs on mounting, when the dialog is still closed.
  useEffect(() => {
    if (!importModalVisible) reset();
  }, [importModalVisible]);

  // Local files need neither login nor net. For a drive, the login question comes before the look
  // at the net, so whoever has isMobileLoggedIn set is asked even while offline.
  const openSource = (source: ImportSource) => {
    if (source === 'local') {
      drive.leave();
      setIsLocalShown(true);
    } else if (isMobileLoggedIn) setIsLoginAsked(true);
    else if (netStatus === NetStatuses.Valid) drive.browse(source);
    else showToast(T('file-finder', { id: 'open-dir-failed' }));
  };
  return (
    <>
      <FastModal
        visible={importModalVisible}
        animationType="slide"
        // Whoever may no longer change the board can bring nothing there.
        effectFlag={{ ...useEffectFlag(), isEditable: useIsActiveBoardEditable() }}
        onRequestClose={close}
      >
        <Container
          label={T('file-finder', { id: 'import' })}
          contentContainerStyle={useFinderBox()}
        >
          <Below isCovered={isLocalShown || drive.finder !== false}>
            <TabBar {...tabs} onRequestClose={close} />
            {tabs.tab === 'images' && <ImageSearchPanel />}
            {tabs.tab === 'files' && <SourcesGrid onItemPress={openSource} />}
            {tabs.tab === 'templates' && <TemplatesTab />}
          </Below>
          {drive.isSettingUp && (
            <View style={[StyleSheet.absoluteFill, styles.waiting]}>
              <LoadingSpinner width={38} />
            </View>
          )}
          {isLocalShown && <LocalSourcePanel setShowLocal={setIsLocalShown} />}
          {drive.finder && <FileFinder {...drive.finder} onDownload={openOnCanvas} />}
        </Container>
      </FastModal>
      <RequestLoginModal visible={isLoginAsked} onRequestClose={() => setIsLoginAsked(false)} />
    </>
  );
}

interface BelowProps {
  isCovered: boolean;
  children: ReactNode;
}

/** Out of reach while something lies over it. */
function Below({ isCovered, children }: BelowProps) {
  const view = useRef<View>(null);
  // The children stay mounted while they are covered, so the tab keeps its state, such as a search
  // page that has loaded, and is there again when the cover goes.
  useEffect(() => setInert(view.current, isCovered), [isCovered]);
  return (
    <View ref={view} style={styles.content}>
      {children}
    </View>
  );
}

/**
 * Derived from useTabs, so that its result can be spread into the bar and the two cannot drift
 * apart.
 */
interface TabBarProps extends ReturnType<typeof useTabs> {
  onRequestClose: () => void;
}

function TabBar({ tabs, tab, setTab, onRequestClose }: TabBarProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <View style={[styles.bar, { borderBottomColor: themeColors.border_3 }]}>
      <UnderlinedTabs
        tabs={tabs}
        labelOf={(id) => T('side-panel', { id: `import-panel-${id}` })}
        current={tab}
        onChange={setTab}
      />
      <IconButton Icon={CloseDynamicSvg} label={T('default-close')} onPress={onRequestClose} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 72,
    paddingLeft: space.l,
    paddingRight: space.m,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
  },
  content: { flex: 1 },
  waiting: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
