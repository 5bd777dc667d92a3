/*
 * Lets the user pick how boards are listed in a dialog that starts from the current view type; the
 * setter runs only when OptionModal saves.
 */
import { useDefaultViewType } from '#core';
import { T } from '../../i18n';
import { OptionModal, type PromptProps } from './option-modal';
import { useSetViewType } from './stored-options';
import { ViewTypeOption } from './view-type-option';

export const BrowserDisplayModal = (props: PromptProps) => (
  <OptionModal
    {...props}
    title={T('modal-browser-display')}
    info={T('modal-browser-display-info')}
    current={useDefaultViewType()}
    onSave={useSetViewType()}
  >
    {(option, choose) => <ViewTypeOption type="modal" option={option} onChangeOption={choose} />}
  </OptionModal>
);
