import { Platform } from 'react-native';
import { buildSettings, Log } from '#core';
import { scriptUpdateEvents, scriptUpdates } from '#native/services/script-updates';

const CLIENT = 'ScriptUpdates';

/** Looks for a newer script in the background; whatever comes of it, start-up goes on. */
export function checkForScriptUpdate(): void {
  try {
    const { statuses } = scriptUpdates.getConstants();
    scriptUpdateEvents.addListener('scriptUpdateStatus', ({ status }) => {
      const name = Object.keys(statuses).find((key) => statuses[key] === status) ?? '';
      Log.info(`${CLIENT} sync status: ${status} ${name}`);
    });
    scriptUpdateEvents.addListener('scriptUpdateProgress', ({ receivedBytes, totalBytes }) => {
      Log.info(
        `${CLIENT} download remote bundle file. Receive:${receivedBytes} Total:${totalBytes}`,
      );
    });
    // The statuses tell how it goes; a device without a network is nothing to report.
    scriptUpdates.sync({ deploymentKey: deploymentKey() }).catch(() => {});
  } catch (error) {
    Log.error(`Error while ${CLIENT} syncing: `, error);
  }
}

function deploymentKey(): string {
  const { production, updateKeys } = buildSettings;
  if (Platform.OS === 'ios') return production ? updateKeys.iosProduction : updateKeys.iosOther;
  return production ? updateKeys.otherProduction : updateKeys.otherOther;
}
