/*
 * Lets the user pick the look of the toolbar's pens in a dialog that starts from the current
 * style; the setter is handed to OptionModal, which calls it on saving.
 */
import { useToolbarPensStyle } from '#core';
import { T } from '../../i18n';
import { OptionModal, type PromptProps } from './option-modal';
import { PensStyleOption } from './pens-style-option';
import { useSetPensStyle } from './stored-options';

export const PensStyleModal = (props: PromptProps) => (
  <OptionModal
    {...props}
    title={T('modal-toolbar-pens-style')}
    info={T('modal-toolbar-pens-style-info')}
    current={useToolbarPensStyle()}
    onSave={useSetPensStyle()}
  >
    {(option, choose) => <PensStyleOption type="modal" option={option} onChangeOption={choose} />}
  </OptionModal>
);
