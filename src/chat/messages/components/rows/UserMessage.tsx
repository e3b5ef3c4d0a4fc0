import { StyleSheet, View } from 'react-native';
import { userMessageText } from '@/chat/messages/data/userMessageText';
import { chatTexts } from '@/i18n/chatTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { RecipeMessageCard } from '@/recipes/components/message/RecipeMessageCard';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { MessageAttachments } from '../attachments/MessageAttachments';
import type { MessageViewProps } from './ChatMessageRow';
import { GivenAnswers } from './GivenAnswers';
import { MessageTime } from './MessageTime';
import { TurnActions } from './TurnActions';

export function UserMessage(props: MessageViewProps) {
  const { message, timestamp } = props;
  return (
    <View style={styles.message}>
      {message.recipeMetadata ? (
        <View style={styles.recipe}>
          <RecipeMessageCard
            recipeMetadata={message.recipeMetadata}
            promptContent={message.content}
            chatId={props.currentChatId}
            isExpanded={props.isRecipeExpanded ?? false}
            onToggleExpand={() => props.onToggleRecipeExpand?.(message.id)}
          />
          <GivenAnswers messageId={message.id} />
          <MessageTime timestamp={timestamp} />
        </View>
      ) : (
        <WrittenMessage {...props} />
      )}
    </View>
  );
}

function WrittenMessage(props: MessageViewProps) {
  const { message, timestamp, currentChatId, onCopyMessage, onMessageLongPress } = props;
  const { colors } = useTheme();
  const text = useIosUiCopy(chatTexts);
  const written = userMessageText(message.content);

  return (
    <View style={styles.written}>
      {message.attachments?.length ? (
        <MessageAttachments isUser attachments={message.attachments} chatId={currentChatId} />
      ) : null}
      {written ? (
        <View style={[styles.bubble, { backgroundColor: colors.muted }]}>
          <Text selectable size={16} lineHeight={24}>
            {written}
          </Text>
        </View>
      ) : null}
      <GivenAnswers messageId={message.id} />
      {message.harnessSteer && (
        <Text aria-live="polite" size={12} color="mutedForeground">
          {text(message.harnessSteer === 'queued' ? 'Queued' : 'In context')}
        </Text>
      )}
      <TurnActions
        timestamp={timestamp}
        onCopy={() => onCopyMessage(written)}
        onMore={onMessageLongPress && (() => onMessageLongPress(message))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  message: { gap: 16 },
  recipe: { alignItems: 'flex-end', gap: 8 },
  written: { alignSelf: 'flex-end', alignItems: 'flex-end', maxWidth: '84%', gap: 8 },
  // Without a maximum width, a long link would overflow the bubble.
  bubble: { maxWidth: '100%', borderRadius: 20, paddingHorizontal: 16, paddingVertical: 10 },
});
