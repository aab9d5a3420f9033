import { Component, type PropsWithChildren } from 'react';

/** A map has no event for its failure: it throws while it is drawn. That must not take the page with it. */
export class MapFailure extends Component<PropsWithChildren<{ onFailed: () => void }>> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(): void {
    this.props.onFailed();
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
