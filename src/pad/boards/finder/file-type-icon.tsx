/*
 * Draws an icon from an entry's content type: folder types get folder icons, types in the table a
 * sheet with a coloured band, and the rest the image icon. The same table decides what counts as
 * an image, so a type added to it changes its icon and also takes it out of the choice of several
 * pictures. Types are compared as exact strings, so another case or an added parameter does not
 * match.
 */
import { StyleSheet, View } from 'react-native';
import { radius, ThemedText, useAppThemeDesign, WHITE } from '../../kit';
import { DriveFolderSvg, FolderDynamicSvg, ImageFileSvg } from '../../kit/icons';

interface Sheet {
  label: string;
  /**
   * The colour behind the white label, so it has to be dark enough for the label to be read.
   */
  ground: string;
}

const text = '#2B6CB0';
const table = '#1E7B4F';
/**
 * For PPT, ODP and PPTX; Google's Slides has a colour of its own.
 */
const slides = '#B7471E';

/**
 * A type that is missing here passes for an image: 'text/plain', for instance, would get the image
 * icon and a check mark.
 */
const sheets: Readonly<Record<string, Sheet>> = {
  'application/pdf': { label: 'PDF', ground: '#C53030' },
  'application/vnd.google-apps.document': { label: 'Doc', ground: text },
  'application/vnd.google-apps.drawing': { label: 'Draw', ground: '#A33A1B' },
  'application/vnd.google-apps.jam': { label: 'Jam', ground: '#8A5A00' },
  'application/vnd.google-apps.presentation': { label: 'Slides', ground: '#8A6100' },
  'application/vnd.google-apps.spreadsheet': { label: 'Sheet', ground: table },
  'application/epub+zip': { label: 'EPUB', ground: '#6B46C1' },
  'application/msword': { label: 'DOC', ground: text },
  'application/vnd.ms-excel': { label: 'XLS', ground: table },
  'application/vnd.ms-powerpoint': { label: 'PPT', ground: slides },
  'application/vnd.oasis.opendocument.presentation': { label: 'ODP', ground: slides },
  'application/vnd.oasis.opendocument.spreadsheet': { label: 'ODS', ground: table },
  'application/vnd.oasis.opendocument.text': { label: 'ODT', ground: text },
  'application/vnd.openxmlformats-officedocument.presentationml.presentation': {
    label: 'PPTX',
    ground: slides,
  },
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet': {
    label: 'XLSX',
    ground: table,
  },
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document': {
    label: 'DOCX',
    ground: text,
  },
};

/**
 * Asked of files as well as folders: an entry with one of these types gets no thumbnail and no
 * role of radio or checkbox.
 */
export const isFolderType = (type: string): boolean =>
  type === 'application/dir' || type === 'application/drive';

/** Whether an entry stands there as an image; whatever has no icon of its own does. */
export const isShownAsImage = (type: string): boolean =>
  !isFolderType(type) && !Object.hasOwn(sheets, type);

/** What kind of entry it is, at a glance. */
export function FileTypeIcon({ type, width }: { type: string; width: number }) {
  const { themeColors } = useAppThemeDesign();
  if (type === 'application/dir') {
    return <FolderDynamicSvg isSolid fill={themeColors.plim_blue} width={width} />;
  }
  if (type === 'application/drive') {
    return <DriveFolderSvg fill={themeColors.plim_blue} width={width} />;
  }
  const sheet = sheets[type];
  // Folders have been dealt with above, so what arrives here without a sheet is what
  // isShownAsImage calls an image.
  if (!sheet) return <ImageFileSvg fill={themeColors.fill_4} width={width} />;
  // A sheet is narrower than it is high: for a width of 56 it measures 43.68 by 56. It is hidden
  // from screen readers, as the entry is already labelled with its name.
  return (
    <View
      aria-hidden
      style={[
        styles.sheet,
        {
          width: width * 0.78,
          height: width,
          borderColor: themeColors.fill_3,
          backgroundColor: themeColors.background_1,
        },
      ]}
    >
      <View style={[styles.band, { backgroundColor: sheet.ground }]}>
        <ThemedText value={sheet.label} numberOfLines={1} style={styles.label} />
      </View>
    </View>
  );
}

/**
 * Does not shrink with the icon, so labels have to be short: a list icon of 48 has a sheet only
 * 37.44 wide.
 */
const SMALLEST = 11;

const styles = StyleSheet.create({
  sheet: { borderWidth: 1, borderRadius: radius.s, justifyContent: 'center' },
  band: { alignItems: 'center', borderRadius: radius.xs },
  label: { fontSize: SMALLEST, lineHeight: 18, fontWeight: '500', color: WHITE },
});
