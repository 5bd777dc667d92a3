/*
 * Draws one entry of a drive as a grid cell or a list row and hands presses on to the finder. A
 * hook waits for the file's thumbnail address and the access token and makes an image source of
 * both; without one, the icon of the file's type is there to fall back on. A file over its size
 * limit answers a press with a toast and goes no further. The component is memoised, so it draws
 * again only when a prop, its own state or the theme changes.
 */
import { memo, useEffect, useState } from 'react';
import { type ImageURISource, StyleSheet, View } from 'react-native';
import { Log, NetDrive } from '#core';
import { T } from '../../i18n';
import {
  radius,
  showToast,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  whileWanted,
} from '../../kit';
import { CheckMarkDynamicSvg, CheckMarkOnDynamicSvg } from '../../kit/icons';
import { FileTypeIcon, isFolderType, isShownAsImage } from './file-type-icon';
import { ImageWithFallback } from './image-with-fallback';
import { exceededLimit } from './size-limits';
import { isAmong } from './use-picks';

export type Entry = NetDrive.Dir | NetDrive.RFile;
export type ListMode = 'Grid' | 'List';

export interface FileItemProps {
  netFile: Entry;
  token: Promise<string>;
  /** In the whole list. */
  index: number;
  onItemPress: (netFile: Entry) => void;
  listMode: ListMode;
  /**
   * Counts only while multiMode is off; selectedImages counts only while it is on.
   */
  selectedFile: Entry | undefined;
  multiMode: boolean;
  selectedImages: readonly Entry[];
}

/** The picture that the drive has of a file, once it gives one. */
function useThumbnail(netFile: Entry, token: Promise<string>): ImageURISource | undefined {
  const [thumbnail, setThumbnail] = useState<ImageURISource>();
  useEffect(() => {
    // Clears the picture of the file or token before, which would otherwise stand beside the new
    // name until the next one arrives.
    setThumbnail(undefined);
    // Both checks are needed: a Dir is no RFile, and an RFile can still carry a folder type.
    if (!(netFile instanceof NetDrive.RFile) || isFolderType(netFile.contentType)) return;
    // The result goes back to React as the effect's cleanup. isWanted is asked after the wait, so
    // a late answer for an earlier file is not set.
    return whileWanted((isWanted) => {
      // The picture is fetched with the token in a header, so neither is of use alone. If one of
      // them fails, that is logged and the entry keeps its icon.
      Promise.all([netFile.thumbnail_url, token]).then(
        ([uri, value]) => {
          if (uri && isWanted())
            setThumbnail({ uri, headers: { Authorization: `Bearer ${value}` } });
        },
        (error) => Log.debug('A thumbnail cannot be had: ', error),
      );
    });
  }, [netFile, token]);
  return thumbnail;
}

/** An entry of a drive, as a cell of the grid or a row of the list. */
export const FileItem = memo(function FileItem(props: FileItemProps) {
  const { netFile, token, index, onItemPress, listMode } = props;
  const { selectedFile, multiMode, selectedImages } = props;
  const { themeColors, isDark } = useAppThemeDesign();
  const thumbnail = useThumbnail(netFile, token);
  const { name, contentType } = netFile;
  // Decides in multiMode whether an entry has a check mark and whether it can be pressed. Folders
  // are not images, so they cannot be opened from the list until multiMode is off.
  const isImage = isShownAsImage(contentType);
  // Compared by id, because a folder that is read again gives new objects for the same files. With
  // nothing selected, undefined equals no id.
  const isSelected = multiMode ? isAmong(selectedImages, netFile) : selectedFile?.id === netFile.id;
  // Undefined while the size is allowed. Otherwise it blocks the press, dims the entry and is
  // named in the toast.
  const limit = exceededLimit(netFile);
  const isGrid = listMode === 'Grid';

  // A file that is too large stays pressable, since a disabled entry could not tell the user why
  // it is refused.
  const press = () => {
    if (limit) showToast(T('file-finder-size-excess', { limit }));
    else onItemPress(netFile);
  };
  const CheckMark = isSelected ? CheckMarkOnDynamicSvg : CheckMarkDynamicSvg;
  const checkMark = (
    <CheckMark
      fill={isSelected ? themeColors.plim_blue : themeColors.fill_4}
      width={isGrid ? 20 : 32}
    />
  );
  // Box, thumbnail and icon share this size, so the name does not move when the thumbnail takes
  // the icon's place.
  const picture = isGrid ? GRID_PICTURE : LIST_PICTURE;
  return (
    <Touchable
      testID={`file_finder_item_${index}`}
      feedback={isSelected ? 'shade' : 'tint'}
      aria-label={name}
      {...(!isFolderType(contentType) && {
        role: multiMode ? 'checkbox' : 'radio',
        'aria-checked': isSelected,
      })}
      disabled={multiMode && !isImage}
      onPress={press}
      style={[
        isGrid ? styles.cell : [styles.row, { borderBottomColor: themeColors.background_9 }],
        isSelected && (isDark ? styles.selectedDark : styles.selected),
        limit !== undefined && styles.tooLarge,
      ]}
    >
      {multiMode && !isGrid && (isImage ? checkMark : <View style={styles.noCheckMark} />)}
      <View style={[styles.picture, { width: picture, height: picture }]}>
        <ImageWithFallback
          src={thumbnail}
          srcFailed={<FileTypeIcon type={contentType} width={picture} />}
          resizeMode="contain"
          style={{ width: picture, height: picture }}
        />
      </View>
      <ThemedText
        value={name}
        numberOfLines={isGrid ? 2 : 1}
        style={isGrid ? styles.cellName : styles.rowName}
      />
      {!isGrid && (
        <ThemedText
          value={netFile instanceof NetDrive.RFile ? netFile.getHumanFileSize() : '-'}
          style={[styles.size, { color: themeColors.fill_2 }]}
        />
      )}
      {multiMode && isGrid && isImage && (
        <View style={[styles.cornerMark, { backgroundColor: themeColors.background_1 }]}>
          {checkMark}
        </View>
      )}
    </Touchable>
  );
});

/**
 * Leaves (88 − 56) / 2 = 16 on either side within a cell.
 */
const GRID_PICTURE = 56;
const LIST_PICTURE = 48;

/**
 * The cell's width of 88 has to equal CELL in the list, which works out columns and gaps from it.
 * noCheckMark is as wide as the check mark of a row, 32, so pictures and names line up whether or
 * not a row has one.
 */
const styles = StyleSheet.create({
  cell: {
    width: 88,
    height: 115,
    paddingTop: space.xs,
    alignItems: 'center',
    gap: space.xs,
    borderRadius: radius.s,
  },
  cellName: {
    maxWidth: '100%',
    paddingHorizontal: space.hair,
    textAlign: 'center',
    ...textStyles.small,
    lineHeight: 16,
  },
  row: {
    height: 64,
    paddingHorizontal: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    borderBottomWidth: 1,
  },
  rowName: { flexShrink: 1, maxWidth: 300, ...textStyles.label },
  size: { marginLeft: 'auto', ...textStyles.note },
  picture: { alignItems: 'center', justifyContent: 'center' },
  noCheckMark: { width: 32 },
  cornerMark: { position: 'absolute', top: space.xxs, right: space.xxs, borderRadius: radius.s },
  selected: { backgroundColor: 'rgba(51, 51, 204, 0.1)' },
  selectedDark: { backgroundColor: 'rgb(29, 35, 51)' },
  tooLarge: { opacity: 0.3 },
});
