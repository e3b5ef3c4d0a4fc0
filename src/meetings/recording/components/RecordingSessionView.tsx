/*
 * Draws the screen shown while a meeting is prepared, recorded, paused or saved. The session
 * passed in decides which warning, delay note, chip label and progress line appear, while the
 * recording object supplies the level, the elapsed time and the title update. Title edits go out
 * through that object and are displayed again from the session, so the title field keeps no copy
 * of the text. Elapsed seconds bypass the session: the timer block subscribes to them itself.
 */
import CloudOff from 'lucide-react-native/icons/cloud-off';
import CloudUpload from 'lucide-react-native/icons/cloud-upload';
import Pencil from 'lucide-react-native/icons/pencil';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import Timer from 'lucide-react-native/icons/timer';
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { formatLocaleDate } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { StepNote } from '@/meetings/components/StepControls';
import { useStore } from '@/services/createStore';
import { MAX_SPEECH_RECORDING_SECONDS } from '@/services/device/media/speech';
import { isDevelopmentHost } from '@/services/device/system/developmentHost';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { TextInput, type TextInputHandle } from '@/ui/controls/TextInput';
import { Dot } from '@/ui/Dot';
import { Pulse } from '@/ui/motion/Pulse';
import { Row } from '@/ui/Row';
import { formatTime, isPaused, type LiveSession, recordingErrorKey } from '../data/recordingSession';
import type { MeetingRecording } from '../engine/meetingRecording';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import { recordingTexts, STILL_ON_DEVICE } from '../recordingTexts.copy';
import { LevelTrail } from './LevelTrail';
import { RecordingControls } from './RecordingControls';
import { useBackgroundNote } from './useBackgroundNote';

/**
 * The session holds the values to display and is only read here. Changes go through `recording`,
 * which also carries the faster-moving level and elapsed time.
 */
type LiveProps = { session: LiveSession; recording: MeetingRecording };

export function RecordingSessionView({ session, recording }: LiveProps) {
  const { text } = useCopy(getMeetingCreationCopy);
  // Stopping is kept apart from being paused: it turns off the level trail and the upload line,
  // and the controls receive both flags.
  const isStopping = session.status === 'stopping';
  const hasPaused = isPaused(session);
  // Preparing comes first. The upload line then needs a finished chunk, no stop in progress and no
  // delay: with a finished chunk and a delay of 'waiting' the result is null, because the delay
  // note already covers that audio and "uploading" would contradict it.
  const progress =
    session.status === 'preparing'
      ? 'a11y.record'
      : session.hasFinishedChunk && !isStopping && !session.delay
        ? 'full.uploading'
        : null;

  // The title can be edited while recording, so the keyboard may be open. With "handled", a tap on
  // a recording control reaches it at once, where the default would spend the first tap on closing
  // the keyboard.
  return (
    <ScrollView
      contentContainerStyle={styles.content}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="interactive"
    >
      <Warning session={session} />
      <Delay session={session} />
      <StatusChip session={session} />
      <TitleBlock session={session} recording={recording} />
      <TimerBlock isPaused={hasPaused} recording={recording} />
      <LevelTrail level={recording.level} active={!isStopping && !hasPaused} />
      <View style={styles.space} />
      {progress ? (
        <Text size={13} color="mutedForeground" align="center">
          {text(progress)}
        </Text>
      ) : null}
      <RecordingControls isPaused={hasPaused} isStopping={isStopping} recording={recording} />
      <SafetyNote isPaused={hasPaused} />
    </ScrollView>
  );
}

/** Explains why audio hasn't been sent although the microphone works. */
function Delay({ session: { delay, title } }: { session: LiveSession }) {
  const uiText = useIosUiCopy(recordingTexts);
  // Waiting and gone are the only delays explained here. Another value, such as 'signedOut',
  // renders nothing in this place, and `Warning` uses that one to strengthen its colours.
  if (delay === 'waiting') return <StepNote boxed icon={CloudUpload} text={uiText(STILL_ON_DEVICE)} />;
  if (delay !== 'gone') return null;
  // The title goes in as a parameter, so the whole sentence, including the quotation marks, can be
  // translated as one text.
  const note = uiText(
    '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.',
    { p0: title },
  );
  return <StepNote boxed icon={CloudOff} text={note} />;
}

