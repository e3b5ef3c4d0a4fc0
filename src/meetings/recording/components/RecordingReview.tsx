/*
 * Contains the two steps of the sheet that wait for a decision: what to do with a picked file, and
 * whether to retry after an error. Both act through `recording` and share the pair of buttons in
 * `Choices`. The order differs by action: discarding comes before the sheet closes, and saving
 * after it.
 */
import Check from 'lucide-react-native/icons/check';
import Clock from 'lucide-react-native/icons/clock';
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { Step, StepInput } from '@/meetings/components/StepControls';
import { showAlert } from '@/services/alerts';
import { useTheme } from '@/theme/ThemeProvider';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { type FileSession, formatTime, recordingErrorKey } from '../data/recordingSession';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import { useMeetingRecording } from '../stores/recordings';
import { usePreview } from './usePreview';

type ReviewProps = { file: FileSession; onCancel: () => void; afterClosing: (action: () => void) => void };

/** Lets the user play, rename, save or discard a picked audio file. */
export function RecordingReview({ file, onCancel, afterClosing }: ReviewProps) {
  const { text } = useCopy(getMeetingCreationCopy);
  const { colors } = useTheme();
  const { recording } = useMeetingRecording();
  const preview = usePreview(file.audioUri);
  const error = recordingErrorKey(file);
  // Another attempt wouldn't make the file smaller. So the save button is disabled and shows this
  // error as its label, and discarding remains possible.
  const isTooLarge = error === 'record.fileTooLarge';
  // Only the label changes after a failed upload. A retry calls the same `recording.save` as the
  // first attempt.
  const saveLabel = file.status === 'upload_failed' ? 'record.retrySave' : 'record.saveMeeting';

  // The button for keeping the file has no handler, so it just closes the alert and leaves the
  // file and its title as they are.
  const askToDiscard = () =>
    showAlert(text('record.discardTitle'), text('record.discardDescription'), [
      { text: text('action.keep'), style: 'cancel' },
      {
        text: text('action.discard'),
        style: 'destructive',
        // The sheet stays open until discarding has ended. `finally` closes it even if that fails,
        // so the user isn't held here.
        onPress: () => recording.discard().finally(onCancel),
      },
    ]);

  // The title field shows `file.title` and sends each change to `recording.updateTitle`. The
  // session holds the title, so saving needs no argument for it.
  return (
    <Step>
      {/* 0 if the length is unknown, as for a picked file. */}
      {file.elapsedSeconds > 0 ? (
        <Row gap={6} style={[styles.chip, { backgroundColor: colors.muted }]}>
          <Icon source={Clock} size={14} color="mutedForeground" />
          <Text size={13} weight="medium">
            {formatTime(file.elapsedSeconds)}
          </Text>
        </Row>
      ) : null}
      <Button
        variant="outline"
        icon={preview.isPlaying ? Pause : Play}
        label={text(preview.isPlaying ? 'action.pause' : 'action.preview')}
        accessibilityLabel={text('a11y.preview')}
        onPress={preview.toggle}
      />
      <StepInput
        value={file.title}
        onChangeText={recording.updateTitle}
        placeholder={text('title.placeholder')}
        accessibilityLabel={text('a11y.title')}
      />
      {error ? (
        <Text role="alert" size={13} color="destructive" align="start">
          {text(error)}
        </Text>
      ) : null}
      <Choices
        cancel={{
          label: text('action.discard'),
          accessibilityLabel: text('a11y.discard'),
          onPress: askToDiscard,
        }}
        confirm={{
          icon: Check,
          label: text(isTooLarge ? error : saveLabel),
          accessibilityLabel: text('a11y.saveMeeting'),
          disabled: isTooLarge,
          disabledOpacity: 0.35,
          // Passes the method without calling it, so that the upload starts only after the sheet
          // has closed. Once the status is 'uploading', `MeetingRecorder` shows its full-screen
          // window instead of this step.
          onPress: () => afterClosing(recording.save),
        }}
      />
    </Step>
  );
}

/**
 * `MeetingRecorder` checks for the status 'error' before it looks for a file. So this step gets no
 * file, and shows the same text for each failure.
 */
export function RecordingError({ onCancel }: Pick<ReviewProps, 'onCancel'>) {
  const { text } = useCopy(getMeetingCreationCopy);
  const { recording } = useMeetingRecording();
  return (
    <View style={styles.error}>
      <Step>
        <Text role="alert" color="destructive" align="center">
          {text('record.error')}
        </Text>
        <Choices
          cancel={{
            label: text('action.cancel'),
            accessibilityLabel: text('a11y.cancel'),
            // Unlike `askToDiscard`, this discards without a question. The sheet closes
            // afterwards, whether or not it worked.
            onPress: () => recording.discard().finally(onCancel),
          }}
          confirm={{
            icon: RotateCcw,
            label: text('action.retry'),
            accessibilityLabel: text('a11y.retry'),
            onPress: recording.retryAfterError,
          }}
        />
      </Step>
    </View>
  );
}

/**
 * The caller's props are spread first, so the look of the cancel button is fixed here. The confirm
 * button brings its own icon, and only its style is set.
 */
const Choices = ({ cancel, confirm }: { cancel: ButtonProps; confirm: ButtonProps }) => (
  <Row gap={10} align="stretch">
    <Button {...cancel} variant="secondary" icon={X} style={styles.cancel} />
    <Button {...confirm} style={styles.confirm} />
  </Row>
);

/**
 * The confirm button gets 1.6 of 2.6 parts, about 62% of the width without the gap.
 */
const styles = StyleSheet.create({
  chip: { alignSelf: 'center', paddingHorizontal: 12, paddingVertical: 6, borderRadius: 999 },
  error: { minHeight: 160, justifyContent: 'center' },
  cancel: { flex: 1, paddingHorizontal: 8 },
  confirm: { flex: 1.6 },
});
