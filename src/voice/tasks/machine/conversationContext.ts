import { shorten } from '@/services/shorten';
import { stripMarkers } from '@/turns/data/marks/markerScanner';
import { oneLine } from './texts';

export type SpokenTurn = { role: 'user' | 'model'; transcript: string };

/** Data that a transcript may contain, such as `[SEARCH_QUERIES:…]`. */
const MARKERS = ['RAG_CITATIONS', 'MEETING_CITATIONS', 'SEARCH_QUERIES', 'MEETING_SEARCH'];
const LATEST_TURNS = 24;

/** The conversation that a new task receives. */
export const buildConversationContext = (turns: SpokenTurn[]) =>
  turns
    .map(({ role, transcript }) => ({
      role: role === 'model' ? ('assistant' as const) : ('user' as const),
      content: shorten(oneLine(stripMarkers(transcript, MARKERS)), 2000, ''),
    }))
    .filter(({ content }) => content)
    .slice(-LATEST_TURNS);
