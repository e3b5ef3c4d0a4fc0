/*
 * Shows a failure with an icon, a title, an explanation and, if retrying can help, a button. The
 * error decides first: if a retry is pointless, both the caller's description and `onRetry` are
 * ignored. `variant` then picks the sizes from `LOOKS` and the arrangement: a centred column for
 * "screen", or a tinted row in the reading direction for "inline".
 */
import CloudOff from 'lucide-react-native/icons/cloud-off';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { explainFailure, isRetryPointless } from '@/services/failures';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from './controls/Button';
import type { IconComponent } from './controls/Icon';
import { Text } from './controls/Text';
import { useReadingDirection } from './hooks/useReadingDirection';

type ErrorStateProps = {
  title: string;
  /** The caught error, which is explained to the user. If retrying can't help, there is no button. */
  error?: unknown;
  /** Replaces the explanation of `error`, unless retrying can't help. */
  description?: string;
  /**
   * Without this, there is no button, whatever the error.
   */
  onRetry?: () => void;
  retryLabel?: string;
  /**
   * What a screen reader says instead of `retryLabel`, which is the default.
   */
  retryAccessibilityLabel?: string;
  retrying?: boolean;
  /** "screen" fills a whole screen or panel. */
  variant?: 'inline' | 'screen';
  icon?: IconComponent;
  /** The retry button's icon, or `null` for none. */
  actionIcon?: IconComponent | null;
  style?: StyleProp<ViewStyle>;
};

/** A longer label would leave too little space for the texts, so the button is below them. */
const LONGEST_LABEL_IN_ROW = 12;

export function ErrorState(props: ErrorStateProps) {
  const { title, error, retrying = false, variant = 'inline', icon: Icon = CloudOff } = props;
  const isPermanent = isRetryPointless(error);
  // An empty description isn't replaced by the explanation, so passing "" shows the title alone.
  const description = (isPermanent ? undefined : props.description) ?? explainFailure(error);
  const onRetry = isPermanent ? undefined : props.onRetry;
  const { colors } = useTheme();
  const { t } = useLocalization();
  const reading = useReadingDirection();
  // Read separately from the other props, because the first default needs `t` and the second needs
  // the first.
  const { retryLabel = t('actions.retry'), retryAccessibilityLabel = retryLabel } = props;
  const look = LOOKS[variant];
  const isScreen = variant === 'screen';
  const align = isScreen ? styles.centredText : reading.text;
  // "Try again" has 9 characters and stays in the row, while "Reload the page" has 15 and moves
  // below the texts. On a screen, the button is always the column's last item.
  const isButtonBelow = !isScreen && retryLabel.length > LONGEST_LABEL_IN_ROW;

  // An `actionIcon` of `null` must reach the button as it is, so only `undefined` is replaced by
  // the default icon. The `fill` is set just for the inline button; on a screen, the button keeps
  // its own.
  const button = onRetry ? (
    <Button
      pill
      {...look.button}
      {...(!isScreen && { fill: withAlpha(colors.foreground, 0.08) })}
      icon={props.actionIcon === undefined ? RotateCw : props.actionIcon}
      label={retryLabel}
      accessibilityLabel={retryAccessibilityLabel}
      numberOfLines={1}
      busy={retrying}
      onPress={onRetry}
    />
  ) : null;

  // The caller's style comes last, so it can override the layout and the background.
  return (
    <View
      style={[
        isScreen
          ? styles.screen
          : [styles.inline, reading.row, { backgroundColor: withAlpha(colors.foreground, 0.04) }],
        props.style,
      ]}
    >
      <View style={[styles.circle, look.circle, { backgroundColor: withAlpha(colors.foreground, 0.06) }]}>
        <Icon size={look.icon} color={colors.mutedForeground} />
      </View>
      <View style={isScreen ? styles.screenTexts : styles.inlineTexts}>
        <Text role="alert" size={look.title} weight={isScreen ? 'semiBold' : 'medium'} style={align}>
          {title}
        </Text>
        {description ? (
          <Text size={look.description} lineHeight={look.lineHeight} color="mutedForeground" style={align}>
            {description}
          </Text>
        ) : null}
        {isButtonBelow ? <View style={[styles.below, reading.row]}>{button}</View> : null}
      </View>
      {isButtonBelow ? null : button}
    </View>
  );
}

/**
 * `as const` keeps values such as "small" as literal types, which the button's props need when
 * `look.button` is spread into them.
 */
const LOOKS = {
  screen: {
    circle: { width: 60, height: 60 },
    icon: 26,
    title: 17,
    description: 14,
    lineHeight: 20,
    button: { style: { gap: 6, paddingHorizontal: 22, marginTop: 8 } },
  },
  inline: {
    circle: { width: 36, height: 36 },
    icon: 18,
    title: 14,
    description: 12.5,
    lineHeight: 17,
    button: { size: 'small', color: 'foreground', hitSlop: 6 },
  },
} as const;

/**
 * The circle's radius is half of the screen's 60. It's more than half of the inline 36, which
 * still gives a full circle. `flex: 1` lets the inline texts take the width that the icon and
 * button leave.
 */
const styles = StyleSheet.create({
  screen: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  screenTexts: { maxWidth: 340, gap: 6 },
  centredText: { textAlign: 'center' },
  inline: { alignItems: 'center', gap: 12, padding: 12, borderRadius: 14 },
  inlineTexts: { flex: 1, gap: 2 },
  below: { marginTop: 8 },
  circle: { alignItems: 'center', justifyContent: 'center', borderRadius: 30 },
});
