import { asAnyText, asRecord, asText } from '@/services/parse';
import { isOnboardingConnectableApp } from './connectableApps';

/** `next`: the conversation goes on, a workspace is made from it, or the user wants to skip the onboarding. */
type TypedReply = { text: string; next: 'talk' | 'generate' | 'skip' };

/**
 * The reply has one event per line. An error event throws, but only after `onSuggestion` was called for the apps before
 * it.
 */
export function readTypedReply(
  body: string,
  onSuggestion: (app: string, redirectUrl: string) => void,
): TypedReply {
  const reply: TypedReply = { text: '', next: 'talk' };
  for (const line of body.split('\n')) {
    if (!line.trim()) continue;
    const { type, value, message, event } = asRecord(JSON.parse(line));
    if (type === 'error') throw new Error(asText(message) ?? 'Chat failed');
    if (type === 'text_delta') reply.text += asAnyText(value) ?? '';
    if (type !== 'tool_event') continue;

    const tool = asRecord(event);
    const link = asText(tool.redirectUrl);
    if (tool.type === 'end_discovery') return { text: '', next: 'skip' };
    if (tool.type === 'generate_artifacts') reply.next = 'generate';
    if (tool.type === 'suggest_connection' && link && isOnboardingConnectableApp(tool.app))
      onSuggestion(tool.app, link);
  }
  return reply;
}
