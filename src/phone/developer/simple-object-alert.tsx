/*
 * Prints the object it is given as indented JSON in a scrolling panel; a press beside the panel
 * closes it. The object must have no cycles, or `JSON.stringify` throws while drawing.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { AlertPanel, PhoneText, space, textStyles } from '../kit';
import { page, router } from '../router';

const KEY = 'SimpleObjectAlert';
/**
 * In characters, cut after the whole text is made; a longer record ends midway.
 */
const MOST = 10_000;

/** Any record as text. */
const SimpleObjectAlert = ({ data }: { data: object }) => (
  <AlertPanel label="JSON" panelStyle={styles.panel} onPressBeside={() => router.pop(KEY)}>
    <ScrollView contentContainerStyle={styles.content}>
      <PhoneText selectable style={textStyles.small}>
        {JSON.stringify(data, null, 4).slice(0, MOST)}
      </PhoneText>
    </ScrollView>
  </AlertPanel>
);

const styles = StyleSheet.create({
  panel: { height: '80%' },
  content: { padding: space.m },
});

export const simpleObjectAlert = page({ key: KEY, type: 'login&&scene' }, SimpleObjectAlert);
