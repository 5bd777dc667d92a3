import { loadTimeReporter, marketingReporter } from './application';
import {
  brushReporter,
  layerReporter,
  magnetReporter,
  pageReporter,
  stickerReporter,
  toolReporter,
  zoomReporter,
} from './canvas';
import { importReporter, localCacheMigrationReporter, offlineReporter } from './files';
import { presentationReporter, rtcReporter, shareReporter } from './sessions';

/** The reports of the features, each with the events that it knows. */
export const RudderStackReporter = {
  brushReporter,
  importReporter,
  layerReporter,
  loadTimeReporter,
  localCacheMigrationReporter,
  magnetReporter,
  marketingReporter,
  offlineReporter,
  pageReporter,
  presentationReporter,
  rtcReporter,
  shareReporter,
  stickerReporter,
  toolReporter,
  zoomReporter,
} as const;
