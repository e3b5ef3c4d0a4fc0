import { callApi } from '@/services/callApi';
import { makeSure } from '@/services/makeOnce';
import { asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { sendHarnessChatStream } from './harnessRequest';

/** Agents' turns use `sendAgentMessageStream` instead. */
export const sendMessageStream = sendHarnessChatStream;

/** Lets the service create and store a chat's title. Returns '' if this fails. */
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

/** Saves a chat's model, contexts, meetings or people. */
export async function patchChatSettings(chatId: string, settings: object): Promise<void> {
  await makeSure(() =>
    callApi(apiPath`chats/${chatId}/settings`, {
      method: 'PATCH',
      body: settings,
      toError: ({ status, text }) => new Error(`patchChatSettings failed (${status}): ${text.slice(0, 200)}`),
    }),
  );
}
