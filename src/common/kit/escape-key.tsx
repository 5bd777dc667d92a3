import { ModalScope } from './modal-scope';

/** Closes by Escape, or the device's own way back, what stands open beside it and is no dialog. */
export const EscapeKey = ({ onPress }: { onPress: () => void }) => (
  <ModalScope isModal={false} onEscape={onPress}>
    {null}
  </ModalScope>
);
