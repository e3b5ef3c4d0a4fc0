/*
 * Draws the orb and its caption, and fits the orb to the space that is left. Sizes go round in a
 * loop: layout reports the heights of stage and caption, these give a scale, and the scale sets
 * the orb's slot and the caption's margin, which can cause a new layout. The call's state decides
 * how the orb looks, what a tap on it does and what is announced to a screen reader. In the
 * "minimal" captions mode, a timer also picks the sentence being spoken as a subtitle.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { announce } from '@/services/device/screen/announce';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { useHasLasted } from '@/ui/hooks/useHasLasted';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { normalizeLiveTurns } from '@/voice/engine/liveTurns';
import { isCallActive, type LiveEngineState, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { VoiceOrb } from '@/voice/orb/components/VoiceOrb';
import { ORB_CANVAS, ORB_CAPTION_OFFSET, orbFitScale } from '@/voice/orb/data/orbGeometry';
import { personaSeed } from '@/voice/orb/data/orbProps';
import { handleTapToInterrupt } from '@/voice/ui/data/callActions';
import { deriveOrbState, type OrbState, spokenStatus, voiceCaptionSubtitle } from '@/voice/ui/data/orbState';
import { useCaptionsMode } from '@/voice/ui/stores/captionsMode';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';
import { VoiceHeroCaption } from '../VoiceHeroCaption';

/** After an error, the orb stops moving when this time has passed. */
const ERROR_PAUSE_MS = 1500;
/**
 * Nearly seven readings a second, while the model speaks and captions are "minimal".
 */
const SUBTITLE_REFRESH_MS = 150;
/** In a lower window, the buttons are more important than the orb's minimum size. */
const MIN_WINDOW_FOR_ORB = 420;
/** At most two lines, and the gap above them. */
const HINT_HEIGHT = 44;

type Speaker = { call: LiveVoiceController; name: string };
type Props = Speaker & {
  visible: boolean;
  isHoldingToTalk: boolean;
  isComposing: boolean;
  onStart: () => void;
  onOptions: () => void;
};

/** Shows the orb above its caption. The orb shrinks to the height that the other rows leave. */
export function OrbStage({ call, name, visible, isHoldingToTalk, isComposing, onStart, onOptions }: Props) {
  const { colors, fontScale, systemFontScale } = useTheme();
  const ui = useIosUiCopy(voiceTexts);
  const reduceMotion = useReduceMotion();
  // While the user holds the button to talk, the microphone counts as on.
  const toOrbCallState = (state: LiveEngineState) => ({
    ...state,
    isMicMuted: state.isMicMuted && !isHoldingToTalk,
  });
  // Mode and caption are selected one by one, rather than as the object that `deriveOrbState`
  // returns, so each selector yields a single field. All selectors that depend on the microphone
  // go through `toOrbCallState`, or orb, caption and announcement could disagree while the user
  // holds to talk.
  const mode = useStore(call, (state) => deriveOrbState(toOrbCallState(state), ui).mode);
  const caption = useStore(call, (state) => deriveOrbState(toOrbCallState(state), ui).caption);
  const status = useStore(call, (state) => spokenStatus(toOrbCallState(state), name, ui));
  // For example, a muted microphone gives false here while the user holds the button, so the orb
  // reacts to the voice.
  const isMuted = useStore(call, (state) => toOrbCallState(state).isMicMuted);
  const isSpeaking = useStore(call, (state) => state.isModelSpeaking);
  const isLive = useStore(call, isCallActive);
  const accent = useStore(call, ({ settings }) => settings.personaAccent);
  // Null stands for all modes but the error, so only an unbroken error counts towards the 1500 ms.
  // After that, `active` below becomes false.
  const hasErrorLasted = useHasLasted(mode === 'error' ? mode : null, ERROR_PAUSE_MS);

  // Both heights are 0 until the first layout. They are stored rounded, so a shift by a fraction
  // of a point usually sets the same number and React skips the render, which helps the loop to
  // settle.
  const [stageHeight, setStageHeight] = useState(0);
  const [captionHeight, setCaptionHeight] = useState(0);
  const fitScale = orbFitScale(stageHeight, captionHeight);
  const hasOrb = fitScale > 0;
  // Hiding the orb also hides the hint to tap it. The hint's height still counts, or the orb would fit again and
  // flicker.
  const hiddenHintHeight = hasOrb ? 0 : HINT_HEIGHT * fontScale * systemFontScale;
  // A window 400 high gets no minimum, nor does any window while the user is typing; the stage may
  // then shrink until the orb is hidden.
  const needsMinHeight = useWindowDimensions().height >= MIN_WINDOW_FOR_ORB && !isComposing;
  // With a subtitle, a caption that is too tall is only cut off at the top, as the newest words are at the bottom.
  const showsEnd = useCaptionsMode().mode === 'minimal' && captionHeight > stageHeight;

  // `visible` is a dependency too, so the status is also announced when the overlay opens, not
  // just when it changes.
  useEffect(() => {
    if (visible) announce(status);
  }, [visible, status]);
  // Taps once when the model begins to speak. The connection state is read from a snapshot,
  // because as a dependency it would cause another tap if it changed during speech.
  useEffect(() => {
    if (isSpeaking && call.snapshot().connectionState === 'connected') haptics.lightImpact();
  }, [call, isSpeaking]);

  // Label and action are chosen together, so that a screen reader names what the tap will do.
  // Speaking comes first, as the call is live then too and the tap would otherwise open the
  // options.
  const [label, onPress] = isSpeaking
    ? [ui('{{p0}} is speaking. Tap to interrupt', { p0: name }), () => handleTapToInterrupt(call)]
    : isLive
      ? [ui('Voice session with {{p0}}: {{p1}}. Open voice options', { p0: name, p1: caption }), onOptions]
      : [ui('Start live voice'), onStart];

  // A transform doesn't change layout, so the orb keeps its full canvas size there, and the slot
  // around it supplies the scaled height. At a scale of 0.5, the slot is half the canvas high and
  // the orb is centred in it. When the orb doesn't fit, it stays mounted but is transparent,
  // disabled and hidden from screen readers, and its own scale is kept at 0.01 or more.
  return (
    <View
      style={[styles.stage, needsMinHeight && styles.roomy, showsEnd && styles.alignedToEnd]}
      onLayout={({ nativeEvent }) => setStageHeight(Math.round(nativeEvent.layout.height))}
    >
      <View
        aria-hidden={!hasOrb}
        style={[styles.slot, { height: ORB_CANVAS * fitScale }, !hasOrb && styles.hidden]}
      >
        <Pressable
          accessibilityLabel={label}
          feedback="none"
          disabled={!hasOrb}
          onPress={onPress}
          style={[styles.orb, { transform: [{ scale: Math.max(fitScale, 0.01) }] }]}
        >
          <VoiceOrb
            mode={mode}
            levelMicRef={call.voiceOrbMicRef}
            levelOutRef={call.voiceOrbOutRef}
            silenceMic={isMuted}
            silenceOut={!isSpeaking}
            primaryHex={colors.primary}
            accentColor={accent}
            seed={personaSeed(name)}
            reduceMotion={reduceMotion}
            active={visible && !hasErrorLasted && hasOrb}
          />
        </Pressable>
      </View>
      <View
        style={[styles.caption, { marginTop: ORB_CAPTION_OFFSET * fitScale }]}
        onLayout={({ nativeEvent }) =>
          setCaptionHeight(Math.round(nativeEvent.layout.height + hiddenHintHeight))
        }
      >
        <Caption {...{ call, name, mode, caption }} hasOrb={hasOrb} />
      </View>
    </View>
  );
}

