import { Component, type ReactNode } from 'react';

type Props = {
  /** The data that is rendered. When it changes, a failed render is tried again. */
  subject?: unknown;
  fallback: (retry: () => void) => ReactNode;
  children: ReactNode;
};

/** An error boundary: if its children can't be rendered, everything around them stays. */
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
