/*
 * Lists the recorded network requests, with status, method and address, and opens the whole record
 * of one when it is pressed. The cache is a plain object that is read while drawing; the page
 * doesn't subscribe to it.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import { fetchNetDataMonitorCache } from '#common/network/network-monitor';
import { colors, HAIRLINE, NavigatorBar, PhoneText, space, Touchable } from '../kit';
import { page, router } from '../router';

const KEY = 'FetchHistoryPage';

/** The requests of the process as they stand when the page shows. */
const FetchHistoryPage = () => (
  <View style={styles.page}>
    <NavigatorBar
      title="Fetch History"
      headerStyle={styles.bar}
      leftPressed={() => router.pop(KEY)}
    />
    <FlatList
      data={Object.values(fetchNetDataMonitorCache)}
      keyExtractor={(_, index) => `${index}`}
      renderItem={({ item }) => (
        <Touchable
          feedback="shade"
          onPress={() => router.push('SimpleObjectAlert', { data: item })}
          style={[styles.row, item.status !== 200 && styles.failed]}
        >
          <PhoneText>{`${item.status} ${item.method}`}</PhoneText>
          <PhoneText style={styles.url}>{item.url}</PhoneText>
        </Touchable>
      )}
    />
  </View>
);

/**
 * Has to stand above `styles`, which reads it as soon as the module loads.
 */
const URL_SIZE = 11;

/**
 * `failed` follows `row` in the style list, so its background replaces the white. Any status other
 * than 200 gets it, a 204 too.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  bar: { borderBottomWidth: HAIRLINE, borderBottomColor: colors.edge },
  row: {
    padding: space.s,
    borderBottomWidth: HAIRLINE,
    borderBottomColor: colors.edge,
    backgroundColor: colors.white,
  },
  failed: { backgroundColor: colors.debugFailed },
  url: { fontSize: URL_SIZE },
});

export const fetchHistoryPage = page({ key: KEY, type: 'login&&scene' }, FetchHistoryPage);
