import { callApi } from '@/services/callApi';
import { noteCreatedRecord } from '@/services/justCreated';
import { asFlag, asRecord, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import type { LiveConversation } from './liveConversation';

export const readChat = (response: unknown) => {
  const { chatId, title, created } = asRecord(response);
  return { chatId: asText(chatId), title: asText(title), created: asFlag(created) };
};

/** At its end, a call waits for this request before it is saved. */
const DEADLINE_MS = 15_000;

/** Creates the chat of a call, unless the conversation already has one. */
export async function bootstrapLiveChat({ visit, chatId, folderId, ...scope }: LiveConversation) {
  const body = { ...scope, chatId: chatId || undefined, folderId: folderId || undefined };
  // biome-ignore lint/plugin: A chat that the call doesn’t hear of stays empty, and its save makes another.
  const chat = await callApi(apiPath`gemini-live/bootstrap`, {
    body,
    deadlineMs: DEADLINE_MS,
    parse: readChat,
  });
  // For a moment, the service may answer 404 for the new chat.
  if (chat.created && chat.chatId) noteCreatedRecord(chat.chatId);
  return chat;
}
