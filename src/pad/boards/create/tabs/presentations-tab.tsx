/*
 * Draws the create dialog's tab for slide decks: two rows that start an import, and beneath them a
 * dimmed preview of template sections. A press on the first row opens the OneDrive finder; the
 * second picks a file on the device and passes it to createFrom. The options only pass through
 * PresentationsTab to ComingSections, which groups them by tag and shows a few cards of each
 * group. PdfHelp floats over the second row and explains the way for slides made elsewhere.
 */
import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CreateCanvas, Log } from '#core';
import { openSitePage, useEffectFlag } from '../../../accessors';
import {
  Dropdown,
  DropdownArrow,
  fixedColors,
  IconButton,
  radius,
  space,
  TextLink,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { InfoDynamicSvg } from '../../../kit/icons';
import { FileTypeIcon } from '../../finder/file-type-icon';
import { pickLocalFile } from '../../finder/local-picks';
import { CreateOptionCard } from '../cards/create-option-card';
import { SectionHeader } from '../cards/section-header';
import { showCreateCanvasFinder, useCreateFromFiles } from '../create-canvas-finder';
import { useIsCompact } from '../option-list';
import { dummyPresentationTags } from '../placeholder-presentations';
import { usePublicTemplateTags } from '../public-template-tags';

interface PresentationsTabProps {
  options: readonly CreateCanvas.TemplateOption[];
}

/** Begins a canvas with somebody's slides. */
export function PresentationsTab({ options }: PresentationsTabProps) {
  const createFrom = useCreateFromFiles('local');
  const isCompact = useIsCompact();
  // Three type identifiers are let through, so a JPEG or PNG can be picked as well as a PDF. When
  // the picking rejects, createFrom isn't reached and the failure goes to the log.
  const pickPdf = async () => {
    try {
      createFrom([await pickLocalFile(['com.adobe.pdf', 'public.jpeg', 'public.png'])]);
    } catch (error) {
      Log.errorNR('Select file from native failed: ', error);
    }
  };
  return (
    <ScrollView contentContainerStyle={[styles.content, !isCompact && styles.twoCards]}>
      <SectionHeader title="Import presentation" />
      <Row
        type="application/vnd.ms-powerpoint"
        text="Import PowerPoint from OneDrive"
        onPress={() => showCreateCanvasFinder('onedrive', true)}
      />
      <View>
        <Row type="application/pdf" text="Import PDF" onPress={pickPdf} />
        <View style={styles.help}>
          <PdfHelp />
        </View>
      </View>
      <ComingSections options={options} />
    </ScrollView>
  );
}

interface RowProps {
  /**
   * A MIME type that only chooses the icon; what a press does depends on onPress alone.
   */
  type: string;
  text: string;
  onPress: () => void;
}

function Row({ type, text, onPress }: RowProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <Touchable
      feedback="shade"
      onPress={onPress}
      style={[
        styles.row,
        { borderColor: themeColors.border_1, backgroundColor: themeColors.background_1 },
      ]}
    >
      <FileTypeIcon type={type} width={40} />
      <ThemedText value={text} numberOfLines={2} style={styles.rowText} />
    </Touchable>
  );
}

/** For slides of other applications. */
const PdfHelp = () => (
  <Dropdown
    position="bottom"
    effectFlag={useEffectFlag()}
    additionView={<DropdownArrow />}
    trigger={<IconButton Icon={InfoDynamicSvg} label="Learn more" width={20} />}
  >
    <HelpText />
  </Dropdown>
);

/** The menu around it gives what closes it. */
const HelpText = ({ onRequestClose }: { onRequestClose?: () => void }) => (
  <View style={styles.helpText}>
    <ThemedText
      value="Using other softwares? Convert your presentation into PDF and import here."
      style={styles.helpLine}
    />
    <TextLink
      value="Learn more"
      onPress={() => {
        // Closes the menu before the page opens, so that it isn't still there on return. The call
        // is optional because PdfHelp writes the element without this prop.
        onRequestClose?.();
        openSitePage('how-to-import-pdf');
      }}
      style={styles.helpLink}
    />
  </View>
);

/** How many cards of each section are shown. */
const shown = [3, 2];

function ComingSections({ options }: PresentationsTabProps) {
  const known = usePublicTemplateTags();
  const isCompact = useIsCompact();
  const sections = useMemo(() => {
    // Groups the same options by whichever tags it is given, so the known tags and the fallback go
    // through one path.
    const inOrderOf = (tags: readonly CreateCanvas.TemplateTag[]) =>
      new CreateCanvas.TemplateSections(tags, options).taggedOptions;
    // Fewer than two groups count as not enough: with one group found, the fallback tags replace
    // the known ones altogether rather than fill up the second place.
    const found = inOrderOf(known);
    // The tags may not have arrived yet; those of presentations are known without them.
    return found.length < shown.length ? inOrderOf(dummyPresentationTags) : found;
  }, [known, options]);
  // Goes by position: the first section gets at most 3 cards, the second at most 2, and later
  // sections are left out. If there is only one section, sections[1] is undefined, the empty array
  // leaves tag undefined, and React draws nothing in that place.
  return shown.map((count, at) => {
    const [tag, tagged = []] = sections[at] ?? [];
    return (
      tag && (
        <View key={tag.tag}>
          <SectionHeader title={tag.section_name ?? tag.tag} showComingSoon />
          <View style={styles.coming}>
            {tagged.slice(0, count).map((option) => (
              <CreateOptionCard key={option.id} option={option} style={isCompact && styles.wide} />
            ))}
          </View>
        </View>
      )
    );
  });
}

/**
 * The help style covers the whole PDF row, with box-none so that presses beside the icon fall
 * through to the row. Without it the overlay would swallow the presses meant for the import.
 */
const styles = StyleSheet.create({
  content: { gap: space.s, paddingBottom: space.l },
  twoCards: { maxWidth: 392 },
  row: {
    height: 72,
    paddingHorizontal: space.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    borderWidth: 1,
    borderRadius: radius.s,
  },
  rowText: { flex: 1, ...textStyles.label },
  help: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    width: '100%',
    paddingRight: space.s,
    alignItems: 'flex-end',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  helpText: { width: 260, paddingHorizontal: space.m, paddingVertical: space.xs, gap: space.xs },
  helpLine: { ...textStyles.note, lineHeight: 20, color: fixedColors.onDark },
  helpLink: { ...textStyles.note, color: fixedColors.focusOnDark },
  coming: { flexDirection: 'row', flexWrap: 'wrap', gap: space.s, opacity: 0.4 },
  wide: { width: '100%' },
});
