/*
 * Shows the import sources as a wrapping grid of logos and hands the tapped one to the parent,
 * which decides what to do with it. Below the grid, a note links to the user profile, or to a
 * sign-in request when nobody is logged in. Whether that request is open is the only state kept
 * here.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { actions, Sources, useAppDispatch } from '#core';
import { useAuthState } from '../../accessors';
import { SourceLogo } from '../../account/drives/source-logo';
import { T } from '../../i18n';
import {
  fixedColors,
  GRAY_2,
  radius,
  space,
  TextLink,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { RequestLoginModal } from './request-login-modal';

/**
 * The order here is the order on screen. The const assertion keeps the literal values, so
 * ImportSource is the union of exactly these entries and follows any change to the list.
 */
const sources = [
  Sources.LOCAL,
  Sources.GOOGLE,
  Sources.DROPBOX,
  Sources.BOX,
  Sources.ONEDRIVE,
] as const;
export type ImportSource = (typeof sources)[number];

interface SourcesGridProps {
  onItemPress: (source: ImportSource) => void;
}

/** Where files can be brought from. */
export const SourcesGrid = ({ onItemPress }: SourcesGridProps) => (
  <ScrollView contentContainerStyle={styles.page}>
    <View style={styles.grid}>
      {sources.map((source) => (
        <Touchable
          key={source}
          feedback="fade"
          onPress={() => onItemPress(source)}
          style={styles.source}
        >
          <SourceLogo source={source} width={72} style={styles.logo} />
          <ThemedText
            value={T('data-source-name', { id: source })}
            numberOfLines={1}
            style={textStyles.label}
          />
        </Touchable>
      ))}
    </View>
    <DisconnectNote />
  </ScrollView>
);

/** Says where drives are disconnected, which only those with an account can do. */
function DisconnectNote() {
  const dispatch = useAppDispatch();
  const { themeColors, isDark } = useAppThemeDesign();
  const { isLoggedIn } = useAuthState();
  // True while the sign-in request is open, after a tap on the link without an account.
  const [isAsked, setIsAsked] = useState(false);
  const openProfile = () => {
    if (isLoggedIn) dispatch(actions.ui.setUserProfileModalVisible(true));
    else setIsAsked(true);
  };
  // The sentence comes in three translated pieces, nested in one text so that they flow as one
  // paragraph with the link in the middle.
  return (
    <>
      <ThemedText
        value={T('modal-import', { id: 'DisconnectAppNote1' })}
        style={[styles.note, isDark && { color: themeColors.fill_2 }]}
      >
        <TextLink
          value={T('modal-import', { id: 'DisconnectAppNote2' })}
          onPress={openProfile}
          style={!isDark && styles.link}
        />
        <ThemedText
          value={T('modal-import', { id: 'DisconnectAppNote3' })}
          style={[styles.noteEnd, isDark && { color: themeColors.fill_2 }]}
        />
      </ThemedText>
      <RequestLoginModal visible={isAsked} onRequestClose={() => setIsAsked(false)} />
    </>
  );
}

/**
 * The page grows to the full height of the scroll view, so the auto margin above the note pushes
 * it to the bottom when the grid is short. A source takes a quarter of the row but at least 96: a
 * grid 300 wide fits three in a row, and the other two wrap.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, paddingHorizontal: space.l, paddingVertical: space.l },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: space.xl, marginBottom: space.l },
  source: {
    width: '25%',
    minWidth: 96,
    paddingVertical: space.xs,
    alignItems: 'center',
    gap: space.s,
  },
  logo: { borderRadius: radius.m },
  note: { marginTop: 'auto', textAlign: 'center', ...textStyles.note, color: GRAY_2 },
  noteEnd: { color: GRAY_2 },
  link: { color: fixedColors.application },
});
