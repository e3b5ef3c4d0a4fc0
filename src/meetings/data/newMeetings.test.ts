/*
 * Checks how a repeated request to create a meeting finds out whether the earlier attempt
 * succeeded. `failWhileOtherCreates` signs in a new user, makes the first attempt fail and adds a
 * similar meeting. The test then repeats the attempt, and the number of meetings and the questions
 * asked show whether it adopted the existing meeting or sent another request.
 */
import { type AlertRequest, registerHost } from '@/services/alerts';
import { callApi } from '@/services/callApi';
import { apiPath } from '@/services/requests';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { fetchMeetings } from './meetingsApi';
import { createMeetingFromPaste, createMeetingFromUrl, isTranscriptOf } from './newMeetings';

const alert = jest.fn<void, [AlertRequest]>();
registerHost(alert);

/** Presses this button when the next question appears. */
const answerNext = (text: string) =>
  alert.mockImplementationOnce(({ buttons }) => buttons?.find((button) => button.text === text)?.onPress?.());

const title = 'Transcript – 1/5/2027';
/**
 * Both have the same title, and the other text is the beginning of this one, so a comparison has
 * to reach the end of the text to tell them apart.
 */
const ours = { title, transcript_text: 'Asha: High tide is at noon.\nTomas: Then check the ropes.' };
const theirs = { title, transcript_text: 'Asha: High tide is at noon.' };
const call = { meeting_url: 'https://meet.google.com/abc-defg-hij' };

/** Makes the first attempt fail. Meanwhile, another device creates a meeting that looks like it. */
async function failWhileOtherCreates(other: object, make: () => Promise<{ id: string }>) {
  const user = await signInNewUser();
  await prepareService('/local/faults', { for: user.id, method: 'POST', path: '/api/meetings', status: 503 });
  await expect(make()).rejects.toThrow();
  await callApi(apiPath`meetings`, { body: other });
}

const count = async () => (await fetchMeetings()).total;

// A reset also drops an answer that a test has queued but not used.
beforeEach(() => alert.mockReset());

test('after a lost response, a transcript is recognised by its text and not by its title', async () => {
  await failWhileOtherCreates(theirs, () => createMeetingFromPaste(ours));
  await createMeetingFromPaste(ours);
  expect([await count(), alert.mock.calls]).toEqual([2, []]);

  const user = await signInNewUser();
  await prepareService('/local/faults', { for: user.id, method: 'POST', loseAnswer: true });
  await createMeetingFromPaste(ours);
  expect([await count(), alert.mock.calls]).toEqual([1, []]);

  await failWhileOtherCreates(ours, () => createMeetingFromPaste(ours));
  // The text alone is the request key, so a new title still counts as a retry. It finds the
  // existing meeting and renames it.
  await createMeetingFromPaste({ ...ours, title: 'Given since' });
  expect((await fetchMeetings()).meetings).toMatchObject([{ title: 'Given since' }]);
});

test('after a lost response, the user has to say whether a call has a notetaker before another is sent', async () => {
  await failWhileOtherCreates(call, () => createMeetingFromUrl(call));
  answerNext('Not sure yet');
  await expect(createMeetingFromUrl(call)).rejects.toThrow();
  expect(await count()).toBe(1);
  // This answer rules out the listed meeting, so a second one is created.
  answerNext('No, it’s another one');
  const sent = await createMeetingFromUrl(call);
  expect((await fetchMeetings()).meetings.map(({ id }) => id)).toContain(sent.id);
  expect(await count()).toBe(2);

  await failWhileOtherCreates(call, () => createMeetingFromUrl(call));
  answerNext('Yes, it is');
  await createMeetingFromUrl(call);
  expect(await count()).toBe(1);
});

// Only letters and digits are compared. In the second case, "0001asha" precedes "hightide";
// without the speaker's name only digits remain, which is allowed. "isatnoon" follows directly.
// The third case leaves text over at the end, the fourth skips Asha's words, and the fifth has a
// line that isn't found.
test.each([
  [['Asha: High tide is at noon.', 'Tomas: Then check the ropes.'], true],
  [['Asha: High tide', 'Asha: is at noon', 'Tomas: then check the ropes'], true],
  [['Asha: High tide is at noon.'], false],
  [['Tomas: Then check the ropes.'], false],
  [['Asha: High tide is at one.', 'Tomas: Then check the ropes.'], false],
])('the lines %j are those of a pasted text: %s', (lines, isMatch) => {
  const segments = lines.map((line) => {
    const [speaker_name = '', content = ''] = line.split(': ');
    return { speaker_name, content };
  });
  expect(
    isTranscriptOf('[00:01] Asha: High tide is at noon.\n[00:04] Tomas: Then check the ropes.', segments),
  ).toBe(isMatch);
});
