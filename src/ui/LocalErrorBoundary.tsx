import { Component, type ErrorInfo, type ReactNode } from 'react';
import { crashReporter } from '@/services/device/system/crashReporter';

type Props = {
  /** Usually the data that the children show. If it changes after a failure, they are rendered again. */
  subject: unknown;
  fallback: ReactNode;
  onCatch?: (error: unknown) => void;
  children: ReactNode;
};

type State = { subject: unknown; hasFailed: boolean };

/** An error boundary for components that show data from outside. If they throw, only they are replaced. */
export class LocalErrorBoundary extends Component<Props, State> {
  override state = { subject: this.props.subject, hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  static getDerivedStateFromProps = ({ subject }: Props, state: State) =>
    subject === state.subject ? null : { subject, hasFailed: false };

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    crashReporter.captureException(error, { componentStack });
    this.props.onCatch?.(error);
  }

  override render() {
    return this.state.hasFailed ? this.props.fallback : this.props.children;
  }
}
