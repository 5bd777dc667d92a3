/*
 * Asks for a file name and then starts the export of the given board to the given drive. The name
 * is held in a ref that begins with the cleaned board name and is updated by the editor through
 * takeName. Saving first has the editor hand over its text, then starts the export and closes the
 * dialog without waiting for the result, which exportToDrive tells by toasts.
 */
import { useEffect, useRef } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { type BoardInfo, type DriveSource, makePerformer, useIsHomeVisible } from '#core';
import { T } from '../../i18n';
import {
  BoardShadow,
  Container,
  radius,
  showToast,
  space,
  ThemedText,
  Touchable,
  textSizes,
  textStyles,
  useAppThemeDesign,
  useOnChange,
} from '../../kit';
import { findUnsupported, removeUnsupported, replaceUnsupported } from './drive-file-name';
import { type ExportFileNameEditing, ExportFileNameEditor } from './export-file-name-editor';
import { exportToDrive } from './export-to-drive';

/**
 * The hook gives a function that takes only the second argument of exportToDrive; the first is
 * filled in.
 */
const useExportToDrive = makePerformer(exportToDrive);

interface ExportToDriveModalProps {
  drive: DriveSource;
  /** The one that was open when the export began, whatever is open later. */
  board: BoardInfo;
  onRequestClose: () => void;
}

/** Asks for the name of the file that a board becomes on a drive. */
export function ExportToDriveModal({ drive, board, onRequestClose }: ExportToDriveModalProps) {
  const { themeColors } = useAppThemeDesign();
  const startExport = useExportToDrive();
  // Only the first render sets it: "Plan 1.2" becomes "Plan 1_2", and a board without a name gets
  // the untitled text. Being a ref, it can be read right after it is written, which submit relies
  // on.
  const fileName = useRef(
    replaceUnsupported(board.boardName || T('network-export-to-app-untitled')),
  );
  const editor = useRef<ExportFileNameEditing>(null);
  const end = useRef<View>(null);
  useOnChange(useIsHomeVisible(), onRequestClose);
  useNoteOnNames(board.boardName);

  // Blanks around the name go, and an empty or blank text keeps the former name. After "Plan",
  // typing " Plan b " gives "Plan b", while "  " leaves "Plan".
  const takeName = (typed: string) => {
    fileName.current = typed.trim() || fileName.current;
    return fileName.current;
  };
  // The order matters: the editor writes fileName through takeName within its submit, so the next
  // line reads what was just typed. Without that call, text in an input that still has the focus
  // would be lost.
  const submit = () => {
    editor.current?.submit();
    startExport({ drive, board, fileName: fileName.current });
    onRequestClose();
  };

  const title = T('network-export-to-app-title', { id: drive });
  return (
    <Container
      label={title}
      keyboardAvoid
      keyboardAvoidRef={end}
      contentContainerStyle={styles.box}
    >
      <View style={styles.header}>
        <ThemedText role="heading" value={title} numberOfLines={1} style={styles.title} />
        <Touchable onPress={submit} style={styles.submit}>
          <ThemedText
            value={T('network-export-button')}
            style={[styles.submitText, { color: themeColors.plim_blue }]}
          />
        </Touchable>
      </View>
      <View
        onTouchStart={() => editor.current?.cancelEditing()}
        style={[styles.body, { backgroundColor: themeColors.background_8 }]}
      >
        <BoardPreview url={board.thumbnailUrlV2} />
        <ExportFileNameEditor
          ref={editor}
          name={fileName.current}
          onNameUpdate={takeName}
          onPreChange={withoutUnsupported}
        />
        <View ref={end} collapsable={false} />
      </View>
      <ThemedText
        value={T('network-export-to-app-notice', { id: drive })}
        style={[styles.notice, { color: themeColors.fill_2 }]}
      />
    </Container>
  );
}

/**
 * Without a thumbnail only the background colour is seen.
 */
function BoardPreview({ url }: { url?: string }) {
  const { themeColors } = useAppThemeDesign();
  return (
    <BoardShadow>
      <Image
        source={{ uri: url }}
        resizeMode="cover"
        style={[styles.preview, { backgroundColor: themeColors.background_1 }]}
      />
    </BoardShadow>
  );
}

/**
 * Tells on opening that the suggested name differs from that of the board. A missing name counts
 * as empty and gives no note.
 */
function useNoteOnNames(boardName = ''): void {
  useEffect(() => {
    if (findUnsupported(boardName)) showToast(T('network-export-to-app-change-file-name'));
  }, [boardName]);
}

/**
 * Takes out every unsupported character but names only the first: "Plan: b?" becomes "Plan b", and
 * the toast tells of the colon. Here they are dropped, whereas the suggested name gets
 * underscores.
 */
function withoutUnsupported(typed: string): string {
  const character = findUnsupported(typed);
  if (!character) return typed;
  showToast(T('network-export-to-app-unsupported-character', { character }));
  return removeUnsupported(typed);
}

const PREVIEW = { width: 300, height: 170 };

const styles = StyleSheet.create({
  box: { width: 380, height: 480 },
  header: {
    height: 96,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: space.l,
    paddingRight: space.m,
  },
  title: textStyles.title,
  submit: { padding: space.xs, borderRadius: radius.s },
  submitText: { fontSize: textSizes.l, fontWeight: '500' },
  body: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.m },
  preview: { ...PREVIEW, borderRadius: radius.s },
  notice: { margin: space.l, textAlign: 'center', ...textStyles.note },
});
