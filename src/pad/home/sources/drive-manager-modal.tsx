/*
 * Shows the dialog for cloud drives, with a row for each drive and a button to connect or
 * disconnect it. The row of a connected drive can also be pressed to make that drive the default.
 * DriveManager matches drives with connected apps by name and hands the rows the handlers of
 * useDriveManagerModalHelper, which closes the dialog once a new default has been accepted.
 */
import { StyleSheet, View } from 'react-native';
import {
  type ConnectedApp,
  type DriveSource,
  Sources,
  useConnectedApps,
  useIsHomeVisible,
} from '#core';
import { SourceLogo } from '../../account/drives/source-logo';
import { T } from '../../i18n';
import {
  Button,
  ChoiceGroup,
  space,
  ThemedText,
  TitledDialog,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { RadioOnSvg, RadioSvg } from '../../kit/icons';
import { useDriveManagerModalHelper } from './drive-manager';

/**
 * The order of the rows within the connected and the unconnected group. A drive that isn't listed
 * here gets no row, even when it is connected.
 */
const drives: DriveSource[] = [Sources.ONEDRIVE, Sources.GOOGLE, Sources.DROPBOX, Sources.BOX];

interface DriveManagerModalProps {
  visible: boolean;
  onRequestClose: () => void;
}

/** Connects cloud drives, and says which one the home offers. */
export function DriveManagerModal({ visible, onRequestClose }: DriveManagerModalProps) {
  return (
    <TitledDialog
      visible={visible}
      title={T('left-channel-drive-manager-modal-title')}
      effectFlag={useIsHomeVisible()}
      onRequestClose={onRequestClose}
      style={styles.box}
    >
      <DriveManager onRequestClose={onRequestClose} />
    </TitledDialog>
  );
}

function DriveManager({ onRequestClose }: { onRequestClose: () => void }) {
  const { connectedApps } = useConnectedApps();
  // Splits the list in two, and both halves keep the order of drives: with Google and Box
  // connected, the rows are Google, Box, OneDrive, Dropbox.
  const isConnected = (drive: DriveSource) => connectedApps.some(({ name }) => name === drive);
  const helper = useDriveManagerModalHelper(onRequestClose);
  return (
    <ChoiceGroup role="radiogroup" style={styles.list}>
      {[...drives.filter(isConnected), ...drives.filter((drive) => !isConnected(drive))].map(
        (drive) => (
          <DriveRow
            key={drive}
            drive={drive}
            app={connectedApps.find(({ name }) => name === drive)}
            {...helper}
          />
        ),
      )}
    </ChoiceGroup>
  );
}

/**
 * Derived from the hook, because its whole result is spread into each row.
 */
type DriveRowProps = ReturnType<typeof useDriveManagerModalHelper> & {
  drive: DriveSource;
  /** Of a connected drive. */
  app?: ConnectedApp;
};

/**
 * Whether there is an app decides what the row offers: with one, a radio, the account's email if
 * known, and disconnecting; without one, just the name and connecting.
 */
function DriveRow({ drive, app, onSelectPress, onDisconnectPress, onConnectPress }: DriveRowProps) {
  const { themeColors } = useAppThemeDesign();
  const name = T('network-drive-name', { id: drive });
  // Serves as the button's key too, so that a change between connecting and disconnecting mounts a
  // new button.
  const action = app
    ? T('left-channel-drive-manager-modal-item-disconnect')
    : T('left-channel-drive-manager-modal-item-connect');
  // The radio fills the row as a sibling beneath the content, so that the button isn't nested in
  // another pressable. The content lets presses through with pointerEvents none, and they reach
  // the radio; the button lies outside the content and takes its own.
  return (
    <View style={styles.row}>
      {app && (
        <Touchable
          role="radio"
          aria-label={name}
          aria-checked={app.isDefault}
          feedback="tint"
          onPress={() => onSelectPress(drive)}
          style={StyleSheet.absoluteFill}
        />
      )}
      <View style={styles.content}>
        {app &&
          (app.isDefault ? (
            <RadioOnSvg fill={themeColors.plim_blue} />
          ) : (
            <RadioSvg fill={themeColors.fill_4} />
          ))}
        <SourceLogo source={drive} width={48} />
        <View style={styles.texts}>
          <ThemedText value={name} numberOfLines={1} style={textStyles.label} />
          {app?.email && (
            <ThemedText
              value={app.email}
              numberOfLines={1}
              style={[textStyles.note, { color: themeColors.fill_2 }]}
            />
          )}
        </View>
      </View>
      <Button
        key={action}
        kind="quiet"
        text={action}
        aria-label={`${action} ${name}`}
        onPress={() => (app ? onDisconnectPress(drive) : onConnectPress(drive))}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: 540 },
  list: { paddingBottom: space.l },
  row: { height: 84, paddingHorizontal: space.l, flexDirection: 'row', alignItems: 'center' },
  content: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    pointerEvents: 'none',
  },
  texts: { flexShrink: 1, gap: space.hair },
  button: { width: 112, paddingHorizontal: space.xs },
});
