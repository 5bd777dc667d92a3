/*
 * Asks for confirmation before the user leaves a team. The hook hands back a function that opens
 * the dialog for a given team, and leaving starts only when the user confirms.
 */
import { type TeamInfo, useIsHomeVisible } from '#core';
import { T } from '../i18n';
import { DoubleConfirm, showDialog, useOnChange } from '../kit';
import { useLeaveTeam } from './teams';

/** Only an invitation brings somebody back. */
export function useAskToLeaveTeam(): (team: TeamInfo) => void {
  // Taken while rendering, as hooks must be; the function returned below runs later, from an
  // event.
  const leave = useLeaveTeam();
  return ({ teamId, name }) =>
    showDialog(({ hide }) => (
      <LeaveConfirm name={name} onConfirm={() => leave(teamId)} onRequestClose={hide} />
    ));
}

interface LeaveConfirmProps {
  name: string;
  onConfirm: () => void;
  onRequestClose: () => void;
}

function LeaveConfirm({ name, onConfirm, onRequestClose }: LeaveConfirmProps) {
  // The question is tied to the screen it was asked on: a change in whether home is visible asks
  // the dialog to close.
  useOnChange(useIsHomeVisible(), onRequestClose);
  return (
    <DoubleConfirm
      title={T('modal-leave-team-title')}
      info={T('modal-leave-team-info', { id: name })}
      isDestructive
      positiveText={T('default-leave')}
      positiveCallback={onConfirm}
      negativeText={T('default-cancel')}
      onRequestClose={onRequestClose}
    />
  );
}
