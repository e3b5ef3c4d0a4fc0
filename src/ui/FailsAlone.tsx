import { Component, type ErrorInfo, type ReactNode } from 'react';
import { crashReporter } from '@/services/device/system/crashReporter';

type Props = {
  /** What is drawn. Another value gets another try. */
  subject: unknown;
  fallback: ReactNode;
  onCatch?: (error: unknown) => void;
  children: ReactNode;
};

type State = { subject: unknown; hasFailed: boolean };

/** Around what draws data from outside: when it throws, the fallback takes its place and the screen lives on. */
export class FailsAlone extends Component<Props, State> {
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
