/*
 * Draws the row of controls for a voice call. The caller passes in the state of the voice engine,
 * which decides the icons, the labels and whether the call can be finished. Presses go to the
 * onboarding object and its `live` engine, so the row holds no state and changes when the engine's
 * state does.
 */
import Mic from 'lucide-react-native/icons/mic';
import MicOff from 'lucide-react-native/icons/mic-off';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Volume2 from 'lucide-react-native/icons/volume-2';
import VolumeX from 'lucide-react-native/icons/volume-x';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { Row } from '@/ui/Row';
import type { LiveEngineState } from '@/voice/engine/liveVoice';
import { useOnboarding, useTexts } from '../OnboardingContext';
import { ScaleButton, ScaleIconButton } from '../ScalePressable';
import { TypingDots } from '../TypingDots';
import { layout } from './layout';

/** Before this, the user has said too little to build a workspace from. */
const FINISH_AFTER_SECONDS = 45;
/**
 * The size of the icon buttons and the least height of the pill. Half of it rounds the pill's
 * ends.
 */
const HEIGHT = 52;

/** The buttons to mute and to finish a call. Until the user can finish, shows who is speaking. */
export function CallControls({
  call: { isMicMuted, isMuted: isSpeakerMuted, isModelSpeaking, sessionElapsed },
}: {
  /**
   * `isMuted` concerns the speaker. It is renamed above so that it can't be confused with
   * `isMicMuted`.
   */
  call: LiveEngineState;
}) {
  // The methods of `live` are handed to the buttons without their object, so they must work
  // without `this`. `generateWorkspace` is called with no arguments, so it can't receive a press
  // event by mistake.
  const { live, generateWorkspace } = useOnboarding();
  const { colors } = useTheme();
  const texts = useTexts();
  // At 44 seconds the pill is still there; from 45 on, the finish button takes its place, whoever
  // is speaking.
  return (
    <Row gap={10}>
      <ScaleIconButton
        size={HEIGHT}
        icon={isMicMuted ? MicOff : Mic}
        label={isMicMuted ? texts.unmuteMicrophone : texts.muteMicrophone}
        color={isMicMuted ? 'destructive' : 'foreground'}
        fill={isMicMuted ? withAlpha(colors.destructive, 0.14) : 'muted'}
        haptic="selection"
        switchesBack
        onPress={live.toggleMic}
      />
      <ScaleIconButton
        size={HEIGHT}
        icon={isSpeakerMuted ? VolumeX : Volume2}
        label={isSpeakerMuted ? texts.unmuteSpeaker : texts.muteSpeaker}
        color={isSpeakerMuted ? 'mutedForeground' : 'foreground'}
        fill="muted"
        haptic="selection"
        switchesBack
        onPress={live.toggleMute}
      />
      <View style={layout.fill}>
        {sessionElapsed >= FINISH_AFTER_SECONDS ? (
          <ScaleButton
            size="large"
            icon={Sparkles}
            label={texts.finish}
            onPress={() => generateWorkspace()}
          />
        ) : (
          <StatusPill
            sign={isModelSpeaking ? <TypingDots /> : <Dot color={colors.primary} />}
            text={isModelSpeaking ? texts.voice : texts.listening}
          />
        )}
      </View>
    </Row>
  );
}

export function StatusPill({ sign, text }: { sign: ReactNode; text: string }) {
  const { colors } = useTheme();
  return (
    <Row gap={10} style={[styles.pill, { backgroundColor: colors.accentSoft }]}>
      {sign}
      <Text size={14} weight="medium" numberOfLines={2} style={styles.text}>
        {text}
      </Text>
    </Row>
  );
}

/**
 * `flexShrink` lets a long text wrap inside the pill, and `minHeight` lets the pill grow with it.
 */
const styles = StyleSheet.create({
  pill: { justifyContent: 'center', minHeight: HEIGHT, paddingHorizontal: 16, borderRadius: HEIGHT / 2 },
  text: { flexShrink: 1 },
});
