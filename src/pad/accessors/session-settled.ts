import { makeReader, NetStatuses } from '#core';

/** The live session has let the user in, or it will not for now: then the device works alone. */
export const useIsSessionSettled = makeReader(
  ({ team, ui, auth }) =>
    team.myGuestId !== '' || ui.netStatus !== NetStatuses.Valid || auth.haveRetried,
);
