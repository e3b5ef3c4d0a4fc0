import { currentCopy } from '@/i18n/copy';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { fetchTranscript, type TranscriptSegment } from '@/meetings/transcript/data/transcript';
import { showAlert } from '@/services/alerts';
import { callApi } from '@/services/callApi';
import { makeOnceAcrossRestarts } from '@/services/makeOnceAcrossRestarts';
import { apiPath } from '@/services/requests';
import { getLostMeetingCopy } from '../lostMeeting.copy';
import { type MeetingRecord, readMeetingResponse } from './meeting';
import { fetchMeetings, updateMeeting } from './meetingsApi';

/** A request to create a meeting. If its response is lost, the service may still have created the meeting. */
export type MeetingAttempt = {
  /** Undefined if the service chooses the title. */
  title?: string;
  /** Meetings that can't be the new one: older ones, and those that the user has ruled out. */
  known: string[];
};

export const listMeetingIds = async () => (await fetchMeetings()).meetings.map(({ id }) => id);

/** Whether a meeting was created from the sent data, or undefined if its record doesn't show that. */
type Recognise = (meeting: MeetingRecord) => boolean | undefined | Promise<boolean | undefined>;

/**
 * Returns the meeting that an attempt has created, if any. If the sent data doesn't identify it, asks the user, as
 * titles aren't unique. Rejects if the user isn't sure.
 */
export async function findMeetingOf(
  { title, known }: MeetingAttempt,
  recognise: Recognise,
  question = currentCopy(getLostMeetingCopy).hasAppeared,
) {
  const candidates: MeetingRecord[] = [];
  for (const meeting of (await fetchMeetings()).meetings) {
    if (known.includes(meeting.id)) continue;
    const isMatch = await recognise(meeting);
    if (isMatch) return meeting;
    if (isMatch === undefined && (title === undefined || title === meeting.title)) candidates.push(meeting);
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
    const rejectAsUncertain = () => reject(new Error('Whether the meeting was made is left open'));
    const buttons = [
      { text: copy.yes, onPress: () => resolve(true) },
      { text: copy.no, onPress: () => resolve(false) },
      { text: copy.notSure, style: 'cancel' as const, onPress: rejectAsUncertain },
    ];
    showAlert(copy.isItYours, question, buttons, { onDismiss: rejectAsUncertain, isUnexpected: true });
  });
}

/** Rules out recordings and pasted texts. Only the user knows whether a call had the sent link. */
const mayBeFromLink: Recognise = ({ platform }) =>
  ['local', 'paste'].includes(platform ?? '') ? false : undefined;

type NewMeeting = { title?: string; meeting_url?: string; transcript_text?: string };

/** After a lost response, a retry with the same `requestKey` first looks for the new meeting. */
const createMeeting = async (body: NewMeeting, requestKey: string, recognise: Recognise) =>
  makeOnceAcrossRestarts(
    `meeting ${requestKey}`,
    () => callApi(apiPath`meetings`, { body, parse: readMeetingResponse }),
    async (_, known) => {
      const { title } = body;
      const meeting = await findMeetingOf({ title, known }, recognise);
      // The user may have changed the title before trying again.
      return meeting && title && meeting.title !== title ? updateMeeting(meeting.id, { title }) : meeting;
    },
    // A meeting that exists before the request can't be the new one.
    await listMeetingIds(),
  );

export const createMeetingFromUrl = (body: { meeting_url: string; title?: string }) =>
  createMeeting(body, JSON.stringify(body), mayBeFromLink);

const lettersAndDigitsOf = (text: string) => text.toLowerCase().replace(/[^\p{L}\p{M}\p{N}]/gu, '');

/** Whether a transcript has exactly the lines of a pasted text, which may also contain speakers and times. */
export function isTranscriptOf(
  pasted: string,
  segments: Pick<TranscriptSegment, 'content' | 'speaker_name'>[],
) {
  const letters = lettersAndDigitsOf(pasted);
  let end = 0;
  for (const { content, speaker_name } of segments) {
    const line = lettersAndDigitsOf(content);
    const start = letters.indexOf(line, end);
    if (start < 0) return false;
    // Between two lines, the pasted text may only have the speaker's name and digits, such as a time.
    const label = letters.slice(end, start).replace(lettersAndDigitsOf(speaker_name), '');
    const hasOtherText = /\P{N}/u.test(label);
    if (hasOtherText) return false;
    end = start + line.length;
  }
  return end === letters.length;
}

export const createMeetingFromPaste = (body: { title: string; transcript_text: string }) =>
  createMeeting(body, body.transcript_text, async ({ id, platform }) => {
    if (platform !== 'paste') return false;
    const { segments } = await fetchTranscript(id);
    // The service may not have created the transcript yet.
    return segments.length > 0 ? isTranscriptOf(body.transcript_text, segments) : undefined;
  });
