/*
 * Gives the live model its two search functions and the texts that go with them. The capabilities
 * of a session decide which functions are declared, and the same capabilities select the sentences
 * of the instruction, so both have to be built from the same values. When the model then calls
 * one, `isRetrievalTool` recognises the name, and `conversationExcerpt` supplies the recent turns
 * for the search. Nothing here keeps state.
 */
import { asAnyText } from '@/services/parse';
import { shorten } from '@/services/shorten';
import type { LiveTurn } from '@/voice/engine/liveTurns';
import type { LiveFunctionDeclaration } from '@/voice/engine/liveVoice';
import { GEMINI_LIVE_RETRIEVAL_TOOL_NAMES } from '@/voice/engine/voiceCatalogue';
import type { LiveFunctionCall } from '../messages/serverMessages';
import type { ToolCapabilities } from '../session/liveSessionApi';

// The tools by which the model of a call searches the user's contexts and meetings.

const [SEARCH_CONTEXTS, SEARCH_MEETINGS] = GEMINI_LIVE_RETRIEVAL_TOOL_NAMES;

/**
 * `runTool` sends a call to the search service by this test. A name that fails it is looked up
 * among the custom tools.
 */
export const isRetrievalTool = (name: string) => name === SEARCH_CONTEXTS || name === SEARCH_MEETINGS;

const declareSearch = (name: string, description: string): LiveFunctionDeclaration => ({
  name,
  description,
  parameters: {
    type: 'OBJECT',
    properties: {
      query: { type: 'STRING', description: 'What to look for, as a question that stands on its own.' },
    },
    required: ['query'],
  },
});

/**
 * A capability that is off spreads an empty array, so with both off the result is `[]`.
 */
export const buildLiveRetrievalFunctionDeclarations = ({
  searchContexts,
  searchMeetings,
}: ToolCapabilities) => [
  ...(searchContexts
    ? [declareSearch(SEARCH_CONTEXTS, 'Search the documents of the contexts that the user has selected.')]
    : []),
  ...(searchMeetings
    ? [
        declareSearch(
          SEARCH_MEETINGS,
          'Search the transcripts and notes of the meetings that the user has selected.',
        ),
      ]
    : []),
];

type Today = { now: number; timezone: string };

function buildCurrentDateInstruction({ now, timezone }: Today) {
  try {
    // The timezone decides the day: at 02:00 UTC, it is still the day before in New York.
    const date = new Date(now).toLocaleDateString('en-US', {
      weekday: 'long',
      month: 'long',
      day: 'numeric',
      year: 'numeric',
      timeZone: timezone,
    });
    return `The user's current local date is ${date} (timezone ${timezone}). Interpret relative dates such as "today", "yesterday", "this week" and "last week" against this date.`;
  } catch {
    // An unknown timezone makes `toLocaleDateString` throw a RangeError. The empty text is then
    // filtered out below, and the other instructions remain.
    return '';
  }
}

export function buildLiveToolInstruction({ searchContexts, searchMeetings }: ToolCapabilities, today: Today) {
  if (!searchContexts && !searchMeetings) return '';
  // A capability that is off leaves `false` in the list. Filtering before the join avoids the word
  // "false" and blank lines in the instruction.
  return [
    searchContexts &&
      'The session context above is only a brief overview. Answer specific factual questions (dates, numbers, names, policies, product details) from search_contexts results and never from the overview alone, even when the topic seems covered there.',
    searchMeetings && buildCurrentDateInstruction(today),
    'Prefer these internal retrieval tools over googleSearch for workspace knowledge. Use googleSearch only for external facts or current events.',
    'When a retrieval tool returns insufficient_evidence or insufficient_scope, say so plainly and do not answer from memory. Follow the latest scope update in the conversation when choosing a tool. When you rely on retrieved evidence, name the source conversationally and never speak bracketed citation markers.',
  ]
    .filter(Boolean)
    .join('\n');
}

/**
 * Any name other than that of the meeting search counts as contexts, so pass only calls that
 * `isRetrievalTool` accepts.
 */
export const sourcesOf = ({ name }: LiveFunctionCall) =>
  name === SEARCH_MEETINGS ? 'selected meetings' : 'selected contexts';

/** With "insufficient_evidence", the model says that nothing was found, and doesn't answer from memory. */
export const buildToolFailureResult = (call: LiveFunctionCall) => ({
  status: 'insufficient_evidence',
  query: asAnyText(call.args.query) ?? '',
  confidence: 0,
  summary: `I do not have enough evidence from the ${sourcesOf(call)}.`,
  evidence: [],
  citations: [],
});

/**
 * Follows the function's result, so a changed field there also reaches `runTool`. Turns are cut to
 * eight before blank ones are removed: if three of the eight are blank, five remain.
 */
export type ConversationExcerpt = ReturnType<typeof conversationExcerpt>;

/** The latest turns, from which the service learns what a search for "that one" means. */
export const conversationExcerpt = (turns: LiveTurn[]) =>
  turns
    .slice(-8)
    .filter(({ transcript }) => transcript.trim())
    .map(({ role, transcript }) => ({
      role: role === 'model' ? 'assistant' : 'user',
      content: shorten(transcript.trim(), 4000, ''),
    }));
