/*
 * Shows the application's picture and version in the middle of a page, below a bar whose left
 * button pops the page. The same key registers the page and pops it.
 */
import { StyleSheet, View } from 'react-native';
import { deviceInfo } from '#common/device-info';
import { T } from '../i18n';
import { BAR_HEIGHT, NavigatorBar, PhoneText, radius, space, textStyles } from '../kit';
import { page, router } from '../router';
import { BoardPicture } from './board-picture';

const KEY = 'AboutPlimPage';

const AboutPlimPage = () => (
  <View style={styles.page}>
    <NavigatorBar
      title={T('AboutPlimPage', { id: 'AboutPlim' })}
      leftPressed={() => router.pop(KEY)}
    />
    <View style={styles.middle}>
      <View style={styles.picture}>
        <BoardPicture size={80} />
      </View>
      <PhoneText style={textStyles.small}>version: {deviceInfo.appVersion}</PhoneText>
    </View>
  </View>
);

/**
 * The padding below `middle` is as high as the bar above it, so the picture is centred on the
 * whole screen and not on what the bar leaves.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  middle: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.m,
    paddingBottom: BAR_HEIGHT,
  },
  picture: { borderRadius: radius.m + space.xs, overflow: 'hidden' },
});

export const aboutPlimPage = page({ key: KEY }, AboutPlimPage);
