import { StyleSheet, View } from 'react-native';
import { CodeScannerView } from '#native/views/code-scanner';
import { T } from '../i18n';
import { colors, NavigatorBar } from '../kit';
import { BackIcon } from '../kit/icons';
import { page, router } from '../router';
import { useScannedCodes } from './use-scanned-codes';
import { Viewfinder } from './viewfinder';

const KEY = 'ScanPage';

const WhiteBackIcon = () => <BackIcon color={colors.white} />;

/** Looks for codes that share a board, or by which another device wants to be let in. */
function ScanPage() {
  const onCode = useScannedCodes();
  return (
    <View style={styles.page}>
      <CodeScannerView style={StyleSheet.absoluteFill} onCodeRead={({ text }) => onCode(text)} />
      <NavigatorBar
        title={T('ScanPage', { id: 'QRCode' })}
        // Android's status bar has a white ground of its own.
        statusBarStyle={PHONE__IOS__ ? 'light-content' : 'dark-content'}
        headerStyle={styles.bar}
        titleStyle={styles.title}
        leftNavImage={{ Icon: WhiteBackIcon, label: T('Navigation', { id: 'Back' }) }}
        leftPressed={() => router.pop(KEY)}
      />
      <Viewfinder hint={T('ScanPage', { id: 'PlaceQR' })} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.black },
  bar: { backgroundColor: colors.black },
  title: { color: colors.white },
});

export const scanPage = page({ key: KEY }, ScanPage);