/** A separate component, as its timer and subtitle change all the time. */
function Caption({ call, name, hasOrb, ...orb }: Speaker & OrbState & { hasOrb: boolean }) {
  const ui = useIosUiCopy(voiceTexts);
  const { tapAnywhereToInterrupt } = useCopy(getIosSurfaceLabelsCopy).live;
  const isSpeaking = useStore(call, (state) => state.isModelSpeaking);
  const isLive = useStore(call, isCallActive);
  // Null outside a connection, so no time is shown while the call is connecting or after it has
  // ended.
  const elapsed = useStore(call, (state) =>
    state.connectionState === 'connected' ? state.sessionElapsed : null,
  );
  // The hint about options needs a visible orb, but the one about interrupting doesn't, as that
  // tap works anywhere. `useSubtitle` is a hook inside the JSX, so it must stay unconditional.
  return (
    <VoiceHeroCaption
      {...orb}
      displayName={name}
      elapsed={elapsed}
      hint={isSpeaking ? tapAnywhereToInterrupt : isLive && hasOrb && ui('Tap the orb for options')}
      subtitle={useSubtitle(call, isSpeaking)}
    />
  );
}

/** If captions are "minimal", returns the sentence that is being spoken, or else the last one. */
function useSubtitle(call: LiveVoiceController, isSpeaking: boolean) {
  const isOn = useCaptionsMode().mode === 'minimal';
  // Selects null in the other captions modes, which also keeps the effect below from starting its
  // timer.
  const turns = useStore(call, (state) => (isOn ? state.turns : null));
  const [spokenSentence, setSpokenSentence] = useState<string | null>(null);

  useEffect(() => {
    if (!turns || !isSpeaking) return;
    // Merged once for each change of the turns, not on every tick of the timer.
    const merged = normalizeLiveTurns(turns);
    function refresh() {
      const { playedMs, queuedMs } = call.getSpokenProgress();
      // The share of the audio received so far that has been played: 1500 ms played and 500 ms
      // queued give 0.75. With neither, null avoids dividing zero by zero.
      const progress = playedMs + queuedMs > 0 ? playedMs / (playedMs + queuedMs) : null;
      setSpokenSentence(voiceCaptionSubtitle(merged, progress));
    }
    refresh();
    const timer = setInterval(refresh, SUBTITLE_REFRESH_MS);
    // Runs when speech ends, and also when the turns change. Clearing the sentence lets the
    // fallback below take over, so no old sentence stays on display.
    return () => {
      clearInterval(timer);
      setSpokenSentence(null);
    };
  }, [call, turns, isSpeaking]);

  // Null unless captions are "minimal". Before the first reading and after speech, the sentence is
  // worked out without a progress value.
  return turns && (spokenSentence ?? voiceCaptionSubtitle(normalizeLiveTurns(turns)));
}

/**
 * The caption takes no touches, so a tap on it reaches the view behind, which interrupts the
 * model. `box-none` does the same for the empty area of the slot, while the orb inside stays
 * tappable.
 */
const styles = StyleSheet.create({
  stage: { flex: 1, justifyContent: 'center', overflow: 'hidden' },
  alignedToEnd: { justifyContent: 'flex-end' },
  roomy: { minHeight: 0.72 * ORB_CANVAS },
  slot: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  hidden: { opacity: 0, pointerEvents: 'none' },
  orb: {
    width: ORB_CANVAS,
    height: ORB_CANVAS,
    borderRadius: ORB_CANVAS / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  caption: { pointerEvents: 'none' },
});
