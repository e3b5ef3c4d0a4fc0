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
import { androidBackgroundRecordingSupported } from '@/services/device/media/micForegroundService';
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
import { formatTime, type RecordingSession, recordingErrorKey } from '../data/recordingSession';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import { recordingTexts } from '../recordingTexts.copy';
import { useMeetingRecording } from '../stores/recordings';
import { LevelTrail } from './LevelTrail';
import { RecordingControls } from './RecordingControls';

/** A recording in progress. */
export function RecordingSessionView() {
  const { text } = useCopy(getMeetingCreationCopy);
  const { session, recording } = useMeetingRecording();
  const isStopping = session.status === 'stopping';

  return (
    <ScrollView
      contentContainerStyle={styles.content}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="interactive"
    >
      <Warning />
      <StatusChip />
      <TitleBlock />
      <TimerBlock />
      <LevelTrail level={recording.level} active={!isStopping && !session.paused} />
      <View style={styles.space} />
      {session.statusMessage && !isStopping ? (
        <Text size={13} color="mutedForeground" align="center">
          {text(session.statusMessage)}
        </Text>
      ) : null}
      <RecordingControls isPaused={session.paused} isStopping={isStopping} recording={recording} />
      <SafetyNote isPaused={session.paused} />
    </ScrollView>
  );
}

function Warning() {
  const { text } = useCopy(getMeetingCreationCopy);
  const uiText = useIosUiCopy(recordingTexts);
  const { colors } = useTheme();
  const { locale } = useLocalization();
  const { session, noInput, noAudioCaptured, soundLostAt } = useMeetingRecording();
  const key =
    recordingErrorKey(session) ?? (noAudioCaptured ? 'record.noAudioCaptured' : noInput && 'record.noInput');
  const lostSince = formatLocaleDate(locale, soundLostAt, { hour: 'numeric', minute: '2-digit' });
  const warning = lostSince
    ? uiText('No sound has been recorded since {{p0}}. Trying the microphone again…', { p0: lostSince })
    : key && text(key);
  if (!warning) return null;

  const strength = session.authExpired ? 2 : 1;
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
        weight={session.authExpired ? 'semiBold' : 'medium'}
        color="destructive"
        align="center"
      >
        {warning}
      </Text>
    </View>
  );
}

function chipLabel({ status, paused }: RecordingSession) {
  if (status === 'stopping') return 'Saving';
  if (status === 'preparing') return 'Preparing…';
  return paused ? 'Paused' : 'Recording';
}

const BLINK = { up: 900, opacity: [1, 0.25] as [number, number] };

/** Says "Recording" only while sound is recorded. */
function StatusChip() {
  const { text } = useCopy(getMeetingCreationCopy);
  const uiText = useIosUiCopy(recordingTexts);
  const { colors } = useTheme();
  const { session, soundLostAt } = useMeetingRecording();
  const { status, paused } = session;
  const isLive = status === 'recording' && !paused && soundLostAt === null;
  const accent = paused ? colors.mutedForeground : colors.destructive;
  const dot = <Dot size={8} color={accent} />;

  return (
    <Row>
      <Row gap={8} style={[styles.chip, { borderColor: withAlpha(accent, 0.35) }]}>
        {isLive ? <Pulse beat={BLINK}>{dot}</Pulse> : <View style={styles.resting}>{dot}</View>}
        <Text role="status" size={13} weight="semiBold" color={accent}>
          {soundLostAt === null ? uiText(chipLabel(session)) : text('record.noAudioAlertTitle')}
        </Text>
      </Row>
    </Row>
  );
}

function TitleBlock() {
  const uiText = useIosUiCopy(recordingTexts);
  const labels = useCopy(getIosSurfaceLabelsCopy).meetings;
  const { colors } = useTheme();
  const { session, recording } = useMeetingRecording();
  const [hasFocus, setFocus] = useState(false);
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
          ringless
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

/** The only part that is drawn again every second. */
function TimerBlock() {
  const uiText = useIosUiCopy(recordingTexts);
  const { session, recording } = useMeetingRecording();
  const live = useStore(recording.elapsed);
  const elapsed = session.status === 'stopping' ? session.elapsedSeconds : live;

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
          {session.paused ? `${uiText('Paused')} · ` : ''}
          {`${formatTime(MAX_SPEECH_RECORDING_SECONDS - elapsed)} ${uiText('left of your')} ${formatTime(MAX_SPEECH_RECORDING_SECONDS)}`}
        </Text>
      </Row>
    </View>
  );
}

function SafetyNote({ isPaused }: { isPaused: boolean }) {
  const { text } = useCopy(getMeetingCreationCopy);
  const uiText = useIosUiCopy(recordingTexts);

  function note() {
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
    return text(androidBackgroundRecordingSupported ? 'record.backgroundSupported' : 'record.keepScreenOn');
  }

  return <StepNote boxed icon={ShieldCheck} iconColor="success" text={note()} />;
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, width: '100%', maxWidth: 640, alignSelf: 'center', gap: 20, padding: 20 },
  space: { flex: 1, marginTop: -20 },
  warning: { padding: 12, borderRadius: 12, borderWidth: 1 },
  chip: { paddingHorizontal: 12, paddingVertical: 6, borderRadius: 999, borderWidth: 1 },
  resting: { opacity: 0.5 },
  block: { alignItems: 'center', gap: 4 },
  // As wide as the pencil, so that the title stands in the middle.
  titleRow: { alignSelf: 'stretch', paddingStart: 24 },
  title: { flex: 1, minHeight: 44, paddingVertical: 0, textAlign: 'center', borderBottomWidth: 1 },
  digits: { flexShrink: 1, fontVariant: ['tabular-nums', 'lining-nums'] },
});
