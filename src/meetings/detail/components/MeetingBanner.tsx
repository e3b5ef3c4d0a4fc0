/*
 * Shows one notice above a meeting: its failure, audio that this device still has to send, or the
 * progress of the call. They are tried in that order, except that unsent audio holds back a
 * failure. A failure can offer a retry, which runs through useSingleFlight and reports its outcome
 * in an alert. If nothing applies, the banner renders nothing.
 */
import { StyleSheet } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useMeetingFailure } from '@/meetings/components/useMeetingFailure';
import type { MeetingDetail, PollPhase } from '@/meetings/data/meeting';
import type { MeetingTextKey } from '@/meetings/data/meetingFormats';
import { isMeetingRetryable } from '@/meetings/data/meetingLabels';
import { useRetryMeetingTranscription } from '@/meetings/data/meetings';
import { currentPhase } from '@/meetings/list/data/meetingList';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { recordingTexts, STILL_ON_DEVICE } from '@/meetings/recording/recordingTexts.copy';
import { useIsUnsentHere } from '@/meetings/recording/stores/recordings';
import { showAlert } from '@/services/alerts';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';

/**
 * The Record type makes the compiler ask for a text as soon as a new phase is added.
 */
const PROGRESS: Record<PollPhase, MeetingTextKey> = {
  startup: 'detail.joiningMeeting',
  recording: 'detail.recordingProgress',
  processing: 'detail.processingMeeting',
};

export function MeetingBanner({ detail: { meeting, capabilities } }: { detail: MeetingDetail }) {
  const { text } = useCopy(getMeetingDetailCopy);
  const recordingText = useIosUiCopy(recordingTexts);
  const { colors } = useTheme();
  const failure = useMeetingFailure(meeting);
  const isUnsent = useIsUnsentHere(meeting.id);
  const { mutateAsync } = useRetryMeetingTranscription();
  // Can be empty: a pending meeting planned for 2999 has no phase, but the same meeting has one
  // once its status is “joining”.
  const phase = currentPhase(meeting);

  // Both outcomes are handled inside the flight, so a failed request ends in an alert and not in
  // an unhandled rejection. isRetrying drives the button's busy state.
  const [isRetrying, retry] = useSingleFlight(() =>
    mutateAsync(meeting.id).then(
      () => showAlert(text('detail.retryStarted')),
      (error) => {
        console.warn('[MeetingDetail] Failed to retry transcription:', error);
        showAlert(text('detail.retryFailed'), text('detail.retryFallback'));
      },
    ),
  );

  // While this device still has unsent audio, a failure may not be final.
  if (failure && !isUnsent) {
    // Needs both the right to edit and a meeting that can be retried; otherwise the failure is
    // shown without a button.
    const canRetry = capabilities.canEdit && isMeetingRetryable(meeting);
    return (
      <ErrorState
        title={failure}
        onRetry={canRetry ? retry : undefined}
        retryLabel={text('action.retry')}
        retrying={isRetrying}
        style={styles.place}
      />
    );
  }
  // The waiting room has a hint of its own, which takes precedence over the text of the phase.
  const progress =
    meeting.bot_status === 'in_waiting_room' ? 'detail.waitingRoomHint' : phase && PROGRESS[phase];
  // Unsent audio wins over the progress text, and also stands in for a failure that was held back
  // above.
  const line = isUnsent ? recordingText(STILL_ON_DEVICE) : progress && text(progress);
  if (!line) return null;
  return (
    <Row
      gap={10}
      style={[styles.place, styles.progress, { backgroundColor: withAlpha(colors.primary, 0.08) }]}
    >
      <ActivityIndicator color={colors.primary} />
      <Text role="status" size={13} lineHeight={19} weight="medium" align="start" style={styles.text}>
        {line}
      </Text>
    </Row>
  );
}

const styles = StyleSheet.create({
  place: { marginHorizontal: 20, marginVertical: 6 },
  progress: { padding: 12, borderRadius: 12 },
  text: { flex: 1 },
});
