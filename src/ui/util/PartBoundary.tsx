import { Component, type ReactNode } from 'react';
import { logFailure } from '@/core/logs/logFailure';

interface PartBoundaryProps {
  /** What is drawn: another text or record gets another try. */
  resetKey: unknown;
  fallback?: ReactNode;
  children: ReactNode;
}

interface State {
  resetKey: unknown;
  hasFailed: boolean;
}

/** Keeps a part that can't be drawn from taking the screen with it: servers and agents may send anything. */
export class PartBoundary extends Component<PartBoundaryProps, State> {
  override state: State = { resetKey: this.props.resetKey, hasFailed: false };

  static getDerivedStateFromProps = ({ resetKey }: PartBoundaryProps, state: State) =>
    resetKey === state.resetKey ? null : { resetKey, hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    logFailure('A part could not be drawn:', error);
  }

  override render() {
    return this.state.hasFailed ? (this.props.fallback ?? null) : this.props.children;
  }
}
