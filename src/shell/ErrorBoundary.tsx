import { Component, type ErrorInfo, type PropsWithChildren, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import type { UiLocale } from '@/i18n/locales';
import { createStore } from '@/services/createStore';
import { nativeSplash } from '@/services/device/screen/nativeSplash';
import { crashReporter } from '@/services/device/system/crashReporter';
import { DEFAULT_THEME, getThemeColors } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import type { FontFamilySet } from '@/theme/typefaces';
import { Pressable } from '@/ui/controls/Pressable';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { getErrorBoundaryCopy } from './errorBoundary.copy';

export const isRecoveryScreenShown = createStore(false);

type Props = PropsWithChildren<{ locale?: UiLocale; fontFamily?: FontFamilySet }>;

/** If its children fail to render, shows a screen that offers to render them again. Works without any provider. */
export class ErrorBoundary extends Component<Props, { hasError: boolean }> {
  override state = { hasError: false };

  static getDerivedStateFromError = () => ({ hasError: true });

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    console.error('ErrorBoundary caught an error:', error, componentStack);
    // If the start itself has failed, the splash screen would cover the recovery screen.
    nativeSplash.hide();
    try {
      crashReporter.captureException(error, { componentStack });
    } catch {
      // The recovery screen matters more than the report.
    }
  }

  override render() {
    if (!this.state.hasError) return this.props.children;
    return <RecoveryScreen {...this.props} onRetry={() => this.setState({ hasError: false })} />;
  }
}

/** Must be inside the theme and localization providers, so that the recovery screen appears in the user's language. */
export function LocalizedErrorBoundary({ children }: PropsWithChildren) {
  const { locale } = useLocalization();
  const { fontFamily } = useTheme();
  return (
    <ErrorBoundary locale={locale} fontFamily={fontFamily}>
      {children}
    </ErrorBoundary>
  );
}

/** Always the default colours: the user's own theme may be what has failed. */
const colors = getThemeColors(DEFAULT_THEME, 'dark');

function RecoveryScreen({ locale, fontFamily, onRetry }: Omit<Props, 'children'> & { onRetry: () => void }) {
  const copy = getErrorBoundaryCopy(locale);
  useEffect(() => {
    isRecoveryScreenShown.set(true);
    return () => isRecoveryScreenShown.set(false);
  }, []);
  return (
    <View style={styles.screen}>
      <UnthemedText role="heading" style={[styles.title, { fontFamily: fontFamily?.bold }]}>
        {copy.title}
      </UnthemedText>
      <UnthemedText style={[styles.description, { fontFamily: fontFamily?.regular }]}>
        {copy.description}
      </UnthemedText>
      <Pressable onPress={onRetry} style={styles.button}>
        <UnthemedText style={[styles.label, { fontFamily: fontFamily?.semiBold }]}>{copy.retry}</UnthemedText>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 32,
    gap: 12,
    backgroundColor: colors.background,
  },
  title: { fontSize: 22, color: colors.foreground, textAlign: 'center' },
  description: {
    fontSize: 15,
    lineHeight: 22,
    maxWidth: 360,
    textAlign: 'center',
    color: colors.mutedForeground,
  },
  button: {
    minHeight: 48,
    justifyContent: 'center',
    marginTop: 12,
    paddingHorizontal: 28,
    borderRadius: 24,
    backgroundColor: colors.primary,
  },
  label: { fontSize: 15, color: colors.primaryForeground },
});
