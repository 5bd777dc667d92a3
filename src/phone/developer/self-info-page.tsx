/*
 * Leads to three records: the server config, the facts of the device and the signed-in user. All
 * of them go through `show`, which hands the object to the alert that prints it as JSON.
 */
import { StyleSheet, View } from 'react-native';
import { deviceInfo } from '#common/device-info';
import { getServerConfig } from '#core';
import { useAuth } from '../accessors';
import { colors, HAIRLINE, NavigatorBar, PhoneText, space, Touchable } from '../kit';
import { page, router } from '../router';

const KEY = 'SelfInfoPage';

const show = (data: object) => router.push('SimpleObjectAlert', { data });

/**
 * The facts have to be awaited, so the alert opens a little after the press; if there are none, it
 * doesn't open. They are spread into a new object, which leaves the one from `deviceInfo` without
 * the added line.
 */
async function showDevice(): Promise<void> {
  const facts = await deviceInfo.getDeviceInfo();
  if (facts) show({ ...facts, 'info.plist': '-需要查看请打开此处代码-' });
}

function SelfInfoPage() {
  const auth = useAuth();
  return (
    <View style={styles.page}>
      <NavigatorBar
        title="Service、Device and User Info"
        headerStyle={styles.line}
        leftPressed={() => router.pop(KEY)}
      />
      <Row text="Server Config Info" onPress={() => show(getServerConfig())} />
      <Row text="Device Info" onPress={showDevice} />
      <Row text="User Info" onPress={() => show(auth)} />
    </View>
  );
}

const Row = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Touchable feedback="shade" onPress={onPress} style={[styles.row, styles.line]}>
    <PhoneText>{text}</PhoneText>
  </Touchable>
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  line: { borderBottomWidth: HAIRLINE, borderBottomColor: colors.edge },
  row: { padding: space.m, backgroundColor: colors.white },
});

export const selfInfoPage = page({ key: KEY, type: 'login&&scene' }, SelfInfoPage);
