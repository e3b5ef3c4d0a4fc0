import { ActivityIndicator as SystemSpinner } from 'react-native';

type Props = {
  color: string;
  size?: 'small' | 'large';
  /** Without one, screen readers pass over it: the control around it says what is going on. */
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