/** Returns the most important warning, if there is one. */
function useWarning(session: LiveSession) {
  // Both text sources and the locale are read before the first return, since hooks must run in the
  // same order on each render.
  const { text } = useCopy(getMeetingCreationCopy);
  const uiText = useIosUiCopy(recordingTexts);
  const { locale } = useLocalization();
  const { soundLostAt, noAudioCaptured, noInput, slept } = session.microphone;
  const timeOf = (moment: number) => formatLocaleDate(locale, moment, { hour: 'numeric', minute: '2-digit' });

  // The first match wins, so a current loss of sound hides an error, and an error hides the notes
  // about missing input. The comparison is with null because the value is a moment in
  // milliseconds, which shouldn't be tested for truthiness.
  if (soundLostAt !== null)
    return uiText('No sound has been recorded since {{p0}}. Trying the microphone again…', {
      p0: timeOf(soundLostAt),
    });
  const error = recordingErrorKey(session);
  if (error) return text(error);
  if (noAudioCaptured) return text('record.noAudioCaptured');
  if (noInput) return text('record.noInput');
  // Comes last because it describes a gap that is already over. Without such a gap the falsy value
  // itself is returned, which is why `Warning` tests for truthiness instead of comparing with
  // null.
  return (
    slept &&
    uiText('Nothing was recorded from {{p0}} to {{p1}}: this device was asleep.', {
      p0: timeOf(slept.from),
      p1: timeOf(slept.to),
    })
  );
}

function Warning({ session }: { session: LiveSession }) {
  const { colors } = useTheme();
  const warning = useWarning(session);
  if (!warning) return null;

  const isSignedOut = session.delay === 'signedOut';
  // Doubles both opacities when the user is signed out: the background goes from 0.07 to 0.14 and
  // the border from 0.25 to 0.5. The text also becomes bolder.
  const strength = isSignedOut ? 2 : 1;
  const tint = {
    backgroundColor: withAlpha(colors.destructive, 0.07 * strength),
    borderColor: withAlpha(colors.destructive, 0.25 * strength),
  };
  return (
    <View style={[styles.warning, tint]}>
      <Text
        role="alert"
        size={13}
        lineHeight={19}
        weight={isSignedOut ? 'semiBold' : 'medium'}
        color="destructive"
        align="center"
      >
        {warning}
      </Text>
    </View>
  );
}

/**
 * Returns the English text, which `StatusChip` then translates, so a new label also needs an entry
 * in the recording texts. Stopping is tested before pausing: a paused recording that is being
 * stopped reads "Saving".
 */
function chipLabel(session: LiveSession) {
  if (session.status === 'stopping') return 'Saving';
  if (session.status === 'preparing') return 'Preparing…';
  return isPaused(session) ? 'Paused' : 'Recording';
}

/**
 * Defined once outside the component, so each render passes the same object to `Pulse`. The cast
 * keeps the opacity a pair, where TypeScript would otherwise infer `number[]`.
 */
const BLINK = { up: 900, opacity: [1, 0.25] as [number, number] };

/** Says "Recording" only while sound is recorded. */
function StatusChip({ session }: { session: LiveSession }) {
  const { text } = useCopy(getMeetingCreationCopy);
  const uiText = useIosUiCopy(recordingTexts);
  const { colors } = useTheme();
  const { soundLostAt } = session.microphone;
  const hasPaused = isPaused(session);
  // The dot pulses only if all three conditions hold. After a loss of sound the status may still
  // be 'recording', yet the dot rests at half opacity and the label becomes the no-audio title.
  const isRecordingSound = session.status === 'recording' && !hasPaused && soundLostAt === null;
  const accent = hasPaused ? colors.mutedForeground : colors.destructive;
  const dot = <Dot size={8} color={accent} />;

  return (
    <Row>
      <Row gap={8} style={[styles.chip, { borderColor: withAlpha(accent, 0.35) }]}>
        {isRecordingSound ? <Pulse beat={BLINK}>{dot}</Pulse> : <View style={styles.resting}>{dot}</View>}
        <Text role="status" size={13} weight="semiBold" color={accent}>
          {soundLostAt === null ? uiText(chipLabel(session)) : text('record.noAudioAlertTitle')}
        </Text>
      </Row>
    </Row>
  );
}

