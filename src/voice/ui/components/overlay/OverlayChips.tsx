/*
 * Shows a row of small notices about the call: the time left, the attached sources, and devices
 * whose state the user should notice. Each is derived from the call's state or the source count on
 * every render, and the whole row vanishes if there is nothing to show. A device chip appears only
 * in the state that its toggle ends, so a tap on it acts as switching off.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import ScreenShare from 'lucide-react-native/icons/screen-share';
import Timer from 'lucide-react-native/icons/timer';
import Video from 'lucide-react-native/icons/video';
import VolumeX from 'lucide-react-native/icons/volume-x';
import X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { isCallActive, type LiveEngineState, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { toggleCamera, toggleScreenShare, toggleSpeaker } from '@/voice/ui/data/callActions';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';

/**
 * `camera` and `screen` are also values of `videoMode`, which is used directly as the key. The
 * labels must differ from one another, as they serve as React keys too.
 */
const DEVICE_CHIPS = {
  camera: { label: 'Camera on', icon: Video, toggle: toggleCamera },
  screen: { label: 'Sharing screen', icon: ScreenShare, toggle: toggleScreenShare },
  speaker: { label: 'Speaker off', icon: VolumeX, toggle: toggleSpeaker },
} as const;

/** Returns the remaining seconds in the last minute. Without a limit, `sessionMaxSeconds` is infinite. */
function countdownOf({ connectionState, sessionMaxSeconds, sessionElapsed }: LiveEngineState) {
  // With a limit of 600 and 555.4 seconds elapsed, 44.6 is rounded to 45. Past the limit the
  // result stays at 0. An infinite limit remains infinite through the rounding, fails the test for
  // 60 and gives null.
  const remaining = Math.max(0, Math.round(sessionMaxSeconds - sessionElapsed));
  return connectionState === 'connected' && remaining <= 60 ? remaining : null;
}

type Props = { call: LiveVoiceController; sourceCount: number; onSources: () => void };

export function OverlayChips({ call, sourceCount, onSources }: Props) {
  const ui = useIosUiCopy(voiceTexts);
  const seconds = useStore(call, countdownOf);
  const video = useStore(call, (state) =>
    isCallActive(state) && state.videoMode !== 'off' ? state.videoMode : null,
  );
  // `isMuted` is about the speaker; the microphone has its own field, `isMicMuted`.
  const isSpeakerOff = useStore(call, (state) => isCallActive(state) && state.isMuted);
  // At most two chips, as `videoMode` holds one value at a time: the camera or the screen, then
  // the speaker.
  const devices = [...(video ? [DEVICE_CHIPS[video]] : []), ...(isSpeakerOff ? [DEVICE_CHIPS.speaker] : [])];
  // Compares with null because 0 seconds is a valid countdown that must still be shown.
  if (seconds === null && sourceCount === 0 && devices.length === 0) return null;

  return (
    <Row gap={8} style={styles.chips}>
      {seconds !== null && <Countdown seconds={seconds} />}
      {sourceCount > 0 && (
        <Chip
          icon={BookOpen}
          label={ui(sourceCount === 1 ? '{{p0}} source' : '{{p0}} sources', { p0: sourceCount })}
          accessibilityLabel={ui('{{p0}} context sources attached', { p0: sourceCount })}
          onPress={onSources}
        />
      )}
      {devices.map(({ label, icon, toggle }) => (
        <Chip
          key={label}
          icon={icon}
          trailingIcon={X}
          label={ui(label)}
          accessibilityLabel={ui('{{p0}}. Tap to turn off', { p0: ui(label) })}
          onPress={() => toggle(call)}
        />
      ))}
    </Row>
  );
}

/**
 * From 60 down to 16 seconds the colour is the warning one, and from 15 the destructive one.
 * Exactly 60 reads "1 min left", and 59 reads "59s left".
 */
function Countdown({ seconds }: { seconds: number }) {
  const { colors } = useTheme();
  const ui = useIosUiCopy(voiceTexts);
  const color = seconds <= 15 ? colors.destructive : colors.warning;
  return (
    <Row role="timer" gap={6} style={[styles.countdown, { borderColor: color }]}>
      <Timer size={14} color={color} />
      <Text testID="voice-warning" size={13} weight="semiBold" color={color} style={styles.digits}>
        {seconds < 60 ? ui('{{p0}}s left', { p0: seconds }) : ui('{{p0}} min left', { p0: 1 })}
      </Text>
    </Row>
  );
}

/**
 * Digits of equal width keep the countdown from changing size with every second.
 */
const styles = StyleSheet.create({
  chips: { flexWrap: 'wrap', justifyContent: 'center', paddingTop: 14, paddingHorizontal: 20 },
  countdown: { minHeight: 34, paddingHorizontal: 14, borderRadius: 999, borderWidth: 1 },
  digits: { fontVariant: ['tabular-nums'] },
});
