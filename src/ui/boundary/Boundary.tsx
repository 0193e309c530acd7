import { Component, type ReactNode } from 'react';

type Props = {
  /** What is drawn. Once it has changed, a failed drawing is tried again. */
  subject?: unknown;
  fallback: (retry: () => void) => ReactNode;
  children: ReactNode;
};

/** Keeps a failed drawing to itself: what lies around it stays. */
export class Boundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidUpdate({ subject }: Props) {
    if (this.state.hasFailed && subject !== this.props.subject) this.retry();
  }

  retry = () => this.setState({ hasFailed: false });

  override render() {
    return this.state.hasFailed ? this.props.fallback(this.retry) : this.props.children;
  }
}
