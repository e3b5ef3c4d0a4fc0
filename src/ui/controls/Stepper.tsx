import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Row } from '../Row';
import { IconButton } from './IconButton';
import { Text } from './Text';

type StepperProps = {
  /** A number or a range, with its unit if it has one. */
  value: string;
  /** For screen readers. */
  lessLabel: string;
  moreLabel: string;
  canDecrease?: boolean;
  canIncrease?: boolean;
  onStep: (direction: -1 | 1) => void;
};

/** A value between a minus and a plus button. */
export function Stepper({
  value,
  lessLabel,
  moreLabel,
  canDecrease = true,
  canIncrease = true,
  onStep,
}: StepperProps) {
  const { colors } = useTheme();
  const { inOwnDigits } = useLocalization();
  // Visible on any background: in the dark theme, the panel around it may have the muted colour.
  const fill = withAlpha(colors.foreground, 0.08);
  const look = { size: 32, iconSize: 15, fill, haptic: 'selection', disabledOpacity: 0.35 } as const;
  return (
    <Row gap={8}>
      <IconButton
        {...look}
        icon={Minus}
        label={lessLabel}
        disabled={!canDecrease}
        onPress={() => onStep(-1)}
      />
      <Text size={13} weight="semiBold" align="center" aria-live="polite" style={styles.value}>
        {inOwnDigits(value)}
      </Text>
      <IconButton {...look} icon={Plus} label={moreLabel} disabled={!canIncrease} onPress={() => onStep(1)} />
    </Row>
  );
}

const styles = StyleSheet.create({ value: { minWidth: 36, fontVariant: ['tabular-nums'] } });
