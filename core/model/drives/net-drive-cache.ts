import type { EntryDrive } from './drive';
import type { ProviderType } from './providers';

/** The drive that was set up last for each provider. */
export const netDriveCache = new Map<ProviderType, EntryDrive>();
