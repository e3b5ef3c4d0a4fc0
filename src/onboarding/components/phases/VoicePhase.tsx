/*
 * Shows the voice conversation in one of two views, chosen by whether any bubble came from a call.
 * Before that, a card offers talking or typing; afterwards, the bubbles fill a scrolling list with
 * the call's controls below. The call state and the stored messages are merged into one list of
 * bubbles at the top, and the status text is worked out there too, so both views agree. When a
 * call ends, its bubbles remain and the start buttons take the place of the controls.
 */
import Keyboard from 'lucide-react-native/icons/keyboard';
import Mic from 'lucide-react-native/icons/mic';
import MicOff from 'lucide-react-native/icons/mic-off';
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { OnboardingChatMessage } from '@/onboarding/data/conversation';
import type { ScreenTexts } from '@/onboarding/data/screenTexts';
import { groupLiveTurns } from '@/onboarding/data/spokenMessages';
import { useStore } from '@/services/createStore';
import { useKeepAwake } from '@/services/device/screen/keepAwake';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/controls/Icon';
import { LogoIcon } from '@/ui/pictures/Logo';
import { isCallActive, type LiveEngineState } from '@/voice/engine/liveVoice';
import { ErrorLine, SuggestedConnections } from '../OnboardingConnectionCard';
import { useOnboarding, useTexts } from '../OnboardingContext';
import { BrandLabel, OnboardingMessageBubble } from '../OnboardingMessageBubble';
import { OnboardingSessionHeader } from '../OnboardingSessionHeader';
import { BreathingOrb } from '../orbs';
import { AnimatedEntrance, FadingIn, Headline } from '../pieces';
import { ScaleButton, ScalePressable } from '../ScalePressable';
import { TopBar } from '../TopBar';
import { TypingDots } from '../TypingDots';
import { CallControls, StatusPill } from './CallControls';
import { layout } from './layout';

/**
 * The order of the checks matters. An inactive call gives the idle text whatever its other fields
 * say, and a speaking model wins over waiting: with `isModelSpeaking` and `isWaiting` both true,
 * the result is `texts.voice`, not the dots.
 */
function statusText(call: LiveEngineState, texts: ScreenTexts) {
  if (!isCallActive(call)) return texts.idleStatus;
  if (call.isModelSpeaking) return texts.voice;
  return call.connectionState === 'connecting' || call.isWaiting ? '…' : texts.listening;
}

/** Lets the user choose between talking and typing, and then shows the call. */
export function VoicePhase() {
  const { live, conversation } = useOnboarding();
  const call = useStore(live.call);
  // The selector picks out the messages, as this screen needs nothing else from the conversation,
  // such as the draft.
  const messages = useStore(conversation, (current) => current.messages);
  const status = statusText(call, useTexts());
  const bubbles = groupLiveTurns(call.turns, messages);
  // Bubbles without `call` don't count, so messages that were only typed leave the start view in
  // place. The test doesn't ask whether the call is still active, which keeps the spoken text on
  // screen after it ends.
  const hasSpokenMessages = bubbles.some((bubble) => bubble.call);
  // Keeps the screen on, as users don't touch the phone while they talk.
  useKeepAwake(isCallActive(call), 'onboarding');
  return (
    <>
      <TopBar />
      {hasSpokenMessages ? (
        <CallView call={call} status={status} bubbles={bubbles} />
      ) : (
        <StartView call={call} status={status} />
      )}
    </>
  );
}

type CallProps = { call: LiveEngineState; status: string };

/**
 * The status pill uses the status text as its key. A new status therefore mounts a new pill, which
 * fades in again instead of changing its text in place.
 */
