import { ActivityIndicator as SystemSpinner } from 'react-native';

type Props = {
  color: string;
  size?: 'small' | 'large';
  /** Without this, screen readers skip the spinner, because the control around it says what is happening. */
  accessibilityLabel?: string;
};

export function ActivityIndicator({ color, size = 'small', accessibilityLabel }: Props) {
  return (
    <SystemSpinner
      color={color}
      size={size}
      accessibilityLabel={accessibilityLabel}
      aria-hidden={!accessibilityLabel}
    />
  );
}
