import { Component, type ReactNode } from 'react';
import { Log } from '#core';
import { T } from '../../i18n';
import { TitleBar } from './markers/title-bar';

interface Props {
  isOpen: boolean;
  onClose(): void;
  children: ReactNode;
}

/** A panel that can't be drawn leaves the canvas as it is. When it opens again, it tries again. */
export class PanelBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error): void {
    Log.error('A part of the screen could not be drawn', error);
  }

  override componentDidUpdate({ isOpen }: Props): void {
    if (this.props.isOpen && !isOpen) this.setState({ hasFailed: false });
  }

  override render(): ReactNode {
    const { onClose, children } = this.props;
    if (!this.state.hasFailed) return children;
    return <TitleBar title={T('side-panel-failed')} onClose={onClose} />;
  }
}
