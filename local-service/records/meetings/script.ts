// The transcripts and summaries of meetings. Nothing is really transcribed: every recording contains the same
// conversation.

/** A line of a transcript. `start` is in seconds, and null if the transcript was pasted. */
export type Line = { speaker: string; content: string; start: number | null };

/** The number of the speaker, and the line. */
const TALK = [
  [1, 'Good morning. Three things today: the winter timetable, the pier, and the island weekend.'],
  [1, 'The timetable first. Where do we stand?'],
  [2, 'The early crossing ran half empty all November. The one at nine turned people away on twelve days.'],
  [3, 'The school children need the early one, though. There are fourteen of them this year.'],
  [2, 'Then let the small boat take the early crossing, and the large one go at nine.'],
  [1, 'Good. From January the small boat goes first. Can you have the timetable printed by Friday?'],
  [2, 'Yes. I’ll send it to the printer tomorrow and put it up at both piers.'],
  [1, 'Next, the pier. The divers were down on Monday.'],
  [3, 'Four piles on the north side are worse than we thought. They will last the winter, but not another.'],
  [2, 'What would it cost to replace only those four?'],
  [3, 'About eighteen thousand. I’d like a second quote before we sign anything.'],
  [1, 'Agreed: no order without a second quote. Until then the north side stays closed to cars.'],
  [3, 'I’ll ring the yard across the bay today.'],
  [1, 'Last, the island weekend. Forty-two people have signed up.'],
  [2, 'Low water is at twenty to twelve on Saturday, so the walk to the wreck works.'],
  [3, 'As long as everybody is back on the pier by noon, whatever they found.'],
  [1, 'I’ll write that into the letter to the guests, with the packing list.'],
  [2, 'And somebody should check the life jackets. The children’s sizes were short last time.'],
  [1, 'That’s yours, then. Thank you, both. Same time next week.'],
] as const;

const SECONDS_A_LINE = 14;

/** Returns `count` lines of the conversation above, which repeats itself if needed. */
export const sampleTranscript = (count: number = TALK.length, names: string[] = []): Line[] =>
  Array.from({ length: count }, (_, index) => {
    const [voice, content] = TALK[index % TALK.length] ?? TALK[0];
    return { speaker: names[voice - 1] ?? `Speaker ${voice}`, content, start: 2 + index * SECONDS_A_LINE };
  });

/**
 * Reads a pasted transcript. "Asha: Good morning" is a line by Asha, and a line without a name belongs to the previous
 * speaker.
 */
export function readPastedLines(text: string): Line[] {
  let speaker = 'Speaker 1';
  return text
    .split('\n')
    .filter((line) => line.trim())
    .map((line) => {
      const [, name, content = line] = /^([^:]{1,49}):\s+(\S.*)$/.exec(line.trim()) ?? [];
      speaker = name ?? speaker;
      return { speaker, content: content.trim(), start: null };
    });
}

/** The description, the index of the line, and the due date. */
const ACTIONS = [
  ['Print the winter timetable and put it up at both piers', 6, 'Friday'],
  ['Get a second quote for the four piles on the north side', 12, null],
  ['Write to the guests of the island weekend, with the packing list', 16, 'Wednesday'],
  ['Check the life jackets, children’s sizes first', 17, null],
] as const;

const DECISIONS = [
  ['From January the small boat takes the early crossing', 5],
  ['The north side of the pier stays closed to cars until it is repaired', 11],
] as const;

/** Summarises a transcript. For a pasted text, returns only the speakers, the beginning and the last line. */
export function summarise(lines: Line[]) {
  const cite = (index: number) => [{ segment_index: index, start_time: lines[index]?.start ?? null }];
  // Only the sample conversation has the summary below.
  if (lines[0]?.content !== TALK[0][1]) {
    const speakers = [...new Set(lines.map(({ speaker }) => speaker))].join(', ');
    const last = { id: 'action-0', description: lines.at(-1)?.content, owner: null, due_date: null };
    return {
      summary: `A conversation of ${speakers}. It began with: “${lines[0]?.content.slice(0, 200)}”`,
      key_topics: ['Insufficient content'],
      meeting_insights: { action_items: [{ ...last, citations: cite(lines.length - 1) }], decisions: [] },
    };
  }
  return {
    summary:
      'The early crossing ran half empty in November while the one at nine was overbooked, so the two boats ' +
      'swap places from January. The divers found four piles of the pier in a worse state than expected: they ' +
      'will last the winter, and a second quote is sought before they are replaced. Forty-two guests have ' +
      'signed up for the island weekend, where low water on Saturday allows the walk to the wreck, provided ' +
      'that everybody is back by noon.',
    key_topics: ['Winter timetable', 'Pier repairs', 'Island weekend'],
    meeting_insights: {
      action_items: ACTIONS.map(([description, line, due_date], index) => ({
        id: `action-${index}`,
        description,
        owner: lines[line]?.speaker ?? null,
        due_date,
        citations: cite(line),
      })),
      decisions: DECISIONS.map(([description, line], index) => ({
        id: `decision-${index}`,
        description,
        citations: cite(line),
      })),
    },
  };
}
