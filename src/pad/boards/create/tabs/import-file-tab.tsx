/*
 * Shows a card for each place from which a file can be imported. Pressing one only passes its
 * source to `showCreateCanvasFinder`; no option is built and no canvas is made here.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Sources } from '#core';
import { SourceLogo } from '../../../account/drives/source-logo';
import { T } from '../../../i18n';
import { radius, space, ThemedText, Touchable, textStyles, useAppThemeDesign } from '../../../kit';
import { showCreateCanvasFinder } from '../create-canvas-finder';
import { useIsCompact } from '../option-list';

/**
 * The cards appear in this order. Each source also serves as React key and picks both logo and
 * label, so it must occur only once.
 */
const sources = [
  Sources.LOCAL,
  Sources.GOOGLE,
  Sources.DROPBOX,
  Sources.BOX,
  Sources.ONEDRIVE,
] as const;

/** Where files come from with which a canvas can begin. */
export function ImportFileTab() {
  const { themeColors } = useAppThemeDesign();
  const isCompact = useIsCompact();
  return (
    <ScrollView contentContainerStyle={styles.content}>
      {sources.map((source) => (
        <Touchable
          key={source}
          feedback="shade"
          onPress={() => showCreateCanvasFinder(source)}
          style={[
            styles.card,
            isCompact && styles.wide,
            { borderColor: themeColors.border_1, backgroundColor: themeColors.background_8 },
          ]}
        >
          <View style={styles.picture}>
            <SourceLogo source={source} width={48} />
          </View>
          <View style={[styles.bar, { backgroundColor: themeColors.background_1 }]}>
            <ThemedText
              value={T('create-canvas-finder-import-source', { source })}
              numberOfLines={1}
              style={styles.name}
            />
          </View>
        </Touchable>
      ))}
    </ScrollView>
  );
}

/**
 * The card measures 190 by 140, like the normal card in `option-list`, but the numbers are written
 * out in both places. Of the 140, the borders take 2 and the bar 52, which leaves 86 for the logo.
 * `overflow` clips the bar to the rounded corners.
 */
const styles = StyleSheet.create({
  content: { flexDirection: 'row', flexWrap: 'wrap', gap: space.s, paddingBottom: space.l },
  card: {
    width: 190,
    height: 140,
    borderWidth: 1,
    borderRadius: radius.s,
    overflow: 'hidden',
  },
  wide: { width: '100%' },
  picture: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  bar: { height: 52, paddingHorizontal: space.s, justifyContent: 'center' },
  name: { ...textStyles.note, fontWeight: '500' },
});
