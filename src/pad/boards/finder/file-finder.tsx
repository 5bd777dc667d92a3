/*
 * Shows one cloud drive with a top bar, the list and a footer, and tabs when the provider is
 * Google. The owner holds search text, drive mode and provider, and passes in a drive that fits
 * them; useNetDrive reads folders from it, useListOrder arranges what was read and usePicks keeps
 * the choice. A press on a file goes to the picks, a press on a folder goes to the drive. After
 * the owner changes text or mode, the list shows as loading until the drive has caught up.
 */
import { type ReactNode, useMemo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import {
  actions,
  type DriveSource,
  Log,
  NetDrive,
  type NetDriveInterface,
  RudderStackReporter,
  useAppDispatch,
  useNetDrive,
} from '#core';
import { T } from '../../i18n';
import { IconButton, SearchField, showToast, space, useAppThemeDesign } from '../../kit';
import { ArrowLeftwardDynamicSvg, CloseDynamicSvg } from '../../kit/icons';
import { CollectionTabs } from './collection-tabs';
import type { Collection } from './collections';
import { FileList } from './file-list';
import { useFinderBox } from './finder-box';
import { FinderFooter } from './finder-footer';
import { FinderModes } from './finder-modes';
import { useListOrder } from './use-list-order';
import { type PicksProps, usePicks } from './use-picks';
import { useSlide } from './use-slide';
import { ViewMenu } from './view-menu';

/** What the finder edits belongs to its owner, who sets the drive up from it. */
export interface FileFinderProps extends PicksProps {
  provider: DriveSource;
  /**
   * Compared with the drive's keyword after trimming: ' cat ' fits the keyword 'cat', while 'cats'
   * keeps the list loading until a drive with that keyword is passed in.
   */
  searchText: string;
  setSearchText: (text: string) => void;
  netDrive: NetDriveInterface;
  /**
   * While this differs from netDrive.driveMode the list shows as loading, so the owner has to set
   * the drive up for the mode it names here.
   */
  activeDriveMode: NetDrive.DriveModes;
  setActiveDriveMode: (mode: NetDrive.DriveModes) => void;
  collections: readonly Collection[];
  /** Whether the finder slides in. */
  showAnimated: boolean;
  setShowAnimated: (isAnimated: boolean) => void;
  loading: boolean;
  setLoading: (isLoading: boolean) => void;
  setIsFile?: (isShown: boolean) => void;
}

/**
 * Lives outside the component, so useNetDrive is given the same function on every render. A thrown
 * value that is not an Error is logged as it is.
 */
function tellOpenFailure(error: unknown): void {
  RudderStackReporter.importReporter.openDirError({ fileId: '', errorMessage: 'OPEN_FAILED' });
  showToast(T('modal-import', { id: 'FailedToOpen' }));
  Log.errorNR('Finder on error: ', error instanceof Error ? error.message : error);
}

/** Browses a cloud drive for files to import, or to begin a canvas with. */
export function FileFinder(props: FileFinderProps) {
  const { provider, netDrive, loading, activeDriveMode, mode = FinderModes.Import } = props;
  const { themeStyles } = useAppThemeDesign();
  const slide = useSlide(props.showAnimated);
  const dir = useNetDrive(netDrive, props.setLoading, tellOpenFailure);
  const list = useListOrder(dir.files);
  const picks = usePicks(props);
  // Read once for each drive. The thumbnail effect of the items depends on this promise, so a new
  // one on every render would make them start over.
  const token = useMemo(() => {
    const { token } = netDrive;
    // Each file waits for it itself, and does without a picture if there is none.
    token.catch(() => {});
    // The original promise is returned and not the one that catch gives, so items that wait for it
    // still see a rejection.
    return token;
  }, [netDrive]);

  /** Until the drive has been set up for it, what is listed is the answer to something else. */
  const isAwaited =
    (netDrive.setupConfig.keyword ?? '') !== props.searchText.trim() ||
    netDrive.driveMode !== activeDriveMode;

  // A history of one folder, or of none yet, counts as the root.
  const isAtRoot = dir.dirHistory.length <= 1;
  // Below the root this stays within the drive; at the root it leaves the drive. In Create mode no
  // back button is drawn at the root, so the second part is for importing.
  const goBack = () => {
    if (!isAtRoot) {
      dir.goBack();
      return;
    }
    // The owner's state is reset from the callback and not at once, as clearing the provider here
    // could take the finder away in the middle of its slide.
    slide.slideOut(() => {
      props.setIsFile?.(false);
      props.setProvider('');
      props.setShowAnimated(false);
      props.setActiveDriveMode(NetDrive.DriveModes.MY_DRIVE);
    });
  };

  return (
    <Animated.View style={[StyleSheet.absoluteFill, themeStyles.modal, slide.style]}>
      <TopBar
        {...props}
        onBack={mode === FinderModes.Create && isAtRoot ? undefined : goBack}
        menu={
          <ViewMenu
            listMode={list.listMode}
            onListMode={list.setListMode}
            order={list.order}
            onOrder={list.setOrder}
            isShared={activeDriveMode === NetDrive.DriveModes.SHARED_WITH_ME}
          />
        }
      />
      {provider === 'google' && <CollectionTabs {...props} />}
      <FileList
        {...list}
        {...picks}
        searchText={props.searchText}
        loading={loading || isAwaited}
        hasMore={dir.hasMore}
        isUnread={dir.isUnread}
        isRefreshing={dir.isRefreshing}
        onLoadMore={dir.loadMore}
        onRefresh={dir.refresh}
        token={token}
        onItemPress={(entry) =>
          entry instanceof NetDrive.RFile ? picks.pick(entry) : dir.goToDir(entry)
        }
      />
      <FinderFooter mode={mode} isScrolled={list.isScrolled} {...picks} />
    </Animated.View>
  );
}

interface TopBarProps extends FileFinderProps {
  /** None where there is no way back. */
  onBack: (() => void) | undefined;
  menu: ReactNode;
}

function TopBar({ mode, onBack, menu, provider, ...props }: TopBarProps) {
  const dispatch = useAppDispatch();
  const { width } = useFinderBox();
  // Unlike going back from the root, closing also empties the search text.
  const close = () => {
    // A mode that was left out counts as importing here, as it does in the finder, and hides the
    // modal.
    if (mode === FinderModes.Create) props.setProvider('');
    else dispatch(actions.ui.setImportModalVisible(false));
    props.setShowAnimated(false);
    props.setSearchText('');
  };
  return (
    <View style={[styles.bar, width < FULL_WIDTH && styles.narrowBar]}>
      {onBack ? (
        <IconButton Icon={ArrowLeftwardDynamicSvg} label={T('default-back')} onPress={onBack} />
      ) : (
        <View style={styles.noBack} />
      )}
      <SearchField
        value={props.searchText}
        onChangeText={props.setSearchText}
        placeholder={T('modal-import-search', { provider })}
        style={styles.search}
      />
      <View style={styles.buttons}>
        {menu}
        <IconButton Icon={CloseDynamicSvg} label={T('default-close')} onPress={close} />
      </View>
    </View>
  );
}

/**
 * Compared with the finder's box and not with the window. The box is at most 760 wide, so the wide
 * gaps hold from 700 to 760, and below that the search field gets some of their room.
 */
const FULL_WIDTH = 700;

const styles = StyleSheet.create({
  bar: {
    height: 76,
    paddingHorizontal: space.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
  },
  narrowBar: { gap: space.xxs },
  noBack: { width: 40 },
  search: { width: 568, flexShrink: 1 },
  buttons: { flexDirection: 'row', marginLeft: 'auto' },
});
