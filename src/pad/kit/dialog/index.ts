export { Body } from './body';
export { Container, DialogTitleId } from './container';
export { DoubleConfirm } from './double-confirm';
export { Footer } from './footer';
export { Header } from './header';
export { InputModal } from './input-modal';
export { ModalTabBar, ModalTabView } from './tabs';
export { useTallBox } from './tall-box';
export { TitledDialog } from './titled-dialog';
