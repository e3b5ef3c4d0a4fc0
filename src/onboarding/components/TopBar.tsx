import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { StyleSheet, View } from 'react-native';
import { exitApp, useBackButton } from '@/services/device/screen/backButton';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Logo } from '@/ui/pictures/Logo';
import { Row } from '@/ui/Row';
import { useOnboarding, useTexts } from './OnboardingContext';
import { ScaleButton, ScaleIconButton } from './ScalePressable';

/** The top of a phase: a back button or the logo, and the button to skip the onboarding. */
export function TopBar({ hasBack = true }) {
  const { backToLanguage, skipOnboarding } = useOnboarding();
  const { colors } = useTheme();
  const { isRtl } = useReadingDirection();
  const texts = useTexts();
  // Without this, Android's back button would close the app. In browsers (which have no `exitApp`), it would react to
  // Escape, which the text field needs.
  useBackButton(hasBack && exitApp ? backToLanguage : null);
  return (
    <Row style={styles.bar}>
      {hasBack ? (
        <ScaleIconButton
          icon={isRtl ? ArrowRight : ArrowLeft}
          fill="card"
          label={texts.back}
          onPress={backToLanguage}
        />
      ) : (
        <Logo width={132} height={34} color={colors.foreground} />
      )}
      <View style={styles.skip}>
        <ScaleButton
          variant="plain"
          size="small"
          color="foreground"
          weight="medium"
          label={texts.skip}
          onPress={() => skipOnboarding()}
        />
      </View>
    </Row>
  );
}

const styles = StyleSheet.create({
  bar: { justifyContent: 'space-between', minHeight: 64, paddingHorizontal: 20 },
  // Aligns the text with the content below.
  skip: { marginHorizontal: -12 },
});
