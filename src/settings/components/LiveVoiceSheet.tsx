/*
 * Lets the user pick the engine for voice calls and, unless that engine is GPT-Live, a Gemini
 * voice. Both choices are saved at once, through separate single-flight handlers, so each has its
 * own busy flag. Saving a voice closes the sheet, while saving an engine leaves it open, because
 * the content below depends on the engine. A failed save is logged and reported, and the sheet
 * stays open.
 */
import { useQuery } from '@tanstack/react-query';
import Info from 'lucide-react-native/icons/info';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { haptics } from '@/services/device/system/haptics';
import { useProfile, useUpdateProfile } from '@/services/user/profile';
import { emitProfileUpdated } from '@/services/user/userInit';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import type { LiveVoiceProvider } from '@/voice/engine/liveVoice';
import { normalizeGeminiLiveVoice } from '@/voice/engine/voiceCatalogue';
import { voicePersonasQuery } from '@/voice/personas/data/voicePersonas';
import { CurrentVoiceCard } from '@/voice/ui/components/voices/CurrentVoiceCard';
import { GeminiVoiceOptions } from '@/voice/ui/components/voices/GeminiVoiceOptions';
import { LiveVoiceProviderSection } from '@/voice/ui/components/voices/LiveVoiceProviderSection';
import { useLiveVoiceProvider } from '@/voice/ui/data/liveVoiceProvider';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';
import { showMessage } from '../data/settingsAlerts';
import { getSettingsCopy } from '../settings.copy';

/**
 * Builds a rejection handler that differs only in its log line. The handler returns normally, so
 * the promise it is attached to resolves, and the failure doesn't surface a second time as an
 * unhandled rejection.
 */
const createFailureHandler = (logLine: string) => (error: unknown) => {
  console.error(logLine, error);
  showMessage('voice.failureTitle', 'voice.unavailable');
};

/** Chooses the next call's voice engine, and Gemini's voice for users who haven't chosen a persona. */
export function LiveVoiceSheet({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const { colors } = useTheme();
  const { text } = useCopy(getSettingsCopy);
  const uiText = useIosUiCopy(voiceTexts);
  const voice = normalizeGeminiLiveVoice(useProfile().data?.gemini_live_voice);
  // `variables` holds the input of the latest update. The voice list uses it to mark the voice
  // being saved, since the profile may still contain the old one.
  const { mutateAsync: updateProfile, variables: changes } = useUpdateProfile();
  // The personas are fetched only while the sheet is open. Until they have arrived this is false,
  // so the hint about the persona's voice can appear a moment after the sheet.
  const hasChosenPersona = Boolean(
    useQuery({ ...voicePersonasQuery, enabled: isOpen }).data?.defaultPersonaId,
  );
  const providers = useLiveVoiceProvider({ open: isOpen });

  // The failure handler is the second argument of `then`, so it handles a failed update but not an
  // error thrown by the success steps. `onClose` is among those steps, so after a failure the user
  // can pick again right away.
  const [isSavingVoice, handleVoiceChange] = useSingleFlight((chosen: string) =>
    updateProfile({ gemini_live_voice: chosen }).then(() => {
      emitProfileUpdated();
      haptics.success();
      onClose();
    }, createFailureHandler('Live voice update failed:')),
  );
  // There is no `onClose` here: after a switch to Gemini the user may want to pick a voice next,
  // and after a switch to GPT-Live the explanation appears in the same place.
  const [isSavingProvider, handleProviderChange] = useSingleFlight((provider: LiveVoiceProvider) =>
    providers
      .setProvider(provider)
      .then(haptics.success, createFailureHandler('Live voice provider update failed:')),
  );

  // The checks below ask only whether the provider is "gpt-live". While the provider is still
  // unknown, the sheet therefore shows the Gemini content, and the fallback for `page` agrees with
  // that. Keep the two in step, or the page would change without new content.
  return (
    <BottomSheet
      visible={isOpen}
      onClose={onClose}
      handleWidth={34}
      // With a new `page`, the sheet may also shrink.
      page={providers.provider ?? 'gemini'}
      title={text('settings.liveVoice')}
      description={uiText('Used for voice mode and spoken replies.')}
      footer={
        <Row gap={8} style={[styles.note, { borderColor: colors.border }]}>
          <Info size={14} color={colors.mutedForeground} />
          <Text size={12} color="mutedForeground" align="start" style={styles.fill}>
            {uiText('Samples are generated live — delivery varies slightly between runs.')}
          </Text>
        </Row>
      }
    >
      <View style={styles.top}>
        <LiveVoiceProviderSection
          state={providers}
          disabled={isSavingProvider || isSavingVoice}
          onSelect={handleProviderChange}
        />
        {providers.provider === 'gpt-live' ? (
          <Text size={13} lineHeight={19} color="mutedForeground" align="start">
            {uiText(
              'GPT-Live takes its voice from the persona you call with, so the Gemini voices below do not apply.',
            )}
          </Text>
        ) : (
          <>
            {hasChosenPersona && (
              <Text size={13} lineHeight={19} color="mutedForeground" align="start">
                {uiText(
                  'Your calls speak with the voice of the persona you have chosen, so the voices below do not apply to them.',
                )}
              </Text>
            )}
            <CurrentVoiceCard voice={voice} disabled={isSavingVoice} />
          </>
        )}
      </View>
      {providers.provider !== 'gpt-live' && (
        <GeminiVoiceOptions
          value={voice}
          onSelect={handleVoiceChange}
          disabled={isSavingVoice}
          savingVoice={isSavingVoice ? changes?.gemini_live_voice : null}
        />
      )}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  top: { gap: 14, paddingTop: 6, paddingHorizontal: 12 },
  note: { paddingTop: 12, borderTopWidth: StyleSheet.hairlineWidth },
  fill: { flex: 1 },
});
