/*
 * Turns the reason for a meeting's failure into a text for the user. `meetingFailureReason` makes
 * the decision; a known reason carries its own text key, and the other kinds are looked up here.
 */
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import type { MeetingRecord } from '../data/meeting';
import { meetingFailureReason } from '../data/meetingLabels';
import { getMeetingDetailCopy } from '../meetingDetail.copy';
import { meetingTexts } from '../meetingTexts.copy';
import { getMeetingCreationCopy } from '../recording/meetingCreation.copy';
import { recordingTexts } from '../recording/recordingTexts.copy';
import { useIsParkedHere } from '../recording/stores/recordings';

/** Returns why the meeting failed, or null if it didn't. */
export function useMeetingFailure(meeting: MeetingRecord) {
  // These hooks must stay above the early return, or their number would change when a meeting
  // fails.
  const { text } = useCopy(getMeetingDetailCopy);
  const creation = useCopy(getMeetingCreationCopy);
  const uiText = useIosUiCopy(meetingTexts);
  const recordingText = useIosUiCopy(recordingTexts);
  const isParked = useIsParkedHere(meeting.id);
  const reason = meetingFailureReason(meeting);
  if (!reason) return null;
  if (reason.kind === 'known') return text(reason.key);
  // Builds the three texts and picks one by `kind`, so a new kind needs an entry here.
  return {
    noSpeech: uiText('No speech was detected in this recording.'),
    // If the service has refused the audio, this device still has it.
    noAudio: isParked
      ? recordingText('Recording kept on this device')
      : creation.text('record.noAudioCaptured'),
    generic: text('detail.transcriptionFallback'),
  }[reason.kind];
}
