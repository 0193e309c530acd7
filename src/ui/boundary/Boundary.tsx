import { Component, type ReactNode } from 'react';

type Props = {
  /** The data that is rendered. When it changes, a failed render is tried again. */
  subject?: unknown;
  fallback: (retry: () => void, error: unknown) => ReactNode;
  children: ReactNode;
};

type State = { hasFailed: boolean; error?: unknown };

/** An error boundary: if its children can't be rendered, everything around them stays. */
export class Boundary extends Component<Props, State> {
  override state: State = { hasFailed: false };

  static getDerivedStateFromError = (error: unknown) => ({ hasFailed: true, error });

  override componentDidUpdate({ subject }: Props) {
    if (this.state.hasFailed && subject !== this.props.subject) this.retry();
  }

  retry = () => this.setState({ hasFailed: false });

  override render() {
    const { hasFailed, error } = this.state;
    return hasFailed ? this.props.fallback(this.retry, error) : this.props.children;
  }
}
