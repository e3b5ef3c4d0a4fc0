/*
 * Turns what was said into chat messages, cleaned and shortened. Turns left empty by this are
 * dropped before the latest 24 are taken, so they use up no place.
 */
import { shorten } from '@/services/shorten';
import { oneLine, withoutMarkers } from './texts';

export type SpokenTurn = { role: 'user' | 'model'; transcript: string };

const LATEST_TURNS = 24;

/** The conversation that a new task receives. */
export const buildConversationContext = (turns: SpokenTurn[]) =>
  turns
    .map(({ role, transcript }) => ({
      role: role === 'model' ? ('assistant' as const) : ('user' as const),
      content: shorten(oneLine(withoutMarkers(transcript)), 2000, ''),
    }))
    .filter(({ content }) => content)
    .slice(-LATEST_TURNS);
