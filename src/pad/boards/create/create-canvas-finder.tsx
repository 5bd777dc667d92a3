/*
 * Lets people pick files on the device or in a connected drive and begins a canvas with them.
 * showCreateCanvasFinder opens the dialog, and CreateCanvasFinder chooses between the local panel
 * and DriveFinder by the provider. Both hand the picked files to the function from
 * useCreateFromFiles, which turns them into an import option and passes it to
 * useCreateCanvasWithOption. DriveFinder holds the search text and drive mode, since they steer
 * both the query and what FileFinder shows.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  type CreateCanvas,
  createCanvasUtils,
  EventNames,
  type LFile,
  NetDrive,
  useNetDriveSetup,
} from '#core';
import { T } from '../../i18n';
import { Container, EmptyNote, Header, LoadingSpinner, showDialog, useBusEvent } from '../../kit';
import { collectionsOf } from '../finder/collections';
import { FileFinder } from '../finder/file-finder';
import { useFinderBox } from '../finder/finder-box';
import { FinderModes } from '../finder/finder-modes';
import { LocalSourcePanel } from '../finder/local-source-panel';
import { useCreateCanvasWithOption } from './create-canvas';

interface CreateCanvasFinderProps {
  provider: CreateCanvas.ImportSource;
  /** For presentations: only what becomes a PDF. */
  onlyPDF?: boolean;
  onRequestClose: () => void;
}

export const showCreateCanvasFinder = (provider: CreateCanvas.ImportSource, onlyPDF = false) =>
  showDialog(({ hide }) => (
    <CreateCanvasFinder provider={provider} onlyPDF={onlyPDF} onRequestClose={hide} />
  ));

/** Makes a canvas of files from that source. */
export function useCreateFromFiles(source: CreateCanvas.ImportSource): (files: LFile[]) => void {
  const create = useCreateCanvasWithOption();
  return (files) => {
    // The option is looked up by its source when files arrive. A source that has no import option
    // makes no canvas.
    const option = createCanvasUtils.staticOptions.importFile.find((it) => it.source === source);
    if (option) create(option.makeImported(files));
  };
}

/** Picks the files with which a canvas is to begin. */
export function CreateCanvasFinder(props: CreateCanvasFinderProps) {
  // onlyPDF reaches only the drives; the local panel is not told of it.
  const { provider, onlyPDF = false, onRequestClose } = props;
  const handleFiles = useCreateFromFiles(provider);
  return (
    <Container
      label={T('create-canvas-finder-import-source', { source: provider })}
      contentContainerStyle={useFinderBox()}
    >
      {provider === 'local' ? (
        <LocalSourcePanel
          mode={FinderModes.Create}
          setShowLocal={(isShown) => {
            // There is no other source to go back to in this dialog, so leaving the local panel
            // closes it.
            if (!isShown) onRequestClose();
          }}
          handleFileFromLocal={handleFiles}
        />
      ) : (
        <DriveFinder
          provider={provider}
          onlyPDF={onlyPDF}
          handleFiles={handleFiles}
          onRequestClose={onRequestClose}
        />
      )}
    </Container>
  );
}

const canvasTypes = ['application/pdf', 'image/png', 'image/jpeg'];
/** A drive that hands presentations over as PDF. */
const powerPointTypes = [
  'application/vnd.ms-powerpoint',
  'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  'application/vnd.ms-powerpoint.presentation.macroenabled.12',
];
const pdfTypes = ['application/pdf'];

/**
 * Which files a drive is asked for. With onlyPDF, onedrive is asked for PowerPoint files and not
 * for PDFs, while another drive is asked for PDFs. Without it, each drive offers PDFs and PNG or
 * JPEG pictures.
 */
function typesFor(provider: CreateCanvas.ImportRemote, onlyPDF: boolean): readonly string[] {
  if (!onlyPDF) return canvasTypes;
  return provider === 'onedrive' ? powerPointTypes : pdfTypes;
}

interface DriveFinderProps {
  provider: CreateCanvas.ImportRemote;
  onlyPDF: boolean;
  handleFiles: (files: LFile[]) => void;
  onRequestClose: () => void;
}

function DriveFinder({ provider, onlyPDF, handleFiles, onRequestClose }: DriveFinderProps) {
  const [searchText, setSearchText] = useState('');
  const [driveMode, setDriveMode] = useState<NetDrive.DriveModes>(NetDrive.DriveModes.MY_DRIVE);
  const [loading, setLoading] = useState(false);
  const [showAnimated, setShowAnimated] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  // Search text and drive mode are state of this component, so a change in FileFinder renders it
  // again and hands the setup the new query.
  const netDrive = useNetDriveSetup({
    provider,
    mimeTypeFilter: typesFor(provider, onlyPDF),
    driveMode,
    platform: NetDrive.oauthPlatforms.IPAD,
    keyword: searchText,
    onError: () => setHasFailed(true),
  });
  // The event names the source that was disconnected; one that concerns another drive leaves this
  // dialog open.
  useBusEvent(EventNames.DISCONNECT_SOURCE, (source) => {
    if (source === provider) onRequestClose();
  });
  // Until the setup reports the drive that was asked for, there is nothing FileFinder could list.
  // A spinner stands in its place, or a note once an error has come. The header is drawn here too,
  // so that the dialog can be closed while waiting.
  if (netDrive.provider !== provider) {
    return (
      <>
        <Header
          title={T('create-canvas-finder-import-source', { source: provider })}
          onRequestClose={onRequestClose}
        />
        <View style={styles.middle}>
          {hasFailed ? (
            <EmptyNote title={T('file-finder', { id: 'drive-unavailable' })} />
          ) : (
            <LoadingSpinner width={38} />
          )}
        </View>
      </>
    );
  }
  // The source is fixed for this dialog, so a wish to change it, which arrives through
  // setProvider, closes the dialog instead.
  return (
    <FileFinder
      mode={FinderModes.Create}
      provider={provider}
      searchText={searchText}
      setSearchText={setSearchText}
      netDrive={netDrive}
      activeDriveMode={driveMode}
      setActiveDriveMode={setDriveMode}
      collections={collectionsOf(netDrive)}
      showAnimated={showAnimated}
      setShowAnimated={setShowAnimated}
      loading={loading}
      setLoading={setLoading}
      setProvider={onRequestClose}
      handleFileFromDrive={handleFiles}
    />
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
