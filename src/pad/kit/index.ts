/** The kit of which the tablet's screens and dialogs are made. Icons stand in `./icons`. */

export { type KeyboardAvoidingHandle, KeyboardAvoidingView } from '#common/keyboard-avoiding-view';
export {
  ChoiceGroup,
  closeUnasked,
  endWriting,
  enterPlace,
  growing,
  isModalOpen,
  isStrayInList,
  MoveGuard,
  MovingList,
  noteCanvasTap,
  TapGuard,
  truncate,
  useAge,
  useBusEvent,
  useFocusInside,
  useFocusKeeper,
  useFocusOnFirst,
  useIsModalOpen,
  useMissingPicture,
  useNativeEvent,
  usePageTitle,
  whileWanted,
} from '#common/kit';
export { AvatarView } from './avatar';
export * from './dialog';
export { dropItem, useDropTarget } from './drop-target';
export { ChoicePills } from './fields/choice-pills';
export { ClearButton } from './fields/clear-button';
export { SearchField } from './fields/search-field';
export { SwitchMark } from './fields/switch-mark';
export { TextField } from './fields/text-field';
export { ThemedTextInput, type ThemedTextInputProps } from './fields/themed-text-input';
export { UnderlinedTabs } from './fields/underlined-tabs';
export { isWritingSince } from './fields/writing';
export * from './layout';
export { canLetter, Lettering, setLetters } from './lettering';
export { default as LoadingSpinner, LoadingViewOr, LoadingViewOver } from './loading';
export * from './menu';
export * from './modal';
export * from './motion';
export * from './pens';
export * from './press';
export * from './surfaces';
export { ThemedText, type ThemedTextProps } from './text/themed-text';
export * from './theme';
export { TOUCH_CAPTURE, ToastStack } from './toast';
export { offerToCopy } from './toast/offer-to-copy';
export { hideToast, showToast } from './toast/show-toast';
export { toastEventNames } from './toast/toast-events';
export { useToastsBelow } from './toast/toast-room';
export { useOnChange } from './use-on-change';
export * from './vector-animation';
