import { currentCopy } from '@/i18n/copy';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { fetchTranscript, type TranscriptSegment } from '@/meetings/transcript/data/transcript';
import { showAlert } from '@/services/alerts';
import { callApi } from '@/services/callApi';
import { makeKept } from '@/services/makeKept';
import { apiPath } from '@/services/requests';
import { getLostMeetingCopy } from '../lostMeeting.copy';
import { type MeetingRecord, readMeetingAnswer } from './meeting';
import { fetchMeetings, updateMeeting } from './meetingsApi';

/** The service was asked for a meeting, and may have made it without an answer. */
export type MeetingAttempt = {
  /** Absent where the service finds one out. */
  title?: string;
  /** The meetings that were there before, and those that the user has turned down. */
  known: string[];
};

export const listMeetingIds = async () => (await fetchMeetings()).meetings.map(({ id }) => id);

/** Whether a meeting was made of what was sent; undefined where its record doesn't tell. */
type Recognise = (meeting: MeetingRecord) => boolean | undefined | Promise<boolean | undefined>;

/**
 * What an attempt has made; undefined when it made nothing. A title proves nothing: where what was sent doesn't
 * tell, the user does. It fails while they leave that open.
 */
export async function findMeetingOf(
  { title, known }: MeetingAttempt,
  recognise: Recognise,
  question = currentCopy(getLostMeetingCopy).hasAppeared,
) {
  const candidates: MeetingRecord[] = [];
  for (const meeting of (await fetchMeetings()).meetings) {
    if (known.includes(meeting.id)) continue;
    const isIt = await recognise(meeting);
    if (isIt) return meeting;
    if (isIt === undefined && (title === undefined || title === meeting.title)) candidates.push(meeting);
  }
  const { untitledMeeting } = currentCopy(getIosSurfaceLabelsCopy).meetings;
  for (const meeting of candidates) {
    if (await askUser(question(meeting.title || untitledMeeting))) return meeting;
    known.push(meeting.id);
  }
}

function askUser(question: string) {
  const copy = currentCopy(getLostMeetingCopy);
  return new Promise<boolean>((resolve, reject) => {
    const leaveOpen = () => reject(new Error('Whether the meeting was made is left open'));
    const buttons = [
      { text: copy.yes, onPress: () => resolve(true) },
      { text: copy.no, onPress: () => resolve(false) },
      { text: copy.notSure, style: 'cancel' as const, onPress: leaveOpen },
    ];
    showAlert(copy.isItYours, question, buttons, { onDismiss: leaveOpen, isUnasked: true });
  });
}

/** The service gives no link back. */
const isCall: Recognise = ({ platform }) => (['local', 'paste'].includes(platform ?? '') ? false : undefined);

type NewMeeting = { title?: string; meeting_url?: string; transcript_text?: string };

const createMeeting = async (body: NewMeeting, source: string, recognise: Recognise) =>
  makeKept(
    `meeting ${source}`,
    () => callApi(apiPath`meetings`, { body, parse: readMeetingAnswer }),
    async (_, known) => {
      const { title } = body;
      const made = await findMeetingOf({ title, known }, recognise);
      // Another title may have been given since.
      return made && title && made.title !== title ? updateMeeting(made.id, { title }) : made;
    },
    await listMeetingIds(),
  );

export const createMeetingFromUrl = (body: { meeting_url: string; title?: string }) =>
  createMeeting(body, JSON.stringify(body), isCall);

const lettersOf = (text: string) => text.toLowerCase().replace(/[^\p{L}\p{M}\p{N}]/gu, '');

/** Whether the segments are a pasted text's lines. Between them it only names their speakers and times. */
export function isTranscriptOf(
  pasted: string,
  segments: Pick<TranscriptSegment, 'content' | 'speaker_name'>[],
) {
  const letters = lettersOf(pasted);
  let end = 0;
  for (const { content, speaker_name } of segments) {
    const line = lettersOf(content);
    const start = letters.indexOf(line, end);
    const label = letters.slice(end, start).replace(lettersOf(speaker_name), '');
    if (start < 0 || /\P{N}/u.test(label)) return false;
    end = start + line.length;
  }
  return end === letters.length;
}

export const createMeetingFromPaste = (body: { title: string; transcript_text: string }) =>
  createMeeting(body, body.transcript_text, async ({ id, platform }) => {
    if (platform !== 'paste') return false;
    const { segments } = await fetchTranscript(id);
    // The service may still be at work on the segments.
    return segments.length > 0 ? isTranscriptOf(body.transcript_text, segments) : undefined;
  });
