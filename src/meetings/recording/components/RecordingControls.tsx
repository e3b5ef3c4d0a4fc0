/*
 * Draws the controls of a running recording: one button that pauses or resumes, and a larger one
 * that stops and saves. It keeps no state of its own. The two flags choose icons, texts and
 * handlers, and a press goes straight to a method of `recording`. During the stop, the pause
 * button is disabled and the other one is busy.
 */
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import type { MeetingRecording } from '../engine/meetingRecording';
import { recordingTexts } from '../recordingTexts.copy';

/**
 * `isPaused` decides which method the first button calls, so it must follow the recording's real
 * state. The methods are passed on without their object, so they must work without `this`.
 */
type RecordingControlsProps = { isPaused: boolean; isStopping: boolean; recording: MeetingRecording };

/**
 * Also the height of the seat around the pause button. That button is 58 high, so it gets 11 above
 * and below, and both buttons and their captions line up.
 */
const STOP_SIZE = 80;

export function RecordingControls({ isPaused, isStopping, recording }: RecordingControlsProps) {
  const uiText = useIosUiCopy(recordingTexts);
  const labels = useCopy(getIosSurfaceLabelsCopy).meetings;
  const { colors } = useTheme();
  // Stands for what a press will do, not for the present state.
  const Glyph = isPaused ? Play : Pause;

  return (
    <Row align="flex-start">
      <View style={[styles.column, styles.side]}>
        <View style={styles.seat}>
          <IconButton
            icon={<Glyph size={22} color={colors.foreground} fill={colors.foreground} />}
            size={58}
            fill="muted"
            label={uiText(isPaused ? 'Resume recording' : 'Pause recording')}
            accessibilityHint={uiText(
              isPaused
                ? 'Reopens the microphone and continues this meeting.'
                : 'Closes and saves the current segment. Time paused is not counted.',
            )}
            disabled={isStopping}
            switchesBack
            onPress={isPaused ? recording.resume : recording.pause}
          />
        </View>
        <Caption text={uiText(isPaused ? 'Resume' : 'Pause')} />
      </View>
      <View style={styles.column}>
        <IconButton
          icon={<View style={[styles.square, { backgroundColor: colors.background }]} />}
          size={STOP_SIZE}
          color="background"
          fill={withAlpha(colors.destructive, isStopping ? 0.55 : 1)}
          label={labels.stopAndSave}
          busy={isStopping}
          onPress={recording.stop}
          style={!isStopping && { boxShadow: `0 0 28px ${withAlpha(colors.destructive, 0.45)}` }}
        />
        <Caption text={uiText(isStopping ? 'Saving final segments…' : 'Stop & save')} />
      </View>
      <View
        // As wide as the pause button's column, to centre the stop button.
        style={styles.side}
      />
    </Row>
  );
}

const Caption = ({ text }: { text: string }) => (
  <Text size={13} weight="medium" color="mutedForeground" align="center">
    {text}
  </Text>
);

/**
 * The two side columns share what the middle one leaves. So the stop button stays centred even
 * when its caption changes to the longer text for saving.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 10 },
  side: { flex: 1 },
  seat: { height: STOP_SIZE, justifyContent: 'center' },
  square: { width: 26, height: 26, borderRadius: 7 },
});
