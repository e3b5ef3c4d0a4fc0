/*
 * Lays out everything that belongs to one reply, from its header to the suggestions below it.
 * `AssistantReply` decides which parts apply, based on whether the reply is streaming, whether it
 * is the last one and whether a card waits for the user. `ReplyBody` then picks between the layout
 * for agent replies and the ordinary one. `ReplyFooter` supplies the actions once the reply has
 * settled, and copies the text together with its closing note.
 */
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCanvas } from '@/canvas/components/CanvasProvider';
import { FailedEditNote } from '@/canvas/components/FailedEditNote';
import { OpenInCanvasButton } from '@/canvas/components/OpenInCanvasButton';
import { PageOfReply } from '@/canvas/components/PageOfReply';
import { findAnnouncedPage } from '@/canvas/data/replies/announcedPage';
import { TurnActivity } from '@/chat/activity/components/rail/TurnActivity';
import { closingNoteDisplayText, withClosingNote } from '@/chat/activity/data/closingNote';
import { hasConnectionLink } from '@/chat/messages/data/agentReply';
import { hasPlanToCopy, messageToPlainText, replyToCopy } from '@/chat/messages/data/plainText';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { modelUsedLabel } from '@/models/data/modelUsedLabel';
import { HarnessRouteChip } from '@/models/effort/components/HarnessRouteChip';
import { mayContainPlan } from '@/plans/data/planMarkers';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { MessageAttachments } from '../attachments/MessageAttachments';
import { MessageContent } from '../MessageContent';
import { AgentMessageContent } from './AgentMessageContent';
import { AIMessageHeader } from './AIMessageHeader';
import type { MessageViewProps } from './ChatMessageRow';
import { FollowUpSuggestions } from './FollowUpSuggestions';
import { ActionGap, TurnActions } from './TurnActions';

/** Shows a reply, and any question or approval of its run. */
export function AssistantReply(props: MessageViewProps) {
  const { message, isLastMessage, currentChatId, onRetry, onMessageLongPress, followUps } = props;
  const { content, isStreaming = false, liveMetadata } = message;
  // A reply that begins with "Error:" only reports a failure.
  const canRetry = !isStreaming && (message.outgoing === 'unsent' || content.startsWith('Error:'));
  // The card is passed to a row regardless of its place, so this check keeps it under the last
  // reply. On earlier rows the value is `false`, which React renders as nothing.
  const pendingCard = isLastMessage && props.pendingCard;
  // The text shows some of the images itself.
  const attachments = message.attachments?.filter(
    ({ type, url }) => type !== 'image' || !url || !content.includes(url),
  );
  const canvas = useCanvas();
  // This takes the unfiltered attachments, unlike the list that is displayed below, so an image
  // that the text already shows is still passed on to the page.
  const reply = { content, messageId: message.id, chatId: currentChatId, attachments: message.attachments };
  // This is null during streaming and where no canvas is provided. `pageInText` is then null as
  // well, and no button is shown in either place.
  const openPageButton = canvas && !isStreaming ? <PageOfReply canvas={canvas} {...reply} /> : null;
  // If the text announces the page, the button is shown there, and otherwise below the reply.
  const pageInText = openPageButton && findAnnouncedPage(content);

  // The order of the children is the order on screen. `isWorking` needs a stream whose text is
  // still blank and no pending card, so text of only spaces or line breaks still counts as
  // working. Retry, the failure text and the footer wait for the stream to end. The footer is also
  // left out while `outgoing` has a value, as for an unsent message that offers a retry.
  return (
    <View style={styles.reply}>
      <AIMessageHeader
        personaAvatarUrl={liveMetadata?.personaAvatarUrl}
        personaAccent={liveMetadata?.personaAccent}
        onLongPress={onMessageLongPress && (() => onMessageLongPress(message))}
      />
      <ReplyBody
        {...props}
        isWorking={isStreaming && !content.trim() && !pendingCard}
        page={pageInText && { ...pageInText, openButton: openPageButton }}
      />
      {message.failure && !isStreaming ? (
        <Text selectable size={13} lineHeight={19} color="destructive">
          {message.failure}
        </Text>
      ) : null}
      {!isStreaming && <FailedEditNote messageId={message.id} />}
      {canRetry && <RetryBanner onPress={() => onRetry(message.id)} />}
      {attachments?.length ? (
        <MessageAttachments isUser={false} attachments={attachments} chatId={currentChatId} />
      ) : null}
      {!pageInText && openPageButton}
      {message.harnessRoutes ? <HarnessRouteChip routes={message.harnessRoutes} /> : null}
      {!isStreaming && !message.outgoing && <ReplyFooter {...props} />}
      {pendingCard}
      {isLastMessage && !isStreaming && !pendingCard && followUps && <FollowUpSuggestions {...followUps} />}
    </View>
  );
}

/**
 * Takes the row's props plus two values that the parent has computed. `pendingCard` is only tested
 * here for its presence, as the parent draws the card itself.
 */
