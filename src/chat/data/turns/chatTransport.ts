import { fetchAsUser } from '@/services/fetchAsUser';
import { asRecord, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { sendHarnessChatStream } from './harnessRequest';

/** Every turn but an agent's runs on the harness. */
export const sendMessageStream = sendHarnessChatStream;

/** Has the service name a chat, after the given message if there is one. Empty when it couldn't. */
export async function generateChatTitle(chatId: string, userMessage?: string): Promise<string> {
  try {
    const body = JSON.stringify({ userMessage });
    const response = await fetchAsUser(apiPath`chats/${chatId}/title`, { method: 'POST', body });
    if (response.ok) return asText(asRecord(await response.json()).title) ?? '';
    console.warn('[generateChatTitle] API returned non-ok status:', response.status);
  } catch (error) {
    console.warn('[generateChatTitle] AI title generation failed:', error);
  }
  return '';
}

/** Saves what a chat has selected: its model, or its contexts, meetings and people. */
export async function patchChatSettings(chatId: string, settings: object): Promise<void> {
  const body = JSON.stringify(settings);
  const response = await fetchAsUser(apiPath`chats/${chatId}/settings`, { method: 'PATCH', body });
  if (response.ok) return;
  const answer = await response.text().catch(() => '');
  throw new Error(`patchChatSettings failed (${response.status}): ${answer.slice(0, 200)}`);
}
