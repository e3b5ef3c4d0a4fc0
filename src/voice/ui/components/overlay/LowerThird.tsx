/*
 * Fills the area under the orb with one of two things: an error panel, or the running task above
 * the transcript. The choice is made from the call's state on each render, and an error takes the
 * place of both other parts. Actions on the error come from the parent as callbacks, while the
 * task row and the transcript act on the call directly. The transcript part only prepares data,
 * and `VoiceTranscript` does the drawing and scrolling.
 */
import Mic from 'lucide-react-native/icons/mic';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { lookUp } from '@/services/parse';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { Chevron } from '@/ui/controls/Chevron';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Notice } from '@/ui/Notice';
import { Row } from '@/ui/Row';
import { normalizeLiveTurns } from '@/voice/engine/liveTurns';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import { findBuildProblem, handleTapToInterrupt } from '@/voice/ui/data/callActions';
import { useCaptionsMode } from '@/voice/ui/stores/captionsMode';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';
import { VoiceTranscript } from '../VoiceTranscript';

/**
 * The first two keys match what `findBuildProblem` can return; `other` is the title when it finds
 * nothing.
 */
const ERROR_TITLES = {
  needsRebuild: 'Live voice needs a rebuild',
  noAudio: 'Live voice needs a dev build',
  other: 'Live voice hit an error',
} as const;

/**
 * Keyed by task status. Just these two statuses mean that the task waits for the user; with
 * another status the row shows its normal label.
 */
const WAITING_TEXTS = {
  awaiting_approval: 'Waiting for your approval',
  awaiting_question: 'Waiting for your answer',
} as const;

type Call = { call: LiveVoiceController };
type ErrorActions = { onRetry: () => void; onLeave: () => void };

/** Shows the error, or else the running task and the transcript. */
export function LowerThird(props: Call & ErrorActions & { name: string; voiceWorkLabel: string | null }) {
  // After the other props are taken out, `errorActions` holds `onRetry` and `onLeave`, which go on
  // to the panel unchanged.
  const { call, name, voiceWorkLabel, ...errorActions } = props;
  // In the "minimal" mode the text appears as a subtitle under the orb instead, so it isn't shown
  // twice.
  const showsTranscript = useCaptionsMode().mode === 'full';
  // During a call, `error` may be a mere notice, which isn't shown here.
  const error = useStore(call, (state) =>
    state.connectionState === 'error' || findBuildProblem(state.error) ? state.error : null,
  );

  // Tests the message, not the connection state, so an error state without a message still shows
  // the task and the transcript.
  if (error) return <ErrorPanel error={error} {...errorActions} />;
  return (
    <View style={styles.third}>
      {voiceWorkLabel ? <TaskRow call={call} label={voiceWorkLabel} /> : null}
      {showsTranscript && <Transcript call={call} name={name} />}
    </View>
  );
}

/**
 * The title is one of three translated texts, while the message below is shown as it came, cut to
 * three lines. The notice holds only the texts, so the buttons aren't part of the alert.
 */
function ErrorPanel({ error, onRetry, onLeave }: ErrorActions & { error: string }) {
  const { colors } = useTheme();
  const ui = useIosUiCopy(voiceTexts);
  const { common, live } = useCopy(getIosSurfaceLabelsCopy);
  return (
    <View
      style={[
        styles.panel,
        { backgroundColor: colors.card, borderColor: withAlpha(colors.destructive, 0.35) },
      ]}
    >
      <Notice role="alert" style={styles.texts}>
        <Text weight="semiBold" align="start">
          {ui(ERROR_TITLES[findBuildProblem(error) ?? 'other'])}
        </Text>
        <Text size={13} lineHeight={19} color="mutedForeground" align="start" numberOfLines={3}>
          {error}
        </Text>
      </Notice>
      <Row gap={10} align="stretch">
        <Button pill label={common.tryAgain} textSize={14} onPress={onRetry} style={styles.fill} />
        <Button
          pill
          variant="outline"
          label={live.backToChat}
          textSize={14}
          onPress={onLeave}
          style={styles.fill}
        />
      </Row>
    </View>
  );
}

/**
 * A waiting task changes both icon and text. With the status `awaiting_approval`, the row shows
 * the microphone and "Waiting for your approval"; otherwise it shows a spinner and the label from
 * the parent. A tap goes to the chat in either case.
 */
function TaskRow({ call, label }: Call & { label: string }) {
  const { colors } = useTheme();
  const ui = useIosUiCopy(voiceTexts);
  // There may be no active task in the state, hence the optional chain.
  const waiting = useStore(call, ({ voiceActiveTask }) => lookUp(WAITING_TEXTS, voiceActiveTask?.status));
  return (
    <Pressable accessibilityLabel={ui('Open task in chat')} onPress={() => call.goToChat()}>
      <Row gap={10} style={[styles.task, { backgroundColor: colors.card, borderColor: colors.border }]}>
        {waiting ? <Mic size={18} color={colors.warning} /> : <ActivityIndicator color={colors.primary} />}
        <Text size={14} weight="medium" align="start" numberOfLines={1} style={styles.fill}>
          {waiting ? ui(waiting) : label}
        </Text>
        <Chevron />
      </Row>
    </Pressable>
  );
}

/** If space is short, the top of the transcript is cut off, so that the task stays visible. */
function Transcript({ call, name }: Call & { name: string }) {
  // The selector returns the stored turns, and normalizing happens in the render below.
  // `VoiceTranscript` then gets one array and finds the current turn by comparing that array's own
  // objects.
  const turns = useStore(call, (state) => state.turns);
  const isSpeaking = useStore(call, (state) => state.isModelSpeaking);
  // GPT-Live doesn't say how much of a reply has been spoken.
  const reportsProgress = useStore(call, (state) => state.liveProvider !== 'gpt-live');
  // Without a progress function, the transcript scrolls to the newest words instead of the spoken
  // line. `getSpokenProgress` is handed over without its object, so it mustn't rely on `this`.
  return (
    <View style={styles.transcript}>
      <VoiceTranscript
        turns={normalizeLiveTurns(turns)}
        personaLabel={name}
        followSpeech={isSpeaking}
        getSpokenProgress={reportsProgress ? call.getSpokenProgress : undefined}
        onTap={() => handleTapToInterrupt(call)}
      />
    </View>
  );
}

/**
 * `third` caps the task and the transcript together. With a task row of 46 and the gap of 12, the
 * transcript gets at most 232 - 46 - 12 = 174. Only the transcript may shrink, and `flex-end` with
 * hidden overflow makes it lose its oldest lines first. The error panel is drawn outside `third`,
 * so the cap doesn't apply to it.
 */
const styles = StyleSheet.create({
  third: { maxHeight: 232, flexShrink: 1, gap: 12, marginTop: 10, paddingHorizontal: 24 },
  transcript: { flexShrink: 1, justifyContent: 'flex-end', overflow: 'hidden' },
  panel: { gap: 14, marginHorizontal: 24, padding: 16, borderRadius: 20, borderWidth: 1 },
  texts: { gap: 4 },
  task: { minHeight: 46, paddingHorizontal: 14, borderRadius: 16, borderWidth: StyleSheet.hairlineWidth },
  fill: { flex: 1 },
});
