/*
 * Runs a turn of a conversation against the message store alone. `postTurn` lists the question and
 * an empty reply at once, lets the stream fill that reply, and finally merges in the row that the
 * service has stored. `retryTurn` first shortens the list and then goes through `postTurn` again,
 * so a repeated message gets new ids.
 */
import type { ToolExecution } from '@/chat/activity/data/toolExecution';
import { chatDetailQuery } from '@/chat/data/chatDetail';
import { sendMessageStream } from '@/chat/data/turns/chatTransport';
import type { HarnessToolCall } from '@/chat/data/turns/turnTypes';
import { type ChatMessage, mapMessageRow } from '@/chat/messages/data/chatMessage';
import type { ChatMessageStore } from '@/chat/messages/stores/messageStore';
import { randomUuid } from '@/services/device/system/randomUuid';
import { queryClient } from '@/services/queryClient';

/** The least of a turn that the plain conversation needs; both go with the chat screen. */
export function postTurn(store: ChatMessageStore, chatId: string, content: string) {
  const createdAt = Date.now();
  const asked: ChatMessage = { id: randomUuid(), role: 'user', content, createdAt };
  const reply: ChatMessage = {
    id: randomUuid(),
    role: 'assistant',
    content: '',
    createdAt,
    isStreaming: true,
  };
  // Read before the two messages are added, as the list is never empty afterwards.
  const chatMinted = store.getMessages().length === 0;
  store.setMessages((messages) => [...messages, asked, reply]);

  const changeReply = (changes: Partial<ChatMessage>) =>
    store.setMessages((messages) =>
      messages.map((message) => (message.id === reply.id ? { ...message, ...changes } : message)),
    );

  let text = '';
  let reasoningContent = '';
  let isDue = false;
  /** Text that grows 20 times a second reads as well as one that grows with each frame, for half the work. */
  const drawSoon = () => {
    // Pieces that arrive while a timer runs need none of their own: it reads `text` when it fires,
    // so five pieces within 50 ms cost one update.
    if (isDue) return;
    isDue = true;
    setTimeout(() => {
      isDue = false;
      store.updateStreaming(reply.id, { content: text, reasoningContent });
    }, 50);
  };

  async function end(content: string) {
    changeReply({ content, isStreaming: false });
    // The service keeps more with the reply than it streams.
    const { messages } = await queryClient.fetchQuery({ ...chatDetailQuery(chatId), staleTime: 0 });
    // Found by the id made here, which went out as `clientAssistantMessageId`. Without such a row,
    // the streamed text stays.
    const stored = messages.find(({ id }) => id === reply.id);
    if (stored) changeReply(mapMessageRow(stored));
  }

  const tools = new Map<string, ToolExecution>();
  sendMessageStream(
    {
      messages: [{ role: 'user', content }],
      chatId,
      chatMinted,
      clientUserMessageId: asked.id,
      clientAssistantMessageId: reply.id,
    },
    {
      onToken(piece) {
        text += piece;
        drawSoon();
      },
      onReasoningToken(piece) {
        reasoningContent += piece;
        drawSoon();
      },
      onToolCall(call) {
        // A later report on the same call replaces the earlier one but keeps its place, as a `Map`
        // does.
        tools.set(call.id, readTool(call));
        changeReply({ toolExecutions: [...tools.values()] });
      },
      onComplete: (whole) => void end(whole).catch(() => {}),
      // Text that has already streamed is kept. The error is only shown if there is none.
      onError: ({ message }) => void end(text || `Error: ${message}`).catch(() => {}),
    },
  );
}

const readTool = ({ id, name, displayName, status }: HarnessToolCall): ToolExecution => ({
  id,
  toolName: name,
  displayName,
  toolInput: {},
  status: status === 'running' ? 'executing' : 'completed',
  startedAt: Date.now(),
});

/** Cuts the conversation before the message whose reply failed, and sends that message again. */
export function retryTurn(store: ChatMessageStore, chatId: string, failedReplyId: string) {
  const messages = store.getMessages();
  const failedAt = messages.findIndex(({ id }) => id === failedReplyId);
  // If the last of user, assistant, user, assistant has failed, `failedAt` is 3 and `askedAt` 2,
  // so two messages remain. An unknown id gives -1, which `Math.max` turns into an empty slice,
  // and nothing is sent.
  const askedAt = messages.slice(0, Math.max(failedAt, 0)).findLastIndex(({ role }) => role === 'user');
  const asked = messages[askedAt];
  if (!asked) return;
  store.setMessages(messages.slice(0, askedAt));
  postTurn(store, chatId, asked.content);
}
