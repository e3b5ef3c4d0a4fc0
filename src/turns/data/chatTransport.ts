import { callApi } from '@/services/callApi';
import { makeSure } from '@/services/makeOnce';
import { asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { sendHarnessChatStream } from './harnessRequest';

/** Sends a turn. Turns of agents use `sendAgentMessageStream` instead. */
export const sendMessageStream = sendHarnessChatStream;

/**
 * Lets the service create and store a title for a chat, from the given message. Returns an empty text if this fails.
 */
export async function generateChatTitle(chatId: string, userMessage?: string): Promise<string> {
  try {
    const { title } = await callApi(apiPath`chats/${chatId}/title`, {
      // Only changes the title, so a retry does no harm.
      changesNothing: true,
      body: { userMessage },
    });
    return asText(title) ?? '';
  } catch (error) {
    console.warn('[generateChatTitle] AI title generation failed:', error);
    return '';
  }
}

/** Saves a chat's selection: its model, or its contexts, meetings and people. */
export async function patchChatSettings(chatId: string, settings: object): Promise<void> {
  await makeSure(() =>
    callApi(apiPath`chats/${chatId}/settings`, {
      method: 'PATCH',
      body: settings,
      toError: ({ status, text }) => new Error(`patchChatSettings failed (${status}): ${text.slice(0, 200)}`),
    }),
  );
}
