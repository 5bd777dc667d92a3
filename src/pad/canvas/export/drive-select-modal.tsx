/*
 * Leads the user from the open board to a named file on one of four drives, in two dialogs one
 * after the other. chooseDriveForExport turns away deleted and offline boards with a toast;
 * otherwise it shows the list of drives. A tap there closes the list and opens ExportToDriveModal
 * for the drive that was tapped. The board is read from the state once, at the start, and handed
 * along.
 */
import { StyleSheet } from 'react-native';
import {
  actions,
  type DriveSource,
  isOfflineBoard,
  type Performing,
  Sources,
  useIsHomeVisible,
} from '#core';
import { SourceLogo } from '../../account/drives/source-logo';
import { T } from '../../i18n';
import {
  Container,
  Header,
  showDialog,
  showToast,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useOnChange,
} from '../../kit';
import { ExportToDriveModal } from './export-to-drive-modal';

const drives: DriveSource[] = [Sources.GOOGLE, Sources.DROPBOX, Sources.ONEDRIVE, Sources.BOX];

interface DriveSelectModalProps {
  onSelect: (drive: DriveSource) => void;
  onRequestClose: () => void;
}

export function DriveSelectModal({ onSelect, onRequestClose }: DriveSelectModalProps) {
  useOnChange(useIsHomeVisible(), onRequestClose);
  return (
    <Container contentContainerStyle={styles.box}>
      <Header title={T('network-export-title')} onRequestClose={onRequestClose} />
      {drives.map((drive) => (
        <Touchable
          key={drive}
          feedback="tint"
          onPress={() => {
            // The list is asked to go before onSelect runs, because onSelect opens the next
            // dialog.
            onRequestClose();
            onSelect(drive);
          }}
          style={styles.row}
        >
          <SourceLogo source={drive} width={48} />
          <ThemedText value={T('network-drive-name', { id: drive })} style={styles.name} />
        </Touchable>
      ))}
    </Container>
  );
}

/** Asks where the open board is to be exported to, and under which name. */
export function chooseDriveForExport({ dispatch, getState }: Performing): void {
  // Kept for both dialogs: a board that is opened while they are up does not change what is
  // exported.
  const board = getState().channel.activeBoard;
  const isOffline = isOfflineBoard(board.boardId);
  // A board that is both offline and deleted gets the offline text.
  if (board.isDeleted || isOffline) {
    showToast(T(isOffline ? 'toast-export-offline-board' : 'toast-export-deleted-board'));
    return;
  }
  // A page that asks for somebody's consent would stand in the way.
  dispatch(actions.ui.setNetDriveAuthModalInfo(false));
  const nameFile = (drive: DriveSource) =>
    showDialog(({ hide }) => (
      <ExportToDriveModal drive={drive} board={board} onRequestClose={hide} />
    ));
  showDialog(({ hide }) => <DriveSelectModal onSelect={nameFile} onRequestClose={hide} />);
}

const styles = StyleSheet.create({
  box: { minWidth: 320, paddingBottom: space.s },
  row: {
    height: 84,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.l,
  },
  name: { ...textStyles.label, fontWeight: '500' },
});
