/*
 * Draws a row with the call's main controls: more options, the microphone, and a button that ends
 * the call or closes the overlay. The connection state decides what a press does: during an active
 * call, the microphone mutes on a tap and talks on a hold, and the end button ends the call;
 * otherwise they start a call and close the overlay. The parent owns the hold state: `MicButton`
 * reports it through `onHold` and gets it back as `isHoldingToTalk`, which changes the button's
 * look, feedback and press area.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Mic from 'lucide-react-native/icons/mic';
import MicOff from 'lucide-react-native/icons/mic-off';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { Row } from '@/ui/Row';
import { isCallActive, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { endCall } from '@/voice/ui/data/callActions';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';

/**
 * Separates a tap from a hold on the microphone: in a call, a press of 200 ms toggles mute on
 * release, while one of 400 ms starts talking at 300 ms and stops on release.
 */
const HOLD_TO_TALK_MS = 300;
/**
 * An active call ends as soon as the button has been held this long, without waiting for the
 * release. A shorter press ends it too, but on release and with a lighter haptic.
 */
const HOLD_TO_END_MS = 600;
/** In a narrower window, the end button would touch a centred microphone. */
const MIN_WIDTH_TO_CENTRE = 350;

const CLOSE = { text: 'Close', label: 'Close live voice' } as const;
/**
 * Has an entry for each connection state, because the lookups below have no fallback. A new state
 * needs an entry here.
 */
const END_BUTTON = {
  connecting: { text: 'Cancel', label: 'Cancel connecting' },
  connected: { text: 'End', label: 'End session' },
  disconnected: CLOSE,
  error: CLOSE,
} as const;

/**
 * `onHold(false)` comes on every release, also after a plain tap, so the parent must accept it
 * when no hold was going on.
 */
type MicProps = {
  call: LiveVoiceController;
  isHoldingToTalk: boolean;
  onHold: (isHoldingToTalk: boolean) => void;
  onStart: () => void;
};

/**
 * The microphone and the end button always need an `onLongPress`: without one, releasing a long press would count as a
 * tap.
 */
export function OverlayDock({
  onMore,
  onClose,
  ...mic
}: MicProps & { onMore: () => void; onClose: () => void }) {
  const { call } = mic;
  const { colors } = useTheme();
  const ui = useIosUiCopy(voiceTexts);
  const { moreOptions } = useCopy(getIosSurfaceLabelsCopy).common;
  const connectionState = useStore(call, (state) => state.connectionState);
  const isLive = isCallActive({ connectionState });
  // With `flex: 1`, both sides share the remaining width equally, which centres the microphone
  // however long the end label is. If the dock spans a window of 350, each side gets (350 - 40
  // padding - 16 gaps - 76 microphone) / 2 = 109, just over the end button's minimum of 104. In a
  // narrower window, the sides keep their natural width and `space-between` spreads the three.
  const sideStyle = useWindowDimensions().width >= MIN_WIDTH_TO_CENTRE && styles.side;

  function end(haptic: keyof typeof haptics) {
    haptics[haptic]();
    endCall(call);
  }

  return (
    <Row style={styles.dock}>
      <Row style={sideStyle}>
        <IconButton
          icon={Ellipsis}
          label={moreOptions}
          size={60}
          iconSize={24}
          onPress={onMore}
          style={[styles.outlined, { borderColor: colors.border }]}
        />
      </Row>
      <MicButton {...mic} />
      <Row style={[sideStyle, styles.trailing]}>
        <Button
          pill
          variant={connectionState === 'connected' ? 'destructive' : 'outline'}
          label={ui(END_BUTTON[connectionState].text)}
          accessibilityLabel={ui(END_BUTTON[connectionState].label)}
          delayLongPress={HOLD_TO_END_MS}
          onPress={() => (isLive ? end('mediumImpact') : onClose())}
          onLongPress={() => isLive && end('heavyImpact')}
          style={styles.end}
        />
      </Row>
    </Row>
  );
}

/**
 * Outside an active call, a long press reports `onHold(false)`, so it doesn't start talking, and
 * as a long press it doesn't start a call either. `selected` is passed only during a call, where
 * it means that the microphone is on.
 */
function MicButton({ call, isHoldingToTalk, onHold, onStart }: MicProps) {
  const { colors } = useTheme();
  const ui = useIosUiCopy(voiceTexts);
  const isLive = useStore(call, isCallActive);
  const isConnecting = useStore(call, (state) => state.connectionState === 'connecting');
  const isMuted = useStore(call, (state) => state.isMicMuted);
  const outline = withAlpha(colors.foreground, 0.25);
  const looks = {
    idle: { icon: Mic, fill: colors.primary, color: colors.primaryForeground, border: colors.primary },
    held: { icon: Mic, fill: withAlpha(colors.primary, 0.16), color: colors.primary, border: colors.primary },
    muted: {
      icon: MicOff,
      fill: withAlpha(colors.foreground, 0.12),
      color: colors.foreground,
      border: outline,
    },
    unmuted: { icon: Mic, fill: undefined, color: colors.foreground, border: outline },
  };
  // Holding takes precedence over muting: a muted microphone that is held shows the open icon
  // until `isHoldingToTalk` is false again.
  const liveLook = isHoldingToTalk ? 'held' : isMuted ? 'muted' : 'unmuted';
  // Without an active call the look is `idle`, even if `isMicMuted` is still set.
  const { icon, fill, color, border } = looks[isLive ? liveLook : 'idle'];
  const liveLabel = isMuted
    ? 'Microphone muted. Tap to unmute, hold to talk'
    : 'Microphone on. Tap to mute, hold to talk';

  return (
    <IconButton
      {...{ fill, color }}
      icon={isConnecting ? <ActivityIndicator color={color} /> : icon}
      label={ui(isLive ? liveLabel : 'Start live voice')}
      size={76}
      iconSize={28}
      selected={isLive ? !isMuted : undefined}
      switchesBack={isLive}
      feedback={isHoldingToTalk ? 'none' : 'fade'}
      haptic={isLive ? 'lightImpact' : undefined}
      delayLongPress={HOLD_TO_TALK_MS}
      // While the user talks, the finger may slide off the button.
      pressRetentionOffset={isHoldingToTalk ? 2000 : undefined}
      onPress={() => (isLive ? call.toggleMic() : onStart())}
      onLongPress={() => onHold(isLive)}
      onPressOut={() => onHold(false)}
      style={[styles.mic, { borderColor: border }]}
    />
  );
}

const styles = StyleSheet.create({
  dock: { justifyContent: 'space-between', gap: 8, paddingTop: 14, paddingHorizontal: 20 },
  side: { flex: 1 },
  trailing: { justifyContent: 'flex-end' },
  outlined: { borderWidth: 1 },
  mic: { borderWidth: 1.5 },
  end: { minHeight: 56, minWidth: 104, flexShrink: 1, paddingHorizontal: 12 },
});
