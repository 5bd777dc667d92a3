export { Body } from './body';
export { Container, type ContainerProps, DialogTitleId } from './container';
export { DoubleConfirm, type DoubleConfirmProps } from './double-confirm';
export { Footer, type FooterProps } from './footer';
export { Header, type HeaderProps } from './header';
export { InputModal, type InputModalProps } from './input-modal';
export { ModalTabBar, type ModalTabBarProps, ModalTabView, type ModalTabViewProps } from './tabs';
export { useTallBox } from './tall-box';