function ReplyBody({
  message,
  currentChatId,
  isLastMessage,
  harnessStatus,
  pendingCard,
  isWaiting,
  planInterview,
  textStart,
  isWorking,
  page,
}: MessageViewProps & Pick<ComponentProps<typeof MessageContent>, 'page'> & { isWorking: boolean }) {
  const { id, content, isStreaming, citations, reasoningContent, toolExecutions, harnessClosingNote } =
    message;
  // The status belongs to the current run, so earlier replies must not repeat it.
  const status = isLastMessage ? harnessStatus : null;
  const isAskingUser = isLastMessage && Boolean(pendingCard);
  // The note is held back until the stream ends. An empty string hides it in the JSX below.
  const closingNote = isStreaming ? '' : closingNoteDisplayText(harnessClosingNote);
  // Replies in agent mode also contain remarks about the work. Any reply may ask the user to connect an app.
  const hasLinkInText = hasConnectionLink(content) && !mayContainPlan(content);
  // An empty `authRequests` list has length 0 and doesn't select this layout. A link in the text
  // does, unless the text may contain a plan: such a reply stays in the ordinary layout, which
  // receives `planInterview`.
  if (message.isAgentMessage || message.authRequests?.length || hasLinkInText) {
    return (
      <AgentMessageContent
        message={message}
        chatId={currentChatId}
        page={page}
        textStart={textStart}
        isWorking={isWorking}
      />
    );
  }
  // The reasoning goes to `TurnActivity`, and `hideReasoning` keeps `MessageContent` from showing
  // it a second time. While a card waits for the user, the text counts as complete even though the
  // stream is still open, so its last words aren't held back.
  return (
    <>
      <TurnActivity
        executions={toolExecutions}
        reasoning={reasoningContent}
        isStreaming={isStreaming}
        waitingOnUser={isAskingUser}
        statusLabel={status}
        showMark={isWorking}
        answered={content.trim() !== ''}
        turnStartedAtMs={message.turnStartedAtMs}
      />
      <MessageContent
        content={content}
        isStreaming={isStreaming}
        citations={citations}
        isWaiting={isWaiting}
        isTextComplete={isAskingUser}
        hideReasoning
        planInterview={planInterview}
        page={page}
        textStart={textStart}
        messageId={id}
        chatId={currentChatId}
      />
      {closingNote ? (
        <Text selectable size={13} lineHeight={19} color="mutedForeground">
          {closingNote}
        </Text>
      ) : null}
    </>
  );
}

/**
 * Only reports the press. The parent binds the reply's id, and the row's owner performs the retry.
 */
function RetryBanner({ onPress }: { onPress: () => void }) {
  const { colors } = useTheme();
  const copy = useCopy(getChatScreenCopy);
  return (
    <Button
      pill
      icon={RefreshCw}
      label={copy.text('message.tapRetry')}
      textSize={14}
      weight="medium"
      color="destructive"
      fill={withAlpha(colors.destructive, 0.08)}
      onPress={onPress}
      style={styles.retry}
    />
  );
}

/**
 * Mounted only for replies that are neither streaming nor outgoing, so the content that it copies
 * or opens in the canvas is final.
 */
function ReplyFooter(props: MessageViewProps) {
  const { message, timestamp, onCopyMessage, onMessageLongPress, onOpenSaveOutput } = props;
  const { t } = useLocalization();
  const { id, content, model_used, harnessClosingNote, isAgentMessage } = message;
  const model = model_used ? modelUsedLabel(model_used) : undefined;
  // The note is added before anything is derived from the text, so the check for copyable text and
  // the copied text agree. "At noon." with the note "Bring a towel" becomes "At noon.", a blank
  // line and "> Bring a towel".
  const text = withClosingNote(content, harnessClosingNote);
  // Returns the result of `onCopyMessage`, so a refused copy rejects this promise too and isn't
  // mistaken for a success.
  const copy = async () => onCopyMessage(await replyToCopy(text));
  // `onCopy` is undefined only if the text may contain a plan, has no plan to copy and leaves no
  // plain text either. The long press and the folder action are likewise passed only when the
  // row's owner supplied their callbacks.
  return (
    <TurnActions
      leading={
        <OpenInCanvasButton
          content={content}
          messageId={id}
          chatId={props.currentChatId}
          attachments={message.attachments}
          // The last reply's document may open automatically.
          autoRecover={props.isLastMessage}
          gap={<ActionGap />}
        />
      }
      onCopy={hasPlanToCopy(text) || !mayContainPlan(text) || messageToPlainText(text) ? copy : undefined}
      onSaveToFolder={onOpenSaveOutput && (() => onOpenSaveOutput(message))}
      isSaving={props.saveOutputMessageId === id}
      onMore={onMessageLongPress && (() => onMessageLongPress(message))}
      timestamp={timestamp}
      modelLabel={isAgentMessage ? t('mode.agent') : model}
    />
  );
}

const styles = StyleSheet.create({
  reply: { gap: 12 },
  retry: { alignSelf: 'flex-start', paddingHorizontal: 16 },
});
