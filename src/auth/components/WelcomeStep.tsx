/*
 * Stacks the logo, headline, subtitle and start button at the bottom of the step, and sizes the
 * headline by the window. It knows nothing of the login store: a press only calls onStart, with
 * which LoginSteps moves to step 2.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '@/ui/controls/Text';
import { useKeepFocusInside } from '@/ui/hooks/useKeepFocusInside';
import { Logo } from '@/ui/pictures/Logo';
import { LoginButton } from './LoginButton';
import { nightColors } from './nightColors';
import { useLoginCopy } from './useLoginCopy';

/** The first step: says what the app is for, and leads to the sign-in card. */
export function WelcomeStep({ onStart }: { onStart: () => void }) {
  const { text } = useLoginCopy();
  const { width } = useWindowDimensions();
  // This step takes the keyboard focus of a button that has disappeared.
  const focus = useKeepFocusInside();
  const insets = useSafeAreaInsets();
  const fontSize = Math.min(46, width * 0.104);
  const headline = { fontSize, lineHeight: fontSize * 1.18 };

  return (
    <View {...focus} style={[styles.step, { paddingBottom: Math.max(insets.bottom, 16) }]}>
      <Logo width={150} height={38} color={nightColors.logo} />
      <View role="heading" style={styles.headline}>
        <Text weight="serif" color={nightColors.ink} align="center" style={headline}>
          {text('hero.title')}
        </Text>
        <Text weight="serifItalic" color={nightColors.accent} align="center" style={headline}>
          {text('hero.tagline')}
        </Text>
      </View>
      <Text style={textStyles.subtitle}>{text('hero.subtitle')}</Text>
      <View style={styles.start}>
        <LoginButton
          look="hero"
          label={text('hero.getStarted')}
          accessibilityLabel={text('a11y.getStarted')}
          onPress={onStart}
        />
      </View>
    </View>
  );
}

const textStyles = {
  subtitle: { maxWidth: 290, fontSize: 16, lineHeight: 23, textAlign: 'center', color: nightColors.quietInk },
} as const;

/**
 * Aligning to the end leaves the upper part free for the scene behind this step. The step centres
 * its children, which would shrink the button to its content, so its wrapper stretches to the full
 * column.
 */
const styles = StyleSheet.create({
  step: {
    flex: 1,
    width: '100%',
    maxWidth: 440,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 16,
    paddingHorizontal: 20,
  },
  headline: { alignItems: 'center' },
  start: { alignSelf: 'stretch', marginTop: 16 },
});
