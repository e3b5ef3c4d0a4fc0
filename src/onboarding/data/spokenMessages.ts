import type { LiveTurn } from '@/voice/engine/liveTurns';
import type { OnboardingChatMessage } from './conversation';

/** Those of one call, which is known by its first turn. */
const asMessages = (turns: LiveTurn[], wordsOf: (turn: LiveTurn) => string) =>
  turns.map(
    (turn): OnboardingChatMessage => ({
      id: turn.id,
      role: turn.role === 'model' ? 'assistant' : 'user',
      content: wordsOf(turn).trim(),
      call: turns[0]?.id,
    }),
  );

const besides = (messages: OnboardingChatMessage[], turns: LiveTurn[]) =>
  messages.filter(({ id }) => !turns.some((turn) => turn.id === id));

/** The messages with all that a call has heard so far. */
export const withTurns = (messages: OnboardingChatMessage[], turns: LiveTurn[]) => [
  ...besides(messages, turns),
  ...asMessages(turns, ({ transcript }) => transcript).filter(({ content }) => content),
];

/** The same for the eye, with words that are still being made out. */
export const groupLiveTurns = (turns: LiveTurn[], messages: OnboardingChatMessage[] = []) =>
  groupSpoken([
    ...besides(messages, turns),
    ...asMessages(turns, ({ transcript, interimTranscript }) => transcript || interimTranscript),
  ]);

const CLOSING_MARK = /^[,.?!;:)\]"”’]/;

/** One bubble for all that a speaker said in a row in one call. What was typed stays as it is. */
export function groupSpoken(messages: OnboardingChatMessage[]) {
  const groups: OnboardingChatMessage[] = [];
  for (const message of messages) {
    const { role, content, call } = message;
    if (call && (!content || content.startsWith('(system)'))) continue;
    const last = groups.at(-1);
    if (call && last?.call === call && last.role === role)
      last.content += CLOSING_MARK.test(content) ? content : ` ${content}`;
    else groups.push({ ...message });
  }
  return groups;
}
