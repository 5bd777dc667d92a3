import { useEffectFlag } from '../../../accessors';
import { T } from '../../../i18n';
import { FastModal, InputModal } from '../../../kit';

interface NameInputModalProps {
  visible: boolean;
  title: string;
  /** The name to start from. */
  name?: string;
  /** Gets the text as it was typed, with the blanks around it. */
  onSubmit(name: string): void;
  onRequestClose(): void;
}

/** Asks for the name of a page or layer. */
export function NameInputModal(props: NameInputModalProps) {
  const { visible, title, name, onSubmit, onRequestClose } = props;
  return (
    <FastModal
      visible={visible}
      animationType="slide"
      effectFlag={useEffectFlag()}
      onRequestClose={onRequestClose}
    >
      <InputModal
        title={title}
        textStart={name}
        positiveText={T('default-done')}
        positiveCallback={onSubmit}
        onRequestClose={onRequestClose}
      />
    </FastModal>
  );
}
