/*
 * Shows a dialog in which the open board gets its background colour, its grid and a smart guide
 * switch. Colour and grid have no state here: they are read from the active board, and a tap hands
 * the new value to the function from useChangeLook, so the mark follows the board. The smart guide
 * goes another way, through local state, the device's storage and the canvas module, without
 * touching the board's look.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import {
  actions,
  type BackgroundGrid,
  backgroundColors,
  backgroundGrids,
  useAppDispatch,
  useCanvasSettingModalVisible,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { useActiveBoard, useEffectFlag } from '../../accessors';
import { type BoardLook, StorageManager } from '../../data/settings';
import { T } from '../../i18n';
import {
  ChoiceGroup,
  fixedColors,
  radius,
  SwitchMark,
  showToast,
  space,
  ThemedText,
  TitledDialog,
  Touchable,
  textStyles,
  uiColors,
  useAppThemeDesign,
  useIsNarrow,
  whileWanted,
} from '../../kit';
import { useChangeLook } from './board-look';
import { GridIcon } from './grid-icon';

/** How the open board looks, and what helps to draw on it. */
export function CanvasSettingModal() {
  const dispatch = useAppDispatch();
  const close = () => dispatch(actions.ui.setCanvasSettingModalVisible(false));
  return (
    <TitledDialog
      visible={useCanvasSettingModalVisible()}
      title={T('canvas-setting')}
      effectFlag={useEffectFlag()}
      onRequestClose={close}
      style={styles.box}
    >
      <CanvasSetting />
    </TitledDialog>
  );
}

function CanvasSetting() {
  const { themeColors } = useAppThemeDesign();
  const { activeBoard } = useActiveBoard();
  // The board's own, also when somebody else has changed it meanwhile.
  const { backgroundColor = backgroundColors.BC01, backgroundGrid = backgroundGrids.BT00 } =
    activeBoard;
  const changeLook = useChangeLook();
  // Without an answer it stays as chosen, and is sent later.
  const change = (look: BoardLook) => changeLook(look, () => showToast(T('canvas-setting-failed')));
  // Handed to the colours only. At 33% of the width each, three of them take 99% and fit in one
  // row.
  const isNarrow = useIsNarrow();

  /** A board that was never given a look keeps the one that it is opened with here. */
  const keepUsualLook = useEffectEvent(() => {
    // Looks at the board's own fields, since the defaults taken above would hide that one is
    // missing. A board with neither gets two changes, BC01 and then BT00. Each is merged into the
    // look kept on the device, so the second doesn't push out the first.
    if (!activeBoard.backgroundColor) change({ backgroundColor });
    if (!activeBoard.backgroundGrid) change({ backgroundGrid });
  });
  // Runs once, when the settings appear. An answer that changes the board later doesn't start it
  // again.
  useEffect(() => keepUsualLook(), []);

  const line = <View style={[styles.line, { backgroundColor: themeColors.border_3 }]} />;
  return (
    <View style={styles.body}>
      <ChoiceGroup
        role="radiogroup"
        aria-label={T('canvas-setting-background')}
        style={styles.options}
      >
        {colorIds.map((id) => {
          // The board holds the colour itself and not its id, so the values are compared. A colour
          // outside this list leaves every option unmarked.
          const color = backgroundColors[id];
          const isChosen = color === backgroundColor;
          return (
            <Option
              key={id}
              label={T('canvas-setting-color', { id })}
              isChosen={isChosen}
              onChoose={() => change({ backgroundColor: color })}
              isNarrow={isNarrow}
              style={[styles.circle, isChosen && styles.chosen, { backgroundColor: color }]}
            />
          );
        })}
      </ChoiceGroup>
      {line}
      <ChoiceGroup
        role="radiogroup"
        aria-label={T('canvas-setting-pattern')}
        style={styles.options}
      >
        {grids.map((grid) => {
          const isChosen = grid === backgroundGrid;
          return (
            <Option
              key={grid}
              label={T('canvas-setting-grid', { id: grid })}
              isChosen={isChosen}
              onChoose={() => change({ backgroundGrid: grid })}
              style={[styles.square, isChosen && styles.chosen]}
            >
              <GridIcon grid={grid} color={isChosen ? themeColors.fill_1 : uiColors.gray3} />
            </Option>
          );
        })}
      </ChoiceGroup>
      {line}
      <SmartGuideRow boardId={activeBoard.boardId} />
    </View>
  );
}

