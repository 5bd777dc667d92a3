/*
 * Draws the panel that lies over a dialog and offers the places of the device to pick from. The
 * mode decides which picks the tiles call: those for the open board, or those that hand files to
 * handleFileFromLocal for a new canvas. It also decides whether the panel slides or simply appears
 * and goes. The panel does not remove itself but asks its owner to do so through setShowLocal.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { actions, type LFile, useAppDispatch } from '#core';
import { T } from '../../i18n';
import {
  IconButton,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import {
  ArrowLeftwardDynamicSvg,
  CameraDynamicSvg,
  CloseDynamicSvg,
  FilesDynamicSvg,
  PhotosDynamicSvg,
} from '../../kit/icons';
import { FinderModes } from './finder-modes';
import { useCreatePicks, useImportPicks } from './local-picks';
import { useSlide } from './use-slide';

interface LocalSourcePanelProps {
  setShowLocal: (isShown: boolean) => void;
  mode?: FinderModes;
  /** Gets the files with which a canvas is to begin. */
  handleFileFromLocal?: (files: LFile[]) => void;
}

/**
 * Each id serves three ends: it is the React key, the name of the handler in picks and the id of
 * the label's text. A new tile therefore needs a handler of the same name in both useImportPicks
 * and useCreatePicks.
 */
const tiles = [
  { id: 'FromFiles', Icon: FilesDynamicSvg },
  { id: 'FromPhotos', Icon: PhotosDynamicSvg },
  { id: 'UseCamera', Icon: CameraDynamicSvg },
] as const;

/** The device's own files and pictures. */
export function LocalSourcePanel(props: LocalSourcePanelProps) {
  const { setShowLocal, mode = FinderModes.Import, handleFileFromLocal = () => {} } = props;
  const { themeColors, themeStyles } = useAppThemeDesign();
  const dispatch = useAppDispatch();
  const isImport = mode === FinderModes.Import;
  // For a new canvas the panel starts in place, at 0; for an import it starts at 760 and springs
  // in.
  const { style, slideOut } = useSlide(isImport);
  const leave = () => setShowLocal(false);
  const importPicks = useImportPicks();
  const createPicks = useCreatePicks(handleFileFromLocal, leave);
  // Both hooks run on every render, whatever the mode, since React needs the same hooks in the
  // same order.
  const picks = isImport ? importPicks : createPicks;
  return (
    <Animated.View style={[StyleSheet.absoluteFill, themeStyles.modal, style]}>
      <View style={styles.bar}>
        <IconButton
          Icon={ArrowLeftwardDynamicSvg}
          label={T('default-back')}
          onPress={() => (isImport ? slideOut(leave) : leave())}
        />
        <ThemedText
          role="heading"
          value={T('modal-import', { id: 'MyIpad' })}
          numberOfLines={1}
          style={styles.title}
        />
        <IconButton
          Icon={CloseDynamicSvg}
          label={T('default-close')}
          onPress={() => {
            // Ends the dialog and the panel together, without the slide that the back button plays
            // during an import.
            dispatch(actions.ui.setImportModalVisible(false));
            leave();
          }}
        />
      </View>
      <View style={styles.tiles}>
        {tiles.map(({ id, Icon }) => (
          <Touchable
            key={id}
            feedback="shade"
            onPress={picks[id]}
            style={[styles.tile, { backgroundColor: themeColors.background_8 }]}
          >
            <Icon fill={themeColors.fill_13} width={40} />
            <ThemedText value={T('modal-import', { id })} numberOfLines={2} style={styles.label} />
          </Touchable>
        ))}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 72,
    paddingHorizontal: space.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
  },
  title: { flex: 1, ...textStyles.title },
  tiles: { paddingHorizontal: space.l, paddingTop: space.m, flexDirection: 'row', gap: space.m },
  tile: {
    flex: 1,
    height: 160,
    padding: space.s,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.m,
    borderRadius: radius.m,
  },
  label: { ...textStyles.label, textAlign: 'center' },
});
