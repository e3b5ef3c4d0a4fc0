/*
 * Draws a compact bar for a running voice call, with a label that opens the full call screen and
 * buttons for the microphone and for hanging up. The call object is itself the store: selectors
 * read the connection, speech and mute state from it, and the buttons call its methods, whose
 * effects come back through the same store. The caller supplies the text about current work and
 * decides what expanding means, so the bar holds no state of its own.
 */
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Mic from 'lucide-react-native/icons/mic';
import MicOff from 'lucide-react-native/icons/mic-off';
import X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useKeepAwake } from '@/services/device/screen/keepAwake';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { Row } from '@/ui/Row';
import { type LiveVoiceController, reconnectingText } from '@/voice/engine/liveVoice';

/**
 * A null `workLabel` makes the bar describe the conversation instead, which is what
 * `RunningCallBar` relies on.
 */
type Props = { call: LiveVoiceController; workLabel: string | null; onExpand: () => void };

/** Shows the running call while its overlay is closed: above the composer, or on other screens in `RunningCallBar`. */
export function LiveVoiceBar({ call, workLabel, onExpand }: Props) {
  const { colors } = useTheme();
  // When the screen turns off, Android stops the call from hearing the user.
  useKeepAwake(true, 'voice');
  const copy = useCopy(getIosChatChromeCopy);
  const { status } = useCopy(getChatInputCopy);
  // Read separately from the state text, since the dot, the icon and the button's label must show
  // the mute even while the text says something else.
  const isMicMuted = useStore(call, (state) => state.isMicMuted);
  // The first match wins, from the most to the least urgent. Connecting hides everything else, as
  // the other states mean little without a connection. A work label then hides thinking and
  // speaking, and "muted" or "listening" is left for when nothing else is going on. A muted call
  // whose model is speaking therefore shows the speaking text, with the dot in the muted colour.
  const stateText = useStore(call, (state) => {
    if (state.connectionState === 'connecting') return reconnectingText(state) ?? status.connecting;
    if (workLabel) return workLabel;
    if (state.isWaiting) return copy.agentThinking;
    if (state.isModelSpeaking) return copy.speaking;
    return state.isMicMuted ? copy.muted : copy.listening;
  });
  // Built on each render because the colours come from the current theme, which the static styles
  // below can't know.
  const tint = {
    backgroundColor: withAlpha(colors.primary, 0.1),
    borderColor: withAlpha(colors.primary, 0.28),
  };

  // The two buttons are siblings of the pressable area, not inside it, so muting or ending the
  // call doesn't also expand it. A failed `disconnect` is swallowed here, which prevents an
  // unhandled rejection.
  return (
    <Row gap={8} style={[styles.bar, tint]}>
      <Pressable
        accessibilityLabel={copy.openLiveVoice}
        haptic="lightImpact"
        onPress={onExpand}
        style={styles.open}
      >
        <Row gap={8}>
          <Dot size={8} color={isMicMuted ? colors.mutedForeground : colors.primary} />
          <Text size={13} weight="medium" numberOfLines={1} style={styles.label}>
            {`${copy.liveVoice} · ${stateText}`}
          </Text>
          <ChevronUp size={16} color={colors.mutedForeground} />
        </Row>
      </Pressable>
      <IconButton
        icon={isMicMuted ? MicOff : Mic}
        label={isMicMuted ? copy.unmuteMicrophone : copy.muteMicrophone}
        size={36}
        iconSize={17}
        color={isMicMuted ? 'foreground' : 'primary'}
        fill={withAlpha(colors.foreground, 0.06)}
        haptic="lightImpact"
        switchesBack
        onPress={() => call.toggleMic()}
      />
      <IconButton
        icon={X}
        label={copy.endVoiceSession}
        size={36}
        iconSize={17}
        color="destructive"
        fill={withAlpha(colors.destructive, 0.14)}
        haptic="mediumImpact"
        onPress={() => call.disconnect().catch(() => {})}
      />
    </Row>
  );
}

/**
 * `flex: 1` gives the pressable area all the width that the buttons leave. The label may shrink
 * within it, so a long text is cut off and the chevron stays visible.
 */
const styles = StyleSheet.create({
  bar: {
    marginHorizontal: 12,
    marginBottom: 8,
    paddingStart: 14,
    paddingEnd: 6,
    paddingVertical: 2,
    borderRadius: 18,
    borderWidth: StyleSheet.hairlineWidth,
  },
  open: { flex: 1, minHeight: 44, justifyContent: 'center' },
  label: { flexShrink: 1 },
});
