import {
  actions,
  type BoardSource,
  type DriveSource,
  getAskedPlace,
  isDriveSource,
  makePerformer,
  onlyNewest,
  type Performing,
  SmartChannelIds,
  Sources,
} from '#core';
import { tellSetUpFailure } from '../../account/drives/set-up-failure';
import { findDrive, registerDrive } from './register-drive';
import { setUpDrive } from './set-up-drive';

const noteChoice = onlyNewest();

/** Shows the boards of another place. A drive is set up first, for which it may ask for consent. */
async function updateSource(store: Performing, source: BoardSource): Promise<void> {
  const isNewest = noteChoice();
  const before = getAskedPlace(store.getState());
  // A workspace that is chosen meanwhile leads elsewhere, too.
  const isStillChosen = () => {
    const now = getAskedPlace(store.getState());
    return isNewest() && now.source === before.source && now.teamId === before.teamId;
  };
  const isKnown = !isDriveSource(source) || findDrive(source, userIdIn(store)) !== undefined;
  if (isDriveSource(source) && !(await openDrive(store, source, isStillChosen))) return;
  // A place whose boards are shown already is listed anew only after another one.
  if (!isKnown && before.source === source) store.dispatch(actions.source.setSource(Sources.LOCAL));
  store.dispatch(actions.channel.setActiveChannelId(SmartChannelIds.PRIVATE_BOARDS));
  store.dispatch(actions.source.setSource(source));
}

const userIdIn = ({ getState }: Performing) => getState().auth.result?.user.userId ?? '';

async function openDrive(
  store: Performing,
  provider: DriveSource,
  isStillChosen: () => boolean,
): Promise<boolean> {
  const userId = userIdIn(store);
  if (findDrive(provider, userId)) return true;
  try {
    const netDrive = await setUpDrive(provider);
    // Consent takes its time, in which somebody else may have signed in.
    if (userIdIn(store) !== userId) return false;
    registerDrive(netDrive, userId);
    return isStillChosen();
  } catch (error) {
    if (isStillChosen()) tellSetUpFailure(error);
    return false;
  }
}

const useUpdateSource = makePerformer(updateSource);

export const useUpdateSourceHandler = () => ({ updateSourceHandler: useUpdateSource() });