function StartView({ call, status }: CallProps) {
  const { startVoiceOnboarding } = useOnboarding();
  const texts = useTexts();
  const isRunning = isCallActive(call);
  // Counts muting only during a call, so that the orb shows the plain microphone whenever pressing
  // it would start one.
  const isMuted = isRunning && call.isMicMuted;
  // Doubles as a start button. It is disabled during a call, so that a press can't start another,
  // and the opacity of 1 keeps it from looking faded while it shows the call's activity.
  const orb = (
    <ScalePressable
      accessibilityLabel={texts.startVoice}
      disabled={isRunning}
      disabledOpacity={1}
      onPress={startVoiceOnboarding}
    >
      <BreathingOrb size={132} active={isRunning && !isMuted} speaking={call.isModelSpeaking}>
        <Icon source={isMuted ? MicOff : Mic} size={44} color="primary" />
      </BreathingOrb>
    </ScalePressable>
  );

  return (
    <ScrollView contentContainerStyle={layout.centredPage}>
      <Card style={styles.card}>
        <View style={styles.centred}>
          <BrandLabel />
          <Headline picture={orb} title={texts.voice} body={texts.voiceBody} />
        </View>
        {isRunning ? (
          <FadingIn key={status} ms={220} style={styles.centred}>
            <StatusPill sign={<TypingDots />} text={status} />
          </FadingIn>
        ) : (
          <StartButtons error={call.error} />
        )}
      </Card>
    </ScrollView>
  );
}

function CallView({ call, status, bubbles }: CallProps & { bubbles: OnboardingChatMessage[] }) {
  const { colors } = useTheme();
  const list = useRef<ScrollView>(null);
  // A ref, as a new position needs no render of its own. Zero means that nothing is measured yet,
  // and the list then scrolls to its end. The list's padding of 20 puts even the first bubble
  // below zero's position, so a real measurement isn't mistaken for a missing one.
  const lastTop = useRef(0);
  // Scrolls to the start of the last bubble, once the next frame has measured it.
  const showLastBubble = () =>
    requestAnimationFrame(() =>
      lastTop.current > 0 ? list.current?.scrollTo({ y: lastTop.current }) : list.current?.scrollToEnd(),
    );

  return (
    <>
      <FadingIn ms={220}>
        <OnboardingSessionHeader
          title="Marrowtide"
          detail={status}
          icon={<LogoIcon size={22} color={colors.primary} />}
          trailing={call.isModelSpeaking && <TypingDots />}
        />
      </FadingIn>
      <ScrollView
        ref={list}
        tabIndex={0}
        contentContainerStyle={layout.conversation}
        onContentSizeChange={showLastBubble}
      >
        {bubbles.map((bubble) => (
          <OnboardingMessageBubble
            key={bubble.id}
            content={bubble.content}
            isUser={bubble.role === 'user'}
            onLayout={({ nativeEvent }) => {
              // Earlier bubbles are laid out too, and without this check they could overwrite the
              // position of the last one. Comparing by identity works because both sides come from
              // the same `bubbles` array.
              if (bubble === bubbles.at(-1)) lastTop.current = nativeEvent.layout.y;
            }}
          />
        ))}
        <SuggestedConnections delay={100} />
      </ScrollView>
      <View style={layout.bottomBar}>
        {isCallActive(call) ? <CallControls call={call} /> : <StartButtons error={call.error} />}
      </View>
    </>
  );
}

/**
 * Used by both views whenever no call is active. A translated `callError` is preferred, and the
 * raw error appears only if there is none. An empty error counts as no error.
 */
function StartButtons({ error }: { error: string | null }) {
  const { startVoiceOnboarding, startTypedOnboarding } = useOnboarding();
  const texts = useTexts();
  return (
    <View style={styles.starts}>
      {error ? <ErrorLine text={texts.callError ?? error} /> : null}
      <ScaleButton size="large" icon={Mic} label={texts.startVoice} onPress={startVoiceOnboarding} />
      <AnimatedEntrance delay={180}>
        <ScaleButton
          variant="plain"
          color="mutedForeground"
          weight="medium"
          icon={Keyboard}
          label={texts.startTyping}
          onPress={() => startTypedOnboarding()}
        />
      </AnimatedEntrance>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 24, padding: 20, borderRadius: 28 },
  centred: { alignItems: 'center' },
  starts: { gap: 8 },
});
