import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

/** A question to the user, or a notice. It stays until one of the callbacks closes it. */
export interface ModalAlertProps {
  title?: string;
  message?: string;
  /** A second paragraph. */
  warn?: string;
  isOkShow?: boolean;
  isCancelShow?: boolean;
  confirmText?: string;
  confirmTextStyle?: StyleProp<TextStyle>;
  confirmButtonStyle?: StyleProp<ViewStyle>;
  cancelText?: string;
  cancelTextStyle?: StyleProp<TextStyle>;
  cancelButtonStyle?: StyleProp<ViewStyle>;
  okCallBack?: () => void;
  cancelCallBack?: () => void;
  style?: StyleProp<ViewStyle>;
}
