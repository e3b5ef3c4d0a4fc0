import ArrowUp from 'lucide-react-native/icons/arrow-up';
import Square from 'lucide-react-native/icons/square';
import { StyleSheet, View } from 'react-native';
import { useChatDraft } from '@/chat/composer/stores/chatDraft';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { typeInComposer } from '@/chat/screen/stores/links/enhancement';
import { handleSend } from '@/chat/screen/stores/send/handleSend';
import { useSendPreparing } from '@/chat/screen/stores/send/sendPreparation';
import { useCanSendWhileStreaming } from '@/chat/screen/stores/turn/followUps';
import { stopTurn } from '@/chat/screen/stores/turn/stopTurn';
import { useIsRunning } from '@/chat/screen/stores/turn/turn';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { TextInput } from '@/ui/controls/TextInput';

/** A field and a button. The real composer will take its place. */
export function ChatComposer({ chat }: { chat: ChatSession }) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const { text } = useCopy(getChatScreenCopy);
  const draft = useChatDraft(chat.draft);
  const isRunning = useIsRunning(chat);
  const isPreparing = useSendPreparing(chat.preparation);
  const canSendWhileStreaming = useCanSendWhileStreaming(chat);
  const { recipe, isEntryPending } = useStore(chat.composer);
  const canSend = !isEntryPending && (draft.trim() !== '' || recipe !== null);
  const showsStop = isPreparing || (isRunning && !(canSend && canSendWhileStreaming));

  return (
    <View style={[styles.composer, { backgroundColor: colors.inputSurface, borderColor: colors.border }]}>
      <TextInput
        multiline
        ringless
        numberOfLines={1}
        value={draft}
        editable={!isPreparing && !isEntryPending}
        onChangeText={(typed) => typeInComposer(chat, typed)}
        placeholder={t('chat.inputPlaceholder')}
        size={16}
        lineHeight={22}
        style={styles.input}
      />
      <IconButton
        icon={showsStop ? Square : ArrowUp}
        label={showsStop ? text('stream.stopTitle') : t('chat.sendMessage')}
        size={40}
        fill="primary"
        color="primaryForeground"
        disabled={!showsStop && !canSend}
        onPress={() => (showsStop ? stopTurn(chat) : handleSend(chat))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  composer: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 8,
    marginHorizontal: 12,
    marginVertical: 8,
    padding: 6,
    borderWidth: 1,
    borderRadius: 26,
  },
  input: { flex: 1, minWidth: 0, minHeight: 40, maxHeight: 160, paddingHorizontal: 14, paddingVertical: 9 },
});
