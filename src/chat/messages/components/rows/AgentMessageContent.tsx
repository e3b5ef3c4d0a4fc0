/*
 * Shows a reply whose text mixes an answer with remarks and links for connecting apps. On each
 * render `readAgentReply` splits the text into these three parts, and each part that isn't empty
 * gets its own block below the turn's activity. Nothing is kept between renders: the output
 * follows from the message and from `isWorking`, which the caller works out.
 */
import type { ComponentProps, RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { TurnActivity } from '@/chat/activity/components/rail/TurnActivity';
import { joinConnections, readAgentReply } from '@/chat/messages/data/agentReply';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { getIosChatRuntimeCopy } from '@/i18n/chatRuntime.copy';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { readingFonts } from '@/theme/typefaces';
import { Text } from '@/ui/controls/Text';
import { lazyPart } from '@/ui/lazyPart';
import { MessageContent } from '../MessageContent';
import { AgentStatusIndicator } from './AgentStatusIndicator';
import { TypingIndicator } from './TypingIndicator';

/**
 * The dynamic import means that a card may appear a moment after the rest of the reply.
 */
const ConnectCard = lazyPart(() => import('@/marketplace/components/apps/ConnectCard'), 'ConnectCard');

type AgentMessageContentProps = {
  message: ChatMessage;
  chatId?: string | null;
  page?: ComponentProps<typeof MessageContent>['page'];
  textStart?: RefObject<View | null>;
  /** Whether the reply is still empty and no card is waiting for the user. */
  isWorking: boolean;
};

/** A reply in agent mode: its steps, the agent's remarks about its work (`narration`), and the answer. */
export function AgentMessageContent(props: AgentMessageContentProps) {
  const { message, chatId, page, textStart, isWorking } = props;
  const { colors } = useTheme();
  const copy = useCopy(getIosChatRuntimeCopy);
  const { content, isStreaming, agentStatus, agentStatusMessage = '', toolExecutions = [] } = message;
  const defaultAppName = copy.text('agent.service');
  const { answer, narration, connections } = readAgentReply(content, defaultAppName);
  // While `isWorking`, `TurnActivity` already shows that.
  const hasNothingToShow = !answer && toolExecutions.length === 0 && !isWorking;

  // The same link can be in the message's `authRequests` and in its text. `joinConnections` merges
  // the two lists, so that an app is requested once, and the address then serves as the card's
  // key. The typing indicator is for a stream without an answer or steps, when `TurnActivity`
  // isn't already showing the mark.
  return (
    <>
      {isStreaming && agentStatus && agentStatus !== 'thinking' && (
        <AgentStatusIndicator status={agentStatus} message={agentStatusMessage} />
      )}
      <TurnActivity
        executions={toolExecutions}
        reasoning={message.reasoningContent}
        isStreaming={isStreaming}
        statusLabel={agentStatusMessage}
        showMark={isWorking}
        answered={answer !== ''}
      />
      {narration ? (
        <View style={[styles.narration, { borderStartColor: withAlpha(colors.primary, 0.3) }]}>
          <Text
            selectable
            lineHeight={24}
            color={withAlpha(colors.foreground, 0.7)}
            style={{ fontFamily: readingFonts.italic }}
          >
            {narration}
          </Text>
        </View>
      ) : null}
      {answer ? <MessageContent content={answer} page={page} chatId={chatId} textStart={textStart} /> : null}
      {joinConnections(message.authRequests ?? [], connections).map((request) => (
        <ConnectCard key={request.authUrl} authRequest={request} />
      ))}
      {isStreaming && hasNothingToShow && <TypingIndicator />}
    </>
  );
}

const styles = StyleSheet.create({ narration: { borderStartWidth: 2, paddingStart: 14 } });
