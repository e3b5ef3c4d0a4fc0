import type { PropsWithChildren } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeepAwake } from '@/services/device/screen/keepAwake';
import { useTheme } from '@/theme/ThemeProvider';
import { isCapturing, isSending } from '../data/recordingSession';
import { useMeetingRecording } from '../stores/recordings';
import { ProcessingView } from './ProcessingView';
import { RecordingError, RecordingReview } from './RecordingReview';
import { RecordingSessionView } from './RecordingSessionView';
import { StartForm } from './StartForm';

type MeetingRecorderProps = {
  /** Closes the sheet. */
  onCancel: () => void;
  /** Closes the sheet, and then does this. */
  afterClosing: (action: () => void) => void;
};

/** The record step. It has no state of its own: the session's status says what it shows. */
export function MeetingRecorder({ onCancel, afterClosing }: MeetingRecorderProps) {
  const { status, title } = useMeetingRecording().session;

  if (status === 'idle') return <StartForm />;
  if (status === 'review' || status === 'upload_failed')
    return <RecordingReview onCancel={onCancel} afterClosing={afterClosing} />;
  if (status === 'error') return <RecordingError onCancel={onCancel} />;
  return (
    <FullScreen label={title}>
      {isCapturing(status) ? <RecordingSessionView /> : null}
      {isSending(status) ? (
        <ProcessingView isUploading={status === 'uploading'} meetingTitle={title} />
      ) : null}
    </FullScreen>
  );
}

/** Covers the app and keeps the screen on. No back press dismisses it. */
function FullScreen({ label, children }: PropsWithChildren<{ label: string }>) {
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  useKeepAwake(true, 'meeting-recording');

  return (
    <Modal
      visible
      aria-label={label || undefined}
      animationType="slide"
      presentationStyle="fullScreen"
      statusBarTranslucent
      onRequestClose={() => {}}
    >
      <View
        style={[
          styles.screen,
          { paddingTop: top, paddingBottom: bottom, backgroundColor: colors.background },
        ]}
      >
        {children}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
