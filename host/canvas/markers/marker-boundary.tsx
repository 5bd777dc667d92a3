/*
 * Keeps an error in drawing one marker from taking down the tree around it. The failure switches
 * the output to nothing and is reported, and a new marker object allows another attempt.
 */
import { Component, type ReactNode } from 'react';
import { crashReporter } from '../../services/clients';
import type { Marker } from './marker';

interface Props {
  marker: Marker;
  children: ReactNode;
}

/** A marker that can't be drawn is missing, until it changes; all others stay. */
export class MarkerBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error): void {
    const { name, message, stack } = error;
    crashReporter.notify({ name, message, stack, context: 'marker' });
    reportError(error);
  }

  override componentDidUpdate({ marker }: Props): void {
    // Without this comparison a marker that still fails would be drawn, fail and be reset again
    // without end.
    if (this.props.marker !== marker) this.setState({ hasFailed: false });
  }

  override render(): ReactNode {
    return this.state.hasFailed ? null : this.props.children;
  }
}
