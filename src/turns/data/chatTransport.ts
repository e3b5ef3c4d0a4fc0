import { callApi } from '@/services/callApi';
import { makeSure } from '@/services/makeOnce';
import { asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { sendHarnessChatStream } from './harnessRequest';

/** Every turn but an agent's runs on the harness. */
export const sendMessageStream = sendHarnessChatStream;

/** Has the service name a chat, after the given message if there is one. Empty when it couldn't. */
export async function generateChatTitle(chatId: string, userMessage?: string): Promise<string> {
  try {
    const { title } = await callApi(apiPath`chats/${chatId}/title`, {
      asks: true,
      body: { userMessage },
    });
    return asText(title) ?? '';
  } catch (error) {
    console.warn('[generateChatTitle] AI title generation failed:', error);
    return '';
  }
}

/** Saves what a chat has selected: its model, or its contexts, meetings and people. */
export async function patchChatSettings(chatId: string, settings: object): Promise<void> {
  await makeSure(() =>
    callApi(apiPath`chats/${chatId}/settings`, {
      method: 'PATCH',
      body: settings,
      toError: ({ status, text }) => new Error(`patchChatSettings failed (${status}): ${text.slice(0, 200)}`),
    }),
  );
}