/**
 * Object.keys is typed as plain strings, hence the cast. The options stand in the order of the
 * entries in backgroundColors.
 */
const colorIds = Object.keys(backgroundColors) as (keyof typeof backgroundColors)[];
const grids: readonly BackgroundGrid[] = Object.values(backgroundGrids);

interface OptionProps {
  label: string;
  isChosen: boolean;
  onChoose: () => void;
  /**
   * For the mark inside; the area that takes the touch has its own size.
   */
  style: StyleProp<ViewStyle>;
  /** Stands in two rows of three. */
  isNarrow?: boolean;
  /**
   * The icon of a grid. A colour has none, as it fills the mark through the style.
   */
  children?: ReactNode;
}

/**
 * The mark grows from 42 or 48 to 52 when chosen, but the touch area around it stays 64 high, so
 * the neighbours don't move. Tapping the chosen option does nothing, which spares a needless
 * update. The blue border comes last in the list to win over the gray one.
 */
function Option({ label, isChosen, onChoose, style, children, isNarrow }: OptionProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <Touchable
      role="radio"
      aria-label={label}
      aria-checked={isChosen}
      onPress={() => !isChosen && onChoose()}
      style={[styles.option, isNarrow && styles.third]}
    >
      <View style={[style, isChosen && { borderColor: themeColors.plim_blue }]}>{children}</View>
    </Touchable>
  );
}

/** Kept on this device for each board; nobody else sees the lines. */
function SmartGuideRow({ boardId }: { boardId: string }) {
  const { themeColors } = useAppThemeDesign();
  // Off until the storage has answered.
  const [isOn, setOn] = useState(false);
  // Sets the canvas and the switch together, so that they agree. It doesn't save, because it also
  // runs for a value that has just been read.
  const show = (value: boolean) => {
    canvasModule.setSmartGuide(value);
    setOn(value);
  };
  // As an effect event it stays out of the dependencies, so only another board causes a new read.
  const onRead = useEffectEvent(show);
  useEffect(
    () =>
      whileWanted((isWanted) => {
        // Whether the value is still wanted is asked when it arrives, not when it is requested. A
        // late answer for a board that has been left must not set the canvas of the next one.
        StorageManager.getSmartGuideToggle(boardId).then((value) => {
          if (isWanted()) onRead(value);
        });
      }),
    [boardId],
  );
  return (
    <Touchable
      role="switch"
      aria-checked={isOn}
      aria-label={T('canvas-setting-smart-guide')}
      onPress={() => {
        // Both calls negate the same isOn of this drawing, so what is saved is what is shown. The
        // switch doesn't wait for the storage.
        StorageManager.saveSmartGuideToggle(boardId, !isOn);
        show(!isOn);
      }}
      style={styles.guide}
    >
      <View style={styles.texts}>
        <ThemedText value={T('canvas-setting-smart-guide')} style={styles.title} />
        <ThemedText
          value={T('canvas-setting-smart-guide-info')}
          style={[textStyles.note, { color: themeColors.fill_2 }]}
        />
      </View>
      <SwitchMark isOn={isOn} onColor={fixedColors.application} offColor={uiColors.gray2} />
    </Touchable>
  );
}

/**
 * The chosen style has to follow circle or square in a style list: it replaces their size and
 * border width, and leaves their corners as they are.
 */
const styles = StyleSheet.create({
  box: { width: 540 },
  body: { marginHorizontal: space.l, marginTop: space.m, marginBottom: space.xl },
  options: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  option: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center' },
  third: { width: '33%' },
  circle: {
    width: 42,
    height: 42,
    borderWidth: 1,
    borderRadius: radius.round,
    borderColor: uiColors.gray3,
  },
  square: {
    width: 48,
    height: 48,
    borderWidth: 1,
    borderRadius: radius.m,
    borderColor: uiColors.gray3,
    overflow: 'hidden',
  },
  chosen: { width: 52, height: 52, borderWidth: 2 },
  line: { height: 1, marginVertical: space.xl },
  guide: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.m,
  },
  texts: { flexShrink: 1, gap: space.xxs },
  title: { ...textStyles.label, fontWeight: '500' },
});
