/*
 * Shows one place for an attachment, either filled or waiting to be filled. The same frame and
 * texts serve both states, and an empty `imagePath` decides which controls go around them. A
 * filled row offers a link that removes its content, while an empty one can be pressed as a whole
 * to choose a file. The row keeps no state: what it shows comes from `upload`, and presses go back
 * through the two callbacks.
 */
import { Image, StyleSheet, View } from 'react-native';
import { T } from '../../i18n';
import {
  fixedColors,
  LoadingSpinner,
  radius,
  showToast,
  space,
  TextLink,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { AddDynamicSvg, VideoSvg } from '../../kit/icons';
import type { FeedbackUpload } from './attachments';

interface AttachmentRowProps {
  upload: FeedbackUpload;
  /** An attachment is being prepared, this one or the other. */
  disable: boolean;
  onClickUpload: () => void;
  onClickRemove: () => void;
}

export function AttachmentRow({
  upload,
  disable,
  onClickUpload,
  onClickRemove,
}: AttachmentRowProps) {
  const { themeColors } = useAppThemeDesign();
  // The picture decides this for videos too, since a video comes with a picture of its own.
  const isEmpty = upload.imagePath === '';
  const content = (
    <>
      <View style={[styles.frame, { borderColor: themeColors.border_2 }]}>
        <Preview upload={upload} />
      </View>
      <View style={styles.texts}>
        <ThemedText value={titleOf(upload)} numberOfLines={2} style={textStyles.label} />
        {!upload.isScreenshot && (
          <ThemedText
            value={T('feedback-upload-notice')}
            style={[textStyles.note, { color: themeColors.fill_2 }]}
          />
        )}
      </View>
    </>
  );
  // A filled row does not react as a whole, so its content has to be removed before another file
  // can be chosen.
  if (!isEmpty) {
    return (
      <View style={styles.row}>
        {content}
        <TextLink value={T('feedback-remove')} onPress={onClickRemove} style={styles.remove} />
      </View>
    );
  }
  // While something is being prepared the row still takes presses, but answers with a toast
  // instead of starting a second choice.
  return (
    <Touchable
      onPress={disable ? () => showToast(T('feedback-wait-compress')) : onClickUpload}
      style={styles.row}
    >
      {content}
    </Touchable>
  );
}

/**
 * The spinner and the plus share the place of the picture, so neither shows once there is a path.
 */
function Preview({ upload }: { upload: FeedbackUpload }) {
  const { imagePath, isVideo, isCompressing } = upload;
  return (
    <>
      {imagePath !== '' && (
        <Image source={{ uri: imagePath }} resizeMode="cover" style={styles.picture} />
      )}
      {imagePath === '' && (isCompressing ? <LoadingSpinner width={24} /> : <AddDynamicSvg />)}
      {isVideo && (
        <View style={styles.badge}>
          <VideoSvg width={14} />
        </View>
      )}
    </>
  );
}

const MEGABYTE = 1024 * 1024;

/**
 * Adds the size where one is known. The text '1572864' becomes a number, and divided by 1048576 it
 * reads "(1.50 MB)". Zero, and text that is no number, fail the comparison and leave the title
 * alone.
 */
function titleOf({ isScreenshot, size }: FeedbackUpload): string {
  const title = isScreenshot ? T('feedback-screenshot') : T('feedback-user-upload');
  const bytes = Number(size);
  return bytes > 0 ? `${title} (${(bytes / MEGABYTE).toFixed(2)} MB)` : title;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.m, borderRadius: radius.s },
  frame: {
    width: 120,
    height: 80,
    borderWidth: 1,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  picture: { width: 118, height: 78 },
  badge: {
    position: 'absolute',
    right: space.xxs,
    bottom: space.xxs,
    padding: space.xxs,
    borderRadius: radius.round,
    backgroundColor: fixedColors.backdrop,
  },
  texts: { flex: 1, gap: space.xxs },
  remove: { ...textStyles.note, paddingVertical: space.s },
});
