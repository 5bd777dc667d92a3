import { type BoardSource, isDriveSource, makeReader, Sources, useConnectedApps } from '#core';
import { useIsPlimApiValid } from '../../accessors';
import { T } from '../../i18n';

export interface SourceEntry {
  id: BoardSource;
  name: string;
  isSelected: boolean;
}

/** In the order in which they are offered. */
const all = [
  Sources.PLIM,
  Sources.LOCAL,
  Sources.GOOGLE,
  Sources.ONEDRIVE,
  Sources.BOX,
  Sources.DROPBOX,
];

export const useSource = makeReader(({ source: { source } }) => ({ source }));

/** The places that boards can be listed from now: of the drives, only the one that is set as default. */
export function useSources(): SourceEntry[] {
  const { source: current } = useSource();
  const { connectedApps } = useConnectedApps();
  const { isPlimApiValid } = useIsPlimApiValid();
  const defaultDrive = connectedApps.find(({ isDefault }) => isDefault)?.name;

  const isOffered = (id: BoardSource) =>
    !isDriveSource(id) || (isPlimApiValid && id === defaultDrive);
  return all
    .filter(isOffered)
    .map((id) => ({ id, name: T('data-source-name', { id }), isSelected: id === current }));
}
