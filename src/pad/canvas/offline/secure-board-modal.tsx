/*
 * Shows a dialog that moves the open board off the service, to the device or to a connected drive.
 * The destination is kept in the dialog's state: it starts as the device, and a chosen drive
 * replaces it only once it has been set up. The main button merely opens a second dialog, and the
 * confirmation there closes everything and hands the store and the destination to `takeOffline`.
 * From then on the move reports its own outcome.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'react-redux';
import {
  type AppAction,
  type AppState,
  type BoardSource,
  isDriveSource,
  Log,
  Sources,
  topbarTestIds,
} from '#core';
import { useEffectFlag } from '../../accessors';
import { SourceLogo } from '../../account/drives/source-logo';
import { setUpDrive } from '../../boards/sources/set-up-drive';
import { type SourceEntry, useSources } from '../../boards/sources/use-sources';
import { T } from '../../i18n';
import {
  Body,
  Button,
  Container,
  DoubleConfirm,
  Dropdown,
  DropdownItem,
  FastModal,
  fixedColors,
  Header,
  radius,
  showDialog,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  useOnChange,
  useOnlyNewest,
} from '../../kit';
import { ArrowDownDynamicSvg } from '../../kit/icons';
import { JourneyPicture } from './journey-picture';
import { takeOffline } from './take-offline';

/**
 * Taken from what `T` accepts for this group, so an id outside the group does not compile.
 */
type Text = Parameters<typeof T<'canvas-menu'>>[1]['id'];
const text = (id: Text) => T('canvas-menu', { id });

/**
 * `as const` keeps the literal ids while `satisfies` checks them against `Text`. They also serve
 * as React keys in the dialog, so no id may stand here twice.
 */
const notices = [
  'secure-board-modal-notice1',
  'secure-board-modal-notice2',
  'secure-board-modal-notice3',
] as const satisfies Text[];

interface SecureBoardModalProps {
  onRequestClose: () => void;
}

/** Takes the open board off the service, to where the user chooses. */
export function SecureBoardModal({ onRequestClose }: SecureBoardModalProps) {
  const { themeColors } = useAppThemeDesign();
  const [destination, setDestination] = useState<BoardSource>(Sources.LOCAL);
  const [isConfirming, setConfirming] = useState(false);
  const store = useStore<AppState, AppAction>();
  const effectFlag = useEffectFlag();
  useOnChange(effectFlag, onRequestClose);
  // The move outlives the dialog, which is why it gets the store itself and nobody waits for its
  // promise here. `takeOffline` reads the id of the active board as it is called, so the board
  // that is open at the confirmation is the one that moves.
  const move = () => {
    onRequestClose();
    takeOffline(store, destination);
  };
  return (
    <Container contentContainerStyle={styles.box}>
      <Header title={text('secure-board-modal-title')} onRequestClose={onRequestClose} />
      <Body>
        <JourneyPicture to="device" style={styles.picture} />
        {notices.map((id) => (
          <ThemedText key={id} value={text(id)} style={textStyles.body} />
        ))}
      </Body>
      <View style={[styles.footer, { borderTopColor: themeColors.border_3 }]}>
        <DestinationSelector destination={destination} onSelect={setDestination} />
        <Button
          testID={topbarTestIds.canvasLocaSecure}
          text={text('secure-board-modal-footer-action')}
          onPress={() => setConfirming(true)}
          style={styles.action}
        />
      </View>
      <FastModal
        visible={isConfirming}
        animationType="slide"
        effectFlag={effectFlag}
        onRequestClose={() => setConfirming(false)}
      >
        <DoubleConfirm
          title={text('secure-confirm-modal-title')}
          info={text('secure-confirm-modal-label')}
          isDestructive
          positiveText={text('secure-confirm-modal-confirm')}
          positiveCallback={move}
          negativeText={T('default-cancel')}
          onRequestClose={() => setConfirming(false)}
        />
      </FastModal>
    </Container>
  );
}

export const offerToTakeOffline = () =>
  showDialog(({ hide }) => <SecureBoardModal onRequestClose={hide} />);

interface DestinationSelectorProps {
  destination: BoardSource;
  /**
   * Not called for a drive whose setup failed, nor for a choice that a later one has replaced.
   */
  onSelect: (destination: BoardSource) => void;
}

/** There is a choice once a cloud drive is connected. */
function DestinationSelector({ destination, onSelect }: DestinationSelectorProps) {
  // The service is where the board comes from, so it is no destination. If the sources are the
  // service, the device and one drive, two remain and there is a choice; with the device alone the
  // menu is disabled and has no arrow.
  const offered = useSources().filter(({ id }) => id !== Sources.PLIM);
  const hasChoice = offered.length > 1;
  const current = offered.find(({ id }) => id === destination);
  const noteChoice = useOnlyNewest();
  const select = async (id: BoardSource) => {
    // Must come before the wait, and for the device too, so that each choice outdates the ones
    // before it. Say a drive is chosen and its setup is pending, then the device: when the setup
    // ends, `counts()` is false for the drive, and the device stays.
    const counts = noteChoice();
    try {
      if (isDriveSource(id)) await setUpDrive(id);
      if (counts()) onSelect(id);
    } catch (error) {
      // The destination stays as it was, so a confirmation still moves the board to the place that
      // the selector shows.
      Log.info(`The drive ${id} cannot be set up: `, error);
    }
  };
  return (
    <Dropdown
      position="bottom-right"
      disabled={!hasChoice}
      effectFlag={useEffectFlag()}
      trigger={
        <Touchable
          testID={topbarTestIds.canvasLocaMenu}
          aria-label={`${text('secure-board-modal-destination')}: ${current?.name}`}
          style={styles.selector}
        >
          {current && <Destination {...current} />}
          {hasChoice && <ArrowDownDynamicSvg />}
        </Touchable>
      }
    >
      {offered.map(({ id, name }) => (
        <DropdownItem
          key={id}
          textLabel={name}
          icon={<SourceLogo source={id} width={32} />}
          isActive={id === destination}
          onChoose={() => select(id)}
        />
      ))}
    </Dropdown>
  );
}

/**
 * A fragment, so that logo and name become direct children of the selector's row and get the same
 * gap as the arrow.
 */
const Destination = ({ id, name }: SourceEntry) => (
  <>
    <View testID={topbarTestIds.canvasLocaIcon}>
      <SourceLogo source={id} width={32} />
    </View>
    <ThemedText
      testID={topbarTestIds.canvasLocaName}
      value={name}
      numberOfLines={1}
      style={textStyles.label}
    />
  </>
);

const styles = StyleSheet.create({
  box: { width: 540 },
  picture: { height: 180 },
  footer: {
    height: 64,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: space.l,
    paddingHorizontal: space.l,
    borderTopWidth: 1,
  },
  selector: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    borderRadius: radius.s,
  },
  action: { width: 123, paddingHorizontal: 0, backgroundColor: fixedColors.application },
});
