// Scripted replies of the simulated assistant that cite their sources.

import { mark, pause, type Scene, say, sayExactly } from '../script';

/**
 * The order matters: the reply's numbers count on through the three lists, so these pages are [1]
 * and [2], the document is [3] and the meeting [4]. A page inserted here would shift all later
 * numbers. The snippet contains a "]" of its own, so the end of the marker can't be found by
 * looking for the first one.
 */
const pages = [
  {
    url: 'https://harbour.example/tides/december',
    title: 'Tide table for December – Harbour office',
    snippet: 'Springs on the 26th [highest of the year]: low water 11:40, high water 17:55.',
  },
  // The app accepts these field names too.
  { link: 'https://islandnotes.example/the-wreck', name: 'How we walked out to the wreck and nearly back' },
];

/**
 * Sent in two shapes: the first scene wraps the list as `{ citations: documents }`, the second
 * sends the bare array.
 */
const documents = [
  {
    documentName: 'Crew handbook.pdf',
    projectId: 'crew',
    documentId: 'handbook',
    chunkIndex: 12,
    chunkPreview:
      'Nobody walks out later than an hour before low water. The tide comes back faster than you do.',
  },
];

/**
 * This is the last of the three lists, which makes its entry [4] in the reply.
 */
const meetings = [
  {
    meetingTitle: 'Briefing before the weekend',
    speakerName: 'Asha Verma',
    content: 'Then we agree: everybody is back on the pier by noon, whatever they found.',
  },
];

/**
 * `mark` sends a marker whole, in one event. `sayExactly` splits its text at white space, so the
 * three citation markers arrive broken up in the middle of their JSON, 20 pieces a second or 50 ms
 * apart at a pace of 1. They are joined without a separator, as one run of text.
 */
const sources: Scene[] = [
  {
    triggerWords: ['sources', 'wreck'],
    description: 'a reply that cites web pages, a document and a meeting',
    title: 'Walking out to the wreck',
    script: [
      mark('SEARCH_QUERIES', ['tide table December 26', 'walk to the wreck at low water']),
      pause(600),
      say(`
        You can walk to the wreck on Saturday: it is the lowest water of the year, **11:40** [1]. Leave the pier an
        hour before [3] and turn round when the hull comes into sight, however much it tempts you [2].

        Be back by noon; that is what everybody agreed on [3, 4].
      `),
      // Sent slowly, because the app must not show this data as text, even while it is incomplete.
      sayExactly(
        [
          `[CITATIONS:${JSON.stringify(pages)}]`,
          `[RAG_CITATIONS:${JSON.stringify({ citations: documents })}]`,
          `[MEETING_CITATIONS:${JSON.stringify(meetings)}]`,
        ].join(''),
        20,
      ),
    ],
  },
  {
    triggerWords: ['handbook'],
    description: 'a reply for which the search found only the names of your documents',
    title: 'What the handbook says',
    script: [
      say('The handbook seems to have a chapter on anchors, but I could only read its cover.'),
      mark('RAG_CITATIONS', documents),
      sayExactly('[RAG_QUALITY:metadata_only]'),
    ],
  },
];

export default sources;
