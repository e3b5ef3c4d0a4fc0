/*
 * Shows a text field with a close and a send button while a call is active and its composing flag
 * is set. The text lives in the draft store `call.message`, not in component state, so it outlasts
 * the field: each keystroke goes through `call.message.type`, and the field reads its value back
 * from that store. The Enter key and the send button obey one shared condition, a connected call
 * and a message that isn't blank.
 */
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import X from 'lucide-react-native/icons/x';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { textToSend } from '@/chat/composer/data/draft';
import { useChatDraft, useSentText } from '@/chat/composer/stores/chatDraft';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { moveFocusTo } from '@/services/device/input/moveFocusTo';
import { useTheme } from '@/theme/ThemeProvider';
import { FieldFocusArea } from '@/ui/controls/FieldFocusArea';
import { IconButton } from '@/ui/controls/IconButton';
import { TextInput, type TextInputHandle } from '@/ui/controls/TextInput';
import { Row } from '@/ui/Row';
import { isCallActive, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { closeComposer, sendMessage } from '@/voice/ui/data/callActions';

type Props = { call: LiveVoiceController };

/** The field for typing into the call. Closing the overlay keeps the text, but closing the field doesn't. */
export function OverlayComposer({ call }: Props) {
  const isOpen = useStore(call.isComposing);
  const isLive = useStore(call, isCallActive);
  // A call that stops being active hides the field even if `isComposing` is still true. Each
  // opening mounts `Composer` anew, which is what lets `autoFocus` take effect every time.
  return isLive && isOpen && <Composer call={call} />;
}

function Composer({ call }: Props) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const { live } = useCopy(getIosSurfaceLabelsCopy);
  const text = useChatDraft(call.message);
  const sentText = useSentText(call.message);
  // Text that is only spaces or line breaks counts as no message: after `trim`, "  " equals '' and
  // the send button stays disabled.
  const hasMessage = useStore(call.message, (draft) => textToSend(draft).trim() !== '');
  const isConnected = useStore(call, ({ connectionState }) => connectionState === 'connected');
  const field = useRef<TextInputHandle>(null);
  // Stricter than the condition for showing the field: in an active state other than `connected`,
  // the text can be edited but not sent.
  const canSend = isConnected && hasMessage;

  return (
    <Row
      gap={8}
      align="flex-end"
      // In a browser, the views around the field would also react to a press on it, and interrupt the model's speech.
      onStartShouldSetResponder={() => true}
      style={[styles.row, { backgroundColor: colors.inputSurface, borderColor: colors.border }]}
    >
      <FieldFocusArea field={field} />
      <TextInput
        ref={field}
        multiline
        growsWithText
        hidesFocusRing
        autoFocus
        value={text}
        onChangeText={call.message.type}
        sendOnEnter={() => canSend && void sendMessage(call)}
        // While a message is being sent, its text is the placeholder.
        placeholder={sentText || live.typeMessagePlaceholder}
        accessibilityLabel={live.messageToAssistant}
        style={styles.field}
      />
      <IconButton
        icon={X}
        label={live.closeComposer}
        size={34}
        iconSize={18}
        color="mutedForeground"
        hitSlop={10}
        onPress={() => closeComposer(call)}
      />
      <IconButton
        usesTypedText
        icon={ArrowUp}
        label={t('chat.sendMessage')}
        size={34}
        iconSize={18}
        fill={canSend ? 'primary' : 'muted'}
        color={canSend ? 'primaryForeground' : 'mutedForeground'}
        disabled={!canSend}
        disabledOpacity={1}
        haptic="lightImpact"
        onPress={() => {
          // Not awaited, so the focus moves within the same press and not only after the sending
          // has finished.
          void sendMessage(call);
          // The button is disabled now. In a browser, the focus would be lost with it.
          moveFocusTo(field.current);
        }}
      />
    </Row>
  );
}

/**
 * One line of text gives a height of 50: a button of 34, twice the padding of 7 and twice the
 * border of 1. The radius of 25 is half of that, which rounds the ends fully. The field grows with
 * its text up to 92.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 50,
    marginTop: 14,
    marginHorizontal: 20,
    padding: 7,
    paddingStart: 18,
    borderRadius: 25,
    borderWidth: 1,
  },
  field: { flex: 1, alignSelf: 'center', minHeight: 22, maxHeight: 92, paddingVertical: 0 },
});
