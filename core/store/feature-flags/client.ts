import type { Action } from 'redux';
import {
  type FeatureFlagConfig,
  featureFlagClient,
  featureFlagEvents,
  type Treatments,
} from '#native/services/feature-flags';
import { untilAnswered } from '../../base/async/until-answered';
import { Log } from '../../base/logging/log';

/** What the flag service says, by the key of the user whom it says it for. */
export type FeatureFlagState = Readonly<Record<string, Treatments>>;

type Dispatch = (action: Received) => unknown;

/** Work that the store's middleware runs with its dispatch. */
export type FeatureFlagAction = (dispatch: Dispatch) => Promise<void>;

/** Stands for a user who isn't signed in. */
export const ANONYMOUS = 'anonymous';

/** What a flag has while the service has said nothing about it. */
const UNTREATED = 'control';

const RECEIVED = 'FEATURE_FLAGS_RECEIVED';

interface Received extends Action<typeof RECEIVED> {
  userKey: string;
  treatments: Treatments;
}

const isReceived = (action: Action): action is Received => action.type === RECEIVED;

export function featureFlagReducer(state: FeatureFlagState = {}, action: Action): FeatureFlagState {
  if (!isReceived(action)) return state;
  const { userKey, treatments } = action;
  return { ...state, [userKey]: { ...state[userKey], ...treatments } };
}

const received = (userKey: string, treatments: Treatments): Received => ({
  type: RECEIVED,
  userKey,
  treatments,
});

/** Flags have defaults, so a service that can't be asked is no reason to stop. */
async function orElseDefaults(work: () => Promise<void>): Promise<void> {
  try {
    await work();
  } catch (error) {
    Log.info('Feature flags keep their defaults:', error);
  }
}

/** Stores that hear when the service changes a flag. */
const following = new WeakSet<Dispatch>();
/** For whoever is signed in by now. After a failure, the next one who needs it connects again. */
let connect: () => Promise<void> = async () => {};

function makeConnection(config: FeatureFlagConfig): typeof connect {
  let connected: Promise<void> | undefined;
  return async () => {
    connected ??= featureFlagClient.initialize(config);
    try {
      await connected;
    } catch (error) {
      connected = undefined;
      throw error;
    }
  };
}

/** Connects to the service, as another user when it is connected already. */
export const initSplitSdk =
  ({ config }: { config: FeatureFlagConfig }): FeatureFlagAction =>
  (dispatch) =>
    orElseDefaults(async () => {
      if (!following.has(dispatch)) {
        featureFlagEvents.addListener('treatmentsChanged', ({ userKey, treatments }) => {
          dispatch(received(userKey, treatments));
        });
        following.add(dispatch);
      }
      connect = makeConnection(config);
      await connect();
    });

/**
 * An empty user key asks for those who aren't signed in. Who has started without a network gets the answer once
 * there is one.
 */
export const getTreatments =
  (
    flags: readonly string[],
    userKey: string,
    attributes: Readonly<Record<string, unknown>>,
    evalOnUpdate: boolean,
  ): FeatureFlagAction =>
  async (dispatch) => {
    const request = { flags, userKey: userKey || ANONYMOUS, attributes, evalOnUpdate };
    const ask = async () => {
      await connect();
      return featureFlagClient.getTreatments(request);
    };
    const treatments = await untilAnswered(ask, () => true);
    if (treatments) dispatch(received(request.userKey, treatments));
  };

export function selectTreatmentValue(
  state: FeatureFlagState | undefined,
  flag: string,
  userKey: string,
): string {
  return state?.[userKey]?.[flag] ?? UNTREATED;
}
