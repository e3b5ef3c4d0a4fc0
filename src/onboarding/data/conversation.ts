import { asAnyText, asRecord, asText } from '@/services/parse';
import type { LiveTurn } from '@/voice/engine/liveTurns';
import { isOnboardingConnectableApp } from './connectableApps';

export type TranscriptLine = { role: 'user' | 'assistant'; content: string };
export type OnboardingChatMessage = TranscriptLine & { id: string };

const uid = () => `m-${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 8).padEnd(6, '0')}`;

export const newMessage = (role: TranscriptLine['role'], content: string): OnboardingChatMessage => ({
  id: uid(),
  role,
  content,
});

export const hasUserWritten = (messages: OnboardingChatMessage[]) =>
  messages.some(({ role }) => role === 'user');

export const typedTranscript = (messages: OnboardingChatMessage[]) =>
  messages.map(({ role, content }) => ({ role, content }));

export const spokenTranscript = (turns: LiveTurn[]) =>
  turns
    .map(
      ({ role, transcript }): TranscriptLine => ({
        role: role === 'model' ? 'assistant' : 'user',
        content: transcript.trim(),
      }),
    )
    .filter(({ content }) => content);

const CLOSING_MARK = /^[,.?!;:)\]"”’]/;

/** One bubble for all that a speaker said in a row. */
export function groupLiveTurns(turns: LiveTurn[]) {
  const groups: OnboardingChatMessage[] = [];
  for (const turn of turns) {
    const content = (turn.transcript || turn.interimTranscript).trim();
    if (!content || content.startsWith('(system)')) continue;
    const role = turn.role === 'user' ? 'user' : 'assistant';
    const last = groups.at(-1);
    if (last?.role === role) last.content += CLOSING_MARK.test(content) ? content : ` ${content}`;
    else groups.push({ id: turn.id, role, content });
  }
  return groups;
}

type TypedReply = { text: string; next: 'talk' | 'generate' | 'skip' };

/** Takes the events in order: a suggestion counts even when an error or the end follows it. */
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
