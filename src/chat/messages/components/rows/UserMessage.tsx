/*
 * Renders a message of the user in one of two forms: a card if it carries recipe metadata, else a
 * bubble with the typed text. Both forms show attachments, given answers and the time, but only
 * the written one has the row of actions. Data flows down from the row's props, and presses go
 * back up through its callbacks.
 */
import { StyleSheet, View } from 'react-native';
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { typedTextOf } from '@/chat/messages/data/typedTextOf';
import { userMessageText } from '@/chat/messages/data/userMessageText';
import { chatTexts } from '@/i18n/chatTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { RecipeMessageCard } from '@/recipes/components/message/RecipeMessageCard';
import type { RecipeMessageMetadata } from '@/recipes/data/recipeMessageMetadata';
import { storageCacheKey } from '@/services/links/links';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { MessageAttachments } from '../attachments/MessageAttachments';
import type { MessageViewProps } from './ChatMessageRow';
import { GivenAnswers } from './GivenAnswers';
import { MessageTime } from './MessageTime';
import { TurnActions } from './TurnActions';

export function UserMessage(props: MessageViewProps) {
  const { message, timestamp } = props;
  // This alone decides the form. With metadata, the text of the message is handed to the card as
  // its prompt instead of being shown in a bubble.
  const { recipeMetadata } = message;
  return (
    <View style={styles.message}>
      {recipeMetadata ? (
        <View style={styles.recipe}>
          <MessageAttachments
            isUser
            attachments={filesBesideRecipe(message.attachments, recipeMetadata)}
            chatId={props.currentChatId}
          />
          <RecipeMessageCard
            recipeMetadata={recipeMetadata}
            promptContent={userMessageText(message.content)}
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

/** The recipe's card shows the files that were chosen for its variables. */
function filesBesideRecipe(attachments: MessageAttachment[] = [], { variables }: RecipeMessageMetadata) {
  // The links may have different tokens.
  const fileOf = (url: string) => storageCacheKey(url) ?? url;
  // A value without a storage key, such as plain text, is compared as it stands. Two links to one
  // stored file count as equal if they share the key, even when their tokens differ.
  const shown = variables.map(({ value }) => fileOf(value));
  // An attachment without a url is left out too. With files A and B attached and A chosen for a
  // variable, only B is returned.
  return attachments.filter(({ url }) => url && !shown.includes(fileOf(url)));
}

function WrittenMessage(props: MessageViewProps) {
  const { message, timestamp, currentChatId, onCopyMessage, onMessageLongPress } = props;
  const { colors } = useTheme();
  const text = useIosUiCopy(chatTexts);
  // If this is empty, both the bubble and the copy action are left out, while attachments, answers
  // and the time still show.
  const written = typedTextOf(message);

  // Copying hands over the same text that the bubble shows, not the raw content. Without a long
  // press handler, onMore stays undefined and its button isn't drawn. A steer state other than
  // 'queued' reads as 'In context'.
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
        onCopy={written ? () => onCopyMessage(written) : undefined}
        onMore={onMessageLongPress && (() => onMessageLongPress(message))}
      />
    </View>
  );
}

/**
 * The written form takes at most 84% of the width and sits at the right edge, so it stays apart
 * from text that uses the full width.
 */
const styles = StyleSheet.create({
  message: { gap: 16 },
  recipe: { alignItems: 'flex-end', gap: 8 },
  written: { alignSelf: 'flex-end', alignItems: 'flex-end', maxWidth: '84%', gap: 8 },
  // Without a maximum width, a long link would overflow the bubble.
  bubble: { maxWidth: '100%', borderRadius: 20, paddingHorizontal: 16, paddingVertical: 10 },
});
