import type { LiveTurn } from '@/voice/engine/liveTurns';
import type { OnboardingChatMessage } from './conversation';

/** A turn is what one speaker said without a break. The id of the first turn identifies the call. */
const asMessages = (turns: LiveTurn[], textOf: (turn: LiveTurn) => string) =>
  turns.map(
    (turn): OnboardingChatMessage => ({
      id: turn.id,
      role: turn.role === 'model' ? 'assistant' : 'user',
      content: textOf(turn).trim(),
      call: turns[0]?.id,
    }),
  );

const withoutTurns = (messages: OnboardingChatMessage[], turns: LiveTurn[]) =>
  messages.filter(({ id }) => !turns.some((turn) => turn.id === id));

/** Returns the messages with everything that was said in a call so far. */
export const withTurns = (messages: OnboardingChatMessage[], turns: LiveTurn[]) => [
  ...withoutTurns(messages, turns),
  ...asMessages(turns, ({ transcript }) => transcript).filter(({ content }) => content),
];

/** Unlike `withTurns`, includes words that are still being recognised. */
export const groupLiveTurns = (turns: LiveTurn[], messages: OnboardingChatMessage[] = []) =>
  groupSpoken([
    ...withoutTurns(messages, turns),
    ...asMessages(turns, ({ transcript, interimTranscript }) => transcript || interimTranscript),
  ]);

const CLOSING_PUNCTUATION = /^[,.?!;:)\]"”’]/;

/** Joins everything that a speaker said in a row in one call. Typed messages stay separate. */
export function groupSpoken(messages: OnboardingChatMessage[]) {
  const groups: OnboardingChatMessage[] = [];
  for (const message of messages) {
    const { role, content, call } = message;
    // "(system)" begins an instruction to the model.
    if (call && (!content || content.startsWith('(system)'))) continue;
    const last = groups.at(-1);
    if (call && last?.call === call && last.role === role)
      last.content += CLOSING_PUNCTUATION.test(content) ? content : ` ${content}`;
    else groups.push({ ...message });
  }
  return groups;
}
