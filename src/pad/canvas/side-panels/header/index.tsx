import { useContext, useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, useAnimatedValue, View } from 'react-native';
import { SidePanelModes } from '#core';
import { useSidePanelState } from '../../../accessors';
import { useToggleSkipFrames } from '../../../boards/pages/frame-actions';
import { useDeletePages } from '../../../boards/pages/page-actions';
import { T } from '../../../i18n';
import {
  DimensionContext,
  fixedColors,
  getSpringConfig,
  radius,
  setInert,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  WHITE,
} from '../../../kit';
import { CloseDynamicSvg, LightTabletDynamicSvg } from '../../../kit/icons';
import { DeleteFramesConfirm } from '../dialogs/delete-frames-confirm';
import type { Editing, Selection, SelectMode } from '../editing';
import { frameOfKey } from '../frame-key';
import { useClosePanel } from '../panel-state';
import { HEADER_BAR, HeaderBar, HeaderButton } from './header-bar';
import { PanelTabs } from './panel-tabs';
import { FrameActions, PageActions } from './quick-actions';
import { SelectionActionBar } from './selection-action-bar';
import { TitleMenu } from './title-menu';

interface PanelHeaderProps extends Editing {
  isFull: boolean;
  setIsFull(isFull: boolean): void;
}

/** Below it there is no room for a title beside the selection. */
const ROOM_FOR_BOTH = 600;

/** Over the pages or frames of a side panel. The second bar is only beside the canvas. */
export function PanelHeader({ isFull, setIsFull, ...editing }: PanelHeaderProps) {
  const { editMode, setEditMode } = editing;
  const { sidePanelMode } = useSidePanelState();
  const { themeColors } = useAppThemeDesign();
  const { windowWidth } = useContext(DimensionContext);
  const isSelecting = editMode !== 'default' && editMode !== 'add';
  const closePanel = useClosePanel();
  const secondBar = useAnimatedValue(1);
  const secondBarRef = useRef<View>(null);
  useEffect(() => {
    // A height moves with the script only.
    const config = { ...getSpringConfig(0.6), useNativeDriver: false };
    Animated.spring(secondBar, { ...config, toValue: isFull ? 0 : 1 }).start();
    setInert(secondBarRef.current, isFull);
  }, [isFull, secondBar]);
  const height = secondBar.interpolate({
    inputRange: [0, 1],
    outputRange: [HEADER_BAR, 2 * HEADER_BAR],
  });
  const [framesToDelete, setFramesToDelete] = useState<Selection>();
  return (
    <Animated.View style={[styles.header, { height, backgroundColor: themeColors.background_1 }]}>
      <HeaderBar>
        {!(isSelecting && windowWidth < ROOM_FOR_BOTH) && (
          <View style={styles.start}>
            {isFull ? <TitleMenu {...{ editMode, setEditMode, setIsFull }} /> : <PanelTabs />}
            {editMode === 'add' && (
              <Touchable
                feedback="shade"
                onPress={() => setEditMode('default')}
                style={styles.done}
              >
                <ThemedText value={T('default-done')} style={styles.doneText} />
              </Touchable>
            )}
          </View>
        )}
        {isSelecting && (
          <SelectionBar {...editing} mode={editMode} deleteFrames={setFramesToDelete} />
        )}
        <View style={styles.end}>
          {!isFull && (
            <HeaderButton
              Icon={LightTabletDynamicSvg}
              label={T('panel-action', { id: 'full' })}
              onPress={() => setIsFull(true)}
            />
          )}
          <HeaderButton Icon={CloseDynamicSvg} label={T('default-close')} onPress={closePanel} />
        </View>
        <Animated.View
          style={[styles.line, { opacity: secondBar, backgroundColor: themeColors.background_7 }]}
        />
      </HeaderBar>
      <Animated.View ref={secondBarRef} style={{ opacity: secondBar }} aria-hidden={isFull}>
        <HeaderBar>
          {sidePanelMode === SidePanelModes.PAGES ? <PageActions /> : <FrameActions />}
        </HeaderBar>
      </Animated.View>
      <DeleteFramesConfirm
        deleteIds={framesToDelete}
        onRequestClose={() => setFramesToDelete(undefined)}
      />
    </Animated.View>
  );
}

interface SelectionBarProps extends Editing {
  mode: SelectMode;
  /** Asks before it does so. */
  deleteFrames(keys: Selection): void;
}

/** Does with all that is selected what the mode is for. */
function SelectionBar({ mode, deleteFrames, ...editing }: SelectionBarProps) {
  const { setEditMode, selectedIds, setSelectedIds } = editing;
  const target =
    useSidePanelState().sidePanelMode === SidePanelModes.PAGES ? 'pages' : 'presentation';
  const deletePages = useDeletePages();
  const toggleSkip = useToggleSkipFrames();
  const count = selectedIds?.size ?? 0;

  const end = () => {
    setEditMode('default');
    setSelectedIds(null);
  };
  const confirm = (ids: Selection) => {
    const frames = [...ids].map(frameOfKey);
    if (mode !== 'delete') {
      // What the frames are now, which is to be turned round.
      toggleSkip(frames.map((frame) => ({ ...frame, skip: mode === 'unskip' })));
    } else if (target === 'pages') {
      deletePages(frames.map(({ pageId }) => pageId));
    } else {
      deleteFrames(ids);
    }
    end();
  };
  return (
    <SelectionActionBar
      mode={mode}
      text={T('pagination-action-toast', { count, mode, target })}
      positiveDisabled={count === 0}
      positiveCallback={() => selectedIds && confirm(selectedIds)}
      negativeCallback={end}
    />
  );
}

const styles = StyleSheet.create({
  header: { zIndex: 1, overflow: 'hidden' },
  start: { flexGrow: 1, flexBasis: 80, flexDirection: 'row', alignItems: 'center' },
  end: { flexGrow: 1, flexBasis: 80, flexDirection: 'row', justifyContent: 'flex-end' },
  done: {
    height: 32,
    marginLeft: space.xl,
    paddingHorizontal: space.m,
    justifyContent: 'center',
    borderRadius: radius.s,
    backgroundColor: fixedColors.application,
  },
  doneText: { ...textStyles.label, color: WHITE },
  line: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 1 },
});
