/*
 * Draws the menu item that names the current source and opens a nested dropdown. SourceSelector
 * fills that dropdown with the sources and, below a line, an entry for the drive dialog. Choosing
 * a source closes both dropdowns through their refs and then updates the source, while the entry
 * for the dialog leaves them open.
 */
import { type RefObject, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { topbarTestIds, useIsHomeVisible } from '#core';
import { SourceLogo } from '../../account/drives/source-logo';
import { useUpdateSourceHandler } from '../../boards/sources/update-source';
import { type SourceEntry, useSources } from '../../boards/sources/use-sources';
import { T } from '../../i18n';
import {
  Dropdown,
  type DropdownHandle,
  DropdownItem,
  DropdownLine,
  fixedColors,
  focusRing,
  space,
  ThemedText,
  Touchable,
  textStyles,
} from '../../kit';
import { ArrowRightDynamicSvg } from '../../kit/icons';
import { DriveManagerModal } from './drive-manager-modal';

type DropdownRef = RefObject<DropdownHandle | null>;

/** Says where the boards come from, and opens the menu of other places. */
export default function SourceRow({
  profileRowDropdownRef,
}: {
  profileRowDropdownRef: DropdownRef;
}) {
  // The handle of the nested dropdown; the one in the props belongs to the dropdown around it. The
  // selector needs both to close the whole menu.
  const ownRef = useRef<DropdownHandle>(null);
  const sources = useSources();
  // With no source selected the first one is named, and with an empty list current is undefined
  // and the row shows just its label.
  const current = sources.find(({ isSelected }) => isSelected) ?? sources[0];
  return (
    <Dropdown
      ref={ownRef}
      position="right-bottom"
      offset={beside}
      effectFlag={useIsHomeVisible()}
      trigger={
        <Touchable
          role="menuitem"
          testID={topbarTestIds.profileSourceMenu}
          feedback="tint"
          style={[styles.row, focusRing(fixedColors.focusOnDark, -2)]}
        >
          <ThemedText value={T('canvas-storage')} numberOfLines={1} style={styles.label} />
          <ThemedText value={current?.name} numberOfLines={1} style={styles.value} />
          {arrow}
        </Touchable>
      }
    >
      <SourceSelector profileRowDropdownRef={profileRowDropdownRef} sourceRowDropdownRef={ownRef} />
    </Dropdown>
  );
}

export function SourceSelector({
  profileRowDropdownRef,
  sourceRowDropdownRef,
}: {
  profileRowDropdownRef: DropdownRef;
  sourceRowDropdownRef: DropdownRef;
}) {
  const sources = useSources();
  // The callback closes the outer dropdown first and then the nested one. A ref without a mounted
  // dropdown is null and is skipped.
  const {
    onItemPress,
    onManagerPress,
    isDriveManagerModalVisible,
    onDriveManagerModalRequestClose,
  } = useSourceSelectorHelper(() => {
    profileRowDropdownRef.current?.onRequestClose();
    sourceRowDropdownRef.current?.onRequestClose();
  });
  return (
    <>
      {sources.map((source) => (
        <SourceDropdownItem key={source.id} sourceInfo={source} onPress={onItemPress} />
      ))}
      <DropdownLine />
      <DropdownItem
        textLabel={T('left-channel-source-row-manager-source-label')}
        rightNode={arrow}
        onPress={onManagerPress}
      />
      <DriveManagerModal
        visible={isDriveManagerModalVisible}
        onRequestClose={onDriveManagerModalRequestClose}
      />
    </>
  );
}

function useSourceSelectorHelper(onClose: () => void) {
  const { updateSourceHandler } = useUpdateSourceHandler();
  // Lives as long as SourceSelector, which also renders the dialog. That is why opening it must
  // not unmount the selector, and onManagerPress doesn't call onClose.
  const [isDriveManagerModalVisible, setDriveManagerModalVisible] = useState(false);
  return {
    isDriveManagerModalVisible,
    onItemPress({ id }: SourceEntry): undefined {
      onClose();
      updateSourceHandler(id);
    },
    onManagerPress(): undefined {
      setDriveManagerModalVisible(true);
    },
    onDriveManagerModalRequestClose: () => setDriveManagerModalVisible(false),
  };
}

interface SourceDropdownItemProps {
  sourceInfo: SourceEntry;
  /**
   * With undefined as the result, and not void, TypeScript turns down a handler that returns
   * something, such as a promise.
   */
  onPress: (sourceInfo: SourceEntry) => undefined;
}

const SourceDropdownItem = ({ sourceInfo, onPress }: SourceDropdownItemProps) => (
  <DropdownItem
    textLabel={sourceInfo.name}
    icon={<SourceLogo source={sourceInfo.id} width={32} style={styles.logo} />}
    isActive={sourceInfo.isSelected}
    onPress={() => onPress(sourceInfo)}
  />
);

/**
 * Like the arrow below, made once, so that each render passes on the same object.
 */
const beside = { x: space.xxs, y: 0 };
/**
 * Shared by the source row and the entry for the dialog; React can skip an element that is the
 * same as in the last render.
 */
const arrow = <ArrowRightDynamicSvg fill={fixedColors.onDarkMuted} width={18} />;

const styles = StyleSheet.create({
  row: {
    height: 48,
    paddingHorizontal: space.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
  },
  logo: { marginVertical: space.xs },
  label: { flexGrow: 1, ...textStyles.note, color: fixedColors.onDark },
  value: { ...textStyles.note, color: fixedColors.onDarkMuted },
});
