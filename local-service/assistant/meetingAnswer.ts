import type { Meeting } from '../records/meetings/meetings';
import { mark, type Script, say } from './script';

/**
 * Answers a question about the selected meetings with the transcript line that shares the most words with it, if any
 * does.
 */
export function answerFromMeetings(meetings: Meeting[], question: string): Script | undefined {
  const words = question.toLowerCase().match(/\p{L}{4,}/gu) ?? [];
  const [best] = meetings
    .flatMap((meeting) =>
      meeting.lines.map((line) => ({
        meeting,
        line,
        matches: words.filter((word) => line.content.toLowerCase().includes(word)).length,
      })),
    )
    .sort((a, b) => b.matches - a.matches);
  if (!best?.matches) return undefined;

  const { meeting, line } = best;
  const { id: meetingId, title: meetingTitle } = meeting.record;
  const speakerName = meeting.speakers.get(line.speaker)?.label ?? line.speaker;
  return [
    say(`${speakerName} said: “${line.content}” [1]`),
    mark('MEETING_CITATIONS', [{ meetingId, meetingTitle, speakerName, content: line.content }]),
  ];
}
