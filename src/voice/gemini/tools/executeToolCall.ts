/*
 * Has the service run a search that the model asked for, and turns each outcome into a result that
 * the model can speak about. A refusal, an unusable answer and a failed request share one
 * fallback, but differ in its summary.
 */
import { readRefusal } from '@/services/apiErrors';
import { deviceTimezone } from '@/services/device/system/timezone';
import { fetchAsUser } from '@/services/fetchAsUser';
import { asRecord, isRecord } from '@/services/parse';
import { apiPath, withRequestDeadline } from '@/services/requests';
import type { LiveToolCallContext } from '@/voice/engine/liveVoice';
import type { LiveFunctionCall } from '../messages/serverMessages';
import { buildToolFailureResult, type ConversationExcerpt, sourcesOf } from './retrievalTools';

/** The model is silent until it has the result. */
const DEADLINE_MS = 60_000;

/** Runs a search. Never rejects: if it fails, the result is "insufficient_evidence". */
export async function executeToolCall(
  { sessionId, sessionScopeToken }: LiveToolCallContext,
  call: LiveFunctionCall,
  conversationMessages: ConversationExcerpt,
): Promise<object> {
  const fallback = buildToolFailureResult(call);
  const body = {
    sessionId,
    sessionScopeToken,
    conversationMessages,
    toolName: call.name,
    toolArgs: call.args,
    timezone: deviceTimezone(),
  };

  async function search(signal: AbortSignal) {
    const response = await fetchAsUser(apiPath`gemini-live/tools/execute`, {
      changesNothing: true,
      body,
      signal,
    });
    // The service's own explanation goes to the model if there is one, otherwise a sentence that
    // names the sources.
    if (!response.ok) {
      const { error } = await readRefusal(response);
      return { ...fallback, summary: error ?? `I could not retrieve evidence from the ${sourcesOf(call)}.` };
    }
    // An answer without a usable `response` counts as a failure, so the model still gets a result.
    const { response: result } = asRecord(asRecord(await response.json()).functionResponse);
    return isRecord(result) ? result : fallback;
  }

  // The deadline's signal reaches the fetch, and errors thrown while sending or reading the answer
  // end in this `catch`.
  return withRequestDeadline(search, DEADLINE_MS).catch((error) => {
    console.warn('[GeminiLive] Tool execution failed:', error);
    // Otherwise, the model would say that the sources contain nothing about this.
    return { ...fallback, summary: 'The search itself failed. Say so, and offer to try again.' };
  });
}
