import { type RefObject, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useIsHomeVisible } from '#core';
import { SourceLogo } from '../../boards/sources/source-logo';
import { useUpdateSourceHandler } from '../../boards/sources/update-source';
import { type SourceEntry, useSources } from '../../boards/sources/use-sources';
import { T } from '../../i18n';
import {
  Dropdown,
  type DropdownHandle,
  DropdownItem,
  DropdownLine,
  fixedColors,
  space,
  ThemedText,
  textStyles,
} from '../../kit';
import { ArrowRightDynamicSvg } from '../../kit/icons';
import { DriveManagerModal } from './drive-manager-modal';
import { useTeamOfSource } from './team-of-source';

type DropdownRef = RefObject<DropdownHandle | null>;

/** Says where the boards come from, and opens the menu of other places. */
export default function SourceRow({
  profileRowDropdownRef,
}: {
  profileRowDropdownRef: DropdownRef;
}) {
  useTeamOfSource();
  const ownRef = useRef<DropdownHandle>(null);
  const sources = useSources();
  const current = sources.find(({ isSelected }) => isSelected) ?? sources[0];
  return (
    <Dropdown
      ref={ownRef}
      position="right-bottom"
      offset={beside}
      effectFlag={useIsHomeVisible()}
      trigger={
        <DropdownItem
          id="profileSourceMenu"
          textLabel={T('canvas-storage')}
          rightNode={
            <>
              <ThemedText value={current?.name} style={styles.value} />
              {arrow}
            </>
          }
        />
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
  onPress: (sourceInfo: SourceEntry) => undefined;
}

const SourceDropdownItem = ({ sourceInfo, onPress }: SourceDropdownItemProps) => (
  <DropdownItem
    textLabel={sourceInfo.name}
    icon={<SourceLogo source={sourceInfo.id} width={32} />}
    isActive={sourceInfo.isSelected}
    onPress={() => onPress(sourceInfo)}
  />
);

const beside = { x: space.xxs, y: 0 };
const arrow = <ArrowRightDynamicSvg fill={fixedColors.onDarkMuted} width={18} />;

const styles = StyleSheet.create({
  value: { ...textStyles.note, color: fixedColors.onDarkMuted },
});
