/*
 * Shows a panel with facts about the socket, guest, server, device and user above a list of
 * requests, and a column of action buttons beside them. The hooks of the panel run whether or not
 * it is visible, so the socket state is gathered while it is closed. The server configuration is
 * read afresh at each render, and a switch of environment shows up because the parent then renders
 * the panel again.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { fetchNetDataMonitorCache } from '#common/network/network-monitor';
import { getServerConfig, Log, type ServerConfig, useShallowEqualSelector } from '#core';
import { useAuthState } from '../../accessors';
import {
  Button,
  Container,
  FastModal,
  fixedColors,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  usePadResponsiveLayout,
} from '../../kit';
import { useDebugActions } from './actions';
import { useDeviceText, useSocketState } from './facts';

interface PadDebugPanelProps {
  visible: boolean;
  onRequestClose: () => void;
  /** Another one is in use from now on. */
  onEnvironment: (config: ServerConfig) => void;
}

const inLines = (value: unknown) => JSON.stringify(value, null, 4);

/** It watches from the start, so that it knows what happened before it was opened. */
export function PadDebugPanel({ visible, onRequestClose, onEnvironment }: PadDebugPanelProps) {
  const { windowWidth, windowHeight } = usePadResponsiveLayout();
  const socketState = useSocketState();
  const { deviceText, readDevice } = useDeviceText();
  const user = useAuthState();
  const me = useMyGuest();
  // The device text and the action that refreshes it come from the same hook, so pressing that
  // button updates the fact shown here.
  const actions = useDebugActions({ readDevice, onEnvironment });
  // Of the window in both directions: 1000 by 800 gives a panel of 700 by 560.
  const share = 0.7;
  return (
    <FastModal visible={visible} animationType="slide" onRequestClose={onRequestClose}>
      <Container
        label="Debug"
        contentContainerStyle={[
          styles.panel,
          { width: share * windowWidth, height: share * windowHeight },
        ]}
      >
        <View style={styles.information}>
          <ScrollView style={styles.facts}>
            <Fact value={`Socket Info: ${JSON.stringify(socketState)}`} />
            <Fact value={`Me:\n${inLines(me)}`} />
            <Fact value={`Server Config Info:\n${inLines(getServerConfig())}`} />
            <Fact value={`Device Info:\n${deviceText}`} />
            <Fact value={`User Info:\n${inLines(user)}`} />
          </ScrollView>
          <Line />
          <FetchHistory />
        </View>
        <ScrollView style={styles.actions} contentContainerStyle={styles.buttons}>
          {actions.map(({ label, act }) => (
            <Button key={label} kind="quiet" text={label} onPress={act} style={styles.button} />
          ))}
        </ScrollView>
      </Container>
    </FastModal>
  );
}

/**
 * The selector builds a new object on each run, so it needs the shallow comparison; a strict one
 * would see a change every time. If no guest has the id, all fields are undefined, JSON leaves
 * them out, and the panel shows an empty object.
 */
function useMyGuest() {
  return useShallowEqualSelector(({ team: { guests, myGuestId } }) => {
    const me = guests.find((guest) => guest.getGuestId() === myGuestId);
    return {
      guestId: me?.getGuestId(),
      userId: me?.getUserId(),
      ua: me?.getUserAgent(),
      userType: me?.getUserType(),
      deviceUserId: me?.getDeviceUserId(),
    };
  });
}

const Fact = ({ value }: { value: string }) => (
  <ThemedText selectable value={value} style={styles.fact} />
);

/**
 * The colour depends on the theme, so it is added at render and cannot stand in the style sheet.
 */
function Line() {
  const { themeColors } = useAppThemeDesign();
  return <View style={[styles.line, { backgroundColor: themeColors.border_3 }]} />;
}

/** Requests to the service. The monitor keeps none of the tokens in their addresses. */
function FetchHistory() {
  // The base address must be absolute, or the URL constructor throws while rendering. Since the
  // host is that of the current environment, requests to the previous one drop out of the list
  // after a switch, unless their address contains the new host as well.
  const { host } = new URL(getServerConfig().restBaseUrl);
  const requests = fetchNetDataMonitorCache.filter(({ url }) => url.includes(host));
  return (
    <ScrollView style={styles.history}>
      {requests.map((request, index) => {
        // Only exactly 200 counts as success here; any other status gets the failure colour, and
        // its text then ignores the dark mode. A press writes the whole request to the log, as the
        // row has room for the status, method and address alone.
        const { status, method, url } = request;
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: the list only grows while it is shown
          <View key={index}>
            <Touchable onPress={() => Log.debug(request)} style={status !== 200 && styles.failed}>
              <ThemedText
                value={`${status} ${method} ${url}`}
                ignoreDarkMode={status !== 200}
                style={styles.fact}
              />
            </Touchable>
            <Line />
          </View>
        );
      })}
    </ScrollView>
  );
}

/**
 * The facts keep 40 percent of the height however long they are, and the history takes the rest,
 * so each scrolls by itself. The widths of information and actions have to add up to the whole
 * row.
 */
const styles = StyleSheet.create({
  panel: { flexDirection: 'row' },
  information: { width: '80%', padding: space.s },
  facts: { flexGrow: 0, flexShrink: 0, flexBasis: '40%' },
  fact: { ...textStyles.small, lineHeight: 18 },
  line: { height: 1, marginVertical: space.hair },
  history: { flex: 1 },
  failed: { backgroundColor: fixedColors.debugFailure, borderRadius: radius.xs },
  actions: { width: '20%' },
  buttons: { gap: space.xs, padding: space.xs },
  button: { height: 50, paddingHorizontal: space.xs },
});
