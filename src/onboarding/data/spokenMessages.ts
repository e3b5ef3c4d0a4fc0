import type { LiveTurn } from '@/voice/engine/liveTurns';
import type { OnboardingChatMessage } from './conversation';

const asMessage = ({ id, role }: LiveTurn, words: string): OnboardingChatMessage => ({
  id,
  role: role === 'model' ? 'assistant' : 'user',
  content: words.trim(),
  isSpoken: true,
});

const besides = (messages: OnboardingChatMessage[], turns: LiveTurn[]) =>
  messages.filter(({ id }) => !turns.some((turn) => turn.id === id));

/** The messages with all that a call has heard so far. */
export const withTurns = (messages: OnboardingChatMessage[], turns: LiveTurn[]) => [
  ...besides(messages, turns),
  ...turns.map((turn) => asMessage(turn, turn.transcript)).filter(({ content }) => content),
];

/** The same for the eye, with words that are still being made out. */
export const groupLiveTurns = (turns: LiveTurn[], messages: OnboardingChatMessage[] = []) =>
  groupSpoken([
    ...besides(messages, turns),
    ...turns.map((turn) => asMessage(turn, turn.transcript || turn.interimTranscript)),
  ]);

const CLOSING_MARK = /^[,.?!;:)\]"”’]/;

/** One bubble for all that a speaker said in a row. What was typed stays as it is. */
export function groupSpoken(messages: OnboardingChatMessage[]) {
  const groups: OnboardingChatMessage[] = [];
  for (const message of messages) {
    const { role, content, isSpoken } = message;
    if (isSpoken && (!content || content.startsWith('(system)'))) continue;
    const last = groups.at(-1);
    if (isSpoken && last?.isSpoken && last.role === role)
      last.content += CLOSING_MARK.test(content) ? content : ` ${content}`;
    else groups.push({ ...message });
  }
  return groups;
}