function TitleBlock({ session, recording }: LiveProps) {
  const uiText = useIosUiCopy(recordingTexts);
  const labels = useCopy(getIosSurfaceLabelsCopy).meetings;
  const { colors } = useTheme();
  // Colours the line under the title, which stands in for the hidden focus ring. The line is 1
  // wide in both states and merely transparent without focus, so the layout doesn't shift.
  const [hasFocus, setFocus] = useState(false);
  // Lets the pencil focus the field. The pencil is hidden from assistive technology and the tab
  // order because the field beside it already has the same label.
  const input = useRef<TextInputHandle>(null);
  const start = formatLocaleDate('en-US', session.startedAt, { hour: 'numeric', minute: '2-digit' });

  return (
    <View style={styles.block}>
      <Row style={styles.titleRow}>
        <TextInput
          ref={input}
          value={session.title}
          onChangeText={recording.updateTitle}
          placeholder={labels.untitledMeeting}
          accessibilityLabel={labels.meetingTitle}
          size={22}
          weight="serif"
          hidesFocusRing
          selectTextOnFocus
          returnKeyType="done"
          onFocus={() => setFocus(true)}
          onBlur={() => setFocus(false)}
          style={[styles.title, { borderColor: hasFocus ? colors.primary : 'transparent' }]}
        />
        <IconButton
          aria-hidden
          tabIndex={-1}
          icon={Pencil}
          label={labels.meetingTitle}
          size={24}
          iconSize={14}
          color="mutedForeground"
          onPress={() => input.current?.focus()}
        />
      </Row>
      <Text size={13} color="mutedForeground" align="center">
        {start ? `${uiText('Started {{p0}}', { p0: start })}  ·  ` : ''}
        {uiText('Device microphone')}
      </Text>
    </View>
  );
}

/** Separate, so that only this part renders every second. */
function TimerBlock({ isPaused, recording }: { isPaused: boolean; recording: MeetingRecording }) {
  const uiText = useIosUiCopy(recordingTexts);
  // Counted in seconds, like the limit it is subtracted from. With a limit of 3600, for example,
  // 90 elapsed seconds would leave 3510 to be formatted as the remaining time.
  const elapsed = useStore(recording.elapsed);

  return (
    <View style={styles.block}>
      <Text
        role="timer"
        size={72}
        lineHeight={84}
        weight="serif"
        align="center"
        maxFontSizeMultiplier={1.2}
        style={styles.digits}
      >
        {formatTime(elapsed)}
      </Text>
      <Row gap={6}>
        <Icon source={Timer} size={14} color="mutedForeground" />
        <Text size={13} color="mutedForeground" style={styles.digits}>
          {isPaused ? `${uiText('Paused')} · ` : ''}
          {`${formatTime(MAX_SPEECH_RECORDING_SECONDS - elapsed)} ${uiText('left of your')} ${formatTime(MAX_SPEECH_RECORDING_SECONDS)}`}
        </Text>
      </Row>
    </View>
  );
}

function SafetyNote({ isPaused }: { isPaused: boolean }) {
  const uiText = useIosUiCopy(recordingTexts);
  // Read even when one of the other notes is chosen, because a hook can't be called conditionally
  // inside `note`.
  const backgroundNote = useBackgroundNote();

  function note() {
    // The pause is tested first, so its text also replaces the Expo Go one: while nothing is
    // recorded, what happens on leaving the app matters less than how to resume.
    if (isPaused) {
      return uiText(
        'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.',
      );
    }
    if (isDevelopmentHost) {
      return uiText(
        'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.',
      );
    }
    return backgroundNote;
  }

  return <StepNote boxed icon={ShieldCheck} iconColor="success" text={note()} />;
}

/**
 * `flexGrow` lets short content fill the screen, and `space` takes up the free height, which
 * pushes the controls to the bottom. The empty view would have a gap of 20 on both sides, 40 in
 * total, so its margin of -20 takes one of them back. Tabular digits share one width, which keeps
 * the running time from jittering.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, width: '100%', maxWidth: 640, alignSelf: 'center', gap: 20, padding: 20 },
  space: { flex: 1, marginTop: -20 },
  warning: { padding: 12, borderRadius: 12, borderWidth: 1 },
  chip: { paddingHorizontal: 12, paddingVertical: 6, borderRadius: 999, borderWidth: 1 },
  resting: { opacity: 0.5 },
  block: { alignItems: 'center', gap: 4 },
  // As wide as the pencil at the other end, so that the title is centred.
  titleRow: { alignSelf: 'stretch', paddingStart: 24 },
  title: { flex: 1, minHeight: 44, paddingVertical: 0, textAlign: 'center', borderBottomWidth: 1 },
  digits: { flexShrink: 1, fontVariant: ['tabular-nums', 'lining-nums'] },
});
