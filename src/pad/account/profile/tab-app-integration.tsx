/*
 * Lists each drive on offer as a row and lets the user connect or disconnect it. The connected
 * apps are matched to the drives by name, and a match decides whether the row gets a button or a
 * menu.
 */
import { useConnectedApps } from '#core';
import { T } from '../../i18n';
import { SourceLogo } from '../drives/source-logo';
import { ProfileOptionRow } from '../option-rows/profile-option-row';
import { TabInfo } from './tab-info';
import { driveInfos, useDriveManagerModalHelper } from './use-drives';

/** The user's cloud drives, with those that are connected first. */
export function TabAppIntegration() {
  const { connectedApps } = useConnectedApps();
  const { onConnectPress, onDisconnectPress } = useDriveManagerModalHelper();
  // A drive without a match gets no app. The two filters below otherwise keep the order, so with
  // only dropbox connected the rows are dropbox, onedrive, google, box.
  const drives = driveInfos.map((id) => ({
    id,
    app: connectedApps.find(({ name }) => name === id),
  }));
  const textOf = (id: 'connect' | 'connected' | 'disconnect') =>
    T('modal-personal-profile-option', { id });
  return (
    <>
      <TabInfo value={T('modal-personal-profile-app-integration-info')} />
      {[...drives.filter(({ app }) => app), ...drives.filter(({ app }) => !app)].map(
        ({ id, app }) => (
          <ProfileOptionRow
            key={id}
            text={T('network-drive-name', { id })}
            info={app?.email}
            iconNode={<SourceLogo source={id} width={40} />}
            action={
              app ? undefined : { label: textOf('connect'), onPress: () => onConnectPress(id) }
            }
            dropdownInfo={
              app && {
                activeItemId: 'connected',
                items: [
                  { id: 'connected', label: textOf('connected'), onPress: () => true },
                  {
                    id: 'disconnect',
                    label: textOf('disconnect'),
                    // Only opens the question; the drive stays connected until the user agrees
                    // there.
                    onPress: () => {
                      onDisconnectPress(id);
                      return true;
                    },
                  },
                ],
              }
            }
          />
        ),
      )}
    </>
  );
}
