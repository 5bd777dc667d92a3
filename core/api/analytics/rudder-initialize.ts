/*
 * Sets up the native analytics client and then connects `rudderStack` to it, which releases the
 * reports held so far.
 */
import { analyticsClient } from '#native/services/analytics';
import { Log } from '../../base/logging/log';
import { buildSettings } from '../../base/server/build-settings';
import { rudderStack } from './rudder-stack';

const { analytics, production } = buildSettings;

export const MOBILE_WRITE_KEY_PROD = analytics.productionKey;
export const MOBILE_WRITE_KEY_BETA = analytics.otherKey;
export const DATA_PLANE_URL = analytics.dataPlane;

/** Starts the analytics client and returns at once; reports wait until it takes them. */
export function rudderInitialize(): void {
  void setUp();
}

async function setUp(): Promise<void> {
  try {
    await analyticsClient.setup(production ? MOBILE_WRITE_KEY_PROD : MOBILE_WRITE_KEY_BETA, {
      dataPlaneUrl: DATA_PLANE_URL,
      trackAppLifecycleEvents: false,
      recordScreenViews: false,
    });
  } catch (error) {
    // `rudderStack` stays unready after a failure, so its queue is kept and a later
    // `rudderInitialize` can still deliver it.
    Log.info('rudder init failed: ', error);
    return;
  }
  // Handlers must be there before `onReady`, which replays the queue at once and would drop each
  // call without them.
  rudderStack.configure({
    identify: ({ userId, traits, apiOptions }) =>
      analyticsClient.identify(userId, traits, apiOptions),
    track: ({ event, properties, apiOptions }) =>
      analyticsClient.track(event, properties, apiOptions),
  });
  rudderStack.onReady();
}
