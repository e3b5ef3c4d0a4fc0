/*
 * Shows the onboarding as one screen whose content changes with the current phase. The screen
 * creates the onboarding object once, starts it in an effect and hands it down through a context,
 * from which the phases take it, as they get no props. The object's stores drive everything here:
 * the phase picks the component, the conversation sets language and text direction, and the call
 * and the unfinished conversation decide whether leaving needs a warning.
 */
import { type ComponentType, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { OwnTextDirection, useLocalization } from '@/i18n/LocalizationProvider';
import { getOnboardingLanguage } from '@/i18n/languageCatalogue';
import { useOtaBusyPublisher } from '@/services/busyStore';
import { useStore } from '@/services/createStore';
import { useUnsentWork } from '@/services/unsentWork';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { AppStatusBar } from '@/ui/AppStatusBar';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { useKeepFocusInside } from '@/ui/hooks/useKeepFocusInside';
import { isCallActive } from '@/voice/engine/liveVoice';
import { OnboardingContext } from '../components/OnboardingContext';
import { ErrorPhase } from '../components/phases/ErrorPhase';
import { GeneratingPhase } from '../components/phases/GeneratingPhase';
import { LanguagePhase } from '../components/phases/LanguagePhase';
import { layout } from '../components/phases/layout';
import { RevealPhase } from '../components/phases/RevealPhase';
import { TypingPhase } from '../components/phases/TypingPhase';
import { VoicePhase } from '../components/phases/VoicePhase';
import { isUnfinished } from '../data/conversation';
import type { OnboardingPhase } from '../stores/flow';
import { createOnboarding } from '../stores/onboarding';

/**
 * The `Record` type makes the compiler demand a component for every phase, so a new phase can't be
 * forgotten here.
 */
const PHASES: Record<OnboardingPhase, ComponentType> = {
  loading: Loading,
  language: LanguagePhase,
  voice: VoicePhase,
  typing: TypingPhase,
  generating: GeneratingPhase,
  reveal: RevealPhase,
  error: ErrorPhase,
};

/** Asks new users about their work, by voice or text, and builds their first workspace from the answers. */
export function ConversationOnboardingScreen() {
  // Passes the function itself, not its result, so React calls it only for the first render and
  // later renders keep the same object.
  const [onboarding] = useState(createOnboarding);
  const { phase } = useStore(onboarding.state);
  const languageCode = useStore(onboarding.conversation, (current) => current.languageCode);
  const { colors, colorMode } = useTheme();
  const { setLocale } = useLocalization();
  // An effect event sees the latest `setLocale` without being a dependency. Otherwise a new
  // `setLocale` would end and restart the onboarding in the effect below.
  const applyLanguage = useEffectEvent((language: string) => setLocale(language));
  // What `show` returns becomes the effect's cleanup, which runs when the screen goes away.
  useEffect(() => onboarding.show((language) => applyLanguage(language)), [onboarding]);
  // Delays updates, which could restart Marrowtide when the user returns to it.
  useOtaBusyPublisher('onboarding', {
    voiceActive: phase === 'voice',
    composing: phase === 'typing',
    turnRunning: phase === 'generating',
  });

  const isInCall = useStore(onboarding.live.call, isCallActive);
  const isOnlyOnDevice = useStore(onboarding.conversation, isUnfinished);
  // Warns the user before the page closes: the conversation is only on this device, and a call would end.
  useUnsentWork('form', isInCall || isOnlyOnDevice);

  // The capital letter matters: JSX would take `<phase />` for a built-in element. As each phase
  // is a different component, React discards the local state of the old one on a change, so what
  // must last belongs in `onboarding`.
  const Phase = PHASES[phase];
  const focusProps = useKeepFocusInside(phase);
  // Fades the primary colour from 12% opacity to none, so the lower edge of the wash doesn't show.
  const wash = `linear-gradient(to bottom, ${withAlpha(colors.primary, 0.12)}, ${withAlpha(colors.primary, 0)})`;

  return (
    <OnboardingContext value={onboarding}>
      <OwnTextDirection value={getOnboardingLanguage(languageCode).direction}>
        {/* Unlike the sign-in screens, this one follows the theme. */}
        <AppStatusBar style={colorMode === 'dark' ? 'light' : 'dark'} />
        <View style={[layout.fill, { backgroundColor: colors.background }]}>
          {phase !== 'loading' && phase !== 'error' && (
            <View style={[styles.wash, backgroundGradient(wash)]} />
          )}
          <SafeAreaView style={styles.column}>
            <View {...focusProps} style={layout.fill}>
              <Phase />
            </View>
          </SafeAreaView>
        </View>
      </OwnTextDirection>
    </OnboardingContext>
  );
}

function Loading() {
  const { colors } = useTheme();
  return (
    <View style={layout.centredPage}>
      <ActivityIndicator size="large" color={colors.primary} />
    </View>
  );
}

/**
 * The wash is positioned absolutely and so takes no room in the layout; the column is rendered
 * after it and lies on top. In a window 800 wide, the column stays at 600 and leaves 100 on either
 * side.
 */
const styles = StyleSheet.create({
  wash: { position: 'absolute', top: 0, left: 0, right: 0, height: 300 },
  column: { flex: 1, width: '100%', maxWidth: 600, alignSelf: 'center' },
});
