import { Component, type ReactNode } from 'react';
import { logFailure } from '@/core/logs/logFailure';

interface RichTextBoundaryProps {
  /** The text that is drawn: another one gets another try. */
  resetKey: unknown;
  fallback?: ReactNode;
  children: ReactNode;
}

interface State {
  resetKey: unknown;
  hasFailed: boolean;
}

/** Keeps a text that can't be drawn from taking the screen with it. */
export class RichTextBoundary extends Component<RichTextBoundaryProps, State> {
  override state: State = { resetKey: this.props.resetKey, hasFailed: false };

  static getDerivedStateFromProps = ({ resetKey }: RichTextBoundaryProps, state: State) =>
    resetKey === state.resetKey ? null : { resetKey, hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    logFailure('A rich text could not be drawn:', error);
  }

  override render() {
    return this.state.hasFailed ? (this.props.fallback ?? null) : this.props.children;
  }
}
