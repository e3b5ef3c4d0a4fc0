/*
 * Describes what a user does with meetings: editing a past one, creating one from a transcript or
 * a link, recording one, and taking notes on an event. Past meetings spread `ofMeeting`, whose
 * `prepare` finds the id that `openMeeting` puts in the link. New ones begin with `startMeeting`
 * and have no id beforehand, so `newMeetings` or the recordings' own `count` searches all listed
 * meetings for the text.
 */
import type { Page } from '@playwright/test';
import { topButton } from '../../support/button';
import { followLink } from '../../support/followLink';
import type { Action, Scene } from '../action';
import { countInRecord } from '../count';

type Meetings = { meetings: { id: string; title: string }[] };

/**
 * Without a name, any textbox matches, and `last()` takes the one that comes last in the page,
 * such as that of an open dialog.
 */
const field = (page: Page, name?: string) => page.getByRole('textbox', { name }).last();

/** Opens a past meeting, and presses these buttons. */
const openMeeting =
  (...buttons: (string | RegExp)[]) =>
  async ({ page, recordId: id }: Scene) => {
    await followLink(page, `/meetings?meetingId=${id}`);
    for (const name of buttons) await topButton(page, name).click();
  };

const ofMeeting = {
  userOptions: { meetings: { count: 1 } },
  // The user is created with one meeting, so the first in the list is the one to edit.
  prepare: async ({ sendRequest }: Scene) =>
    (await sendRequest<Meetings>('GET', '/api/meetings')).meetings[0]?.id ?? '',
  request: 'PATCH /api/meetings',
  count: countInRecord((scene) => `/api/meetings/${scene.recordId}`),
  pathToDelete: ({ recordId: id }: Scene) => `/api/meetings/${id}`,
};

/** `way` is a button such as "Paste a transcript". */
const startMeeting =
  (way: RegExp) =>
  async ({ page }: Scene) => {
    await followLink(page, '/meetings');
    await topButton(page, 'New meeting').click();
    await topButton(page, way).click();
  };

/** Counts the meetings with the text in their title or transcript. */
async function newMeetings(scene: Scene) {
  const { meetings } = await scene.sendRequest<Meetings>('GET', '/api/meetings');
  // The list has no transcripts, so each one is requested by itself, all at the same time.
  const transcripts = meetings.map(({ id }) => scene.sendRequest('GET', `/api/meetings/${id}/transcript`));
  // `Promise.all` keeps the order of the requests, so the transcript at index 2 belongs to
  // `meetings[2]`.
  const whole = (await Promise.all(transcripts)).map((transcript, index) => [meetings[index], transcript]);
  // The title and the transcript are searched as one string, so a meeting with the text in both
  // still counts once.
  return whole.filter((meeting) => JSON.stringify(meeting).includes(scene.text)).length;
}
const newMeeting = { request: 'POST /api/meetings', count: newMeetings };

const recording = {
  request: 'POST /api/meetings',
  // The title has to equal the text, and `expected` has to be set and above zero. A recording that
  // was begun but never ended therefore gives 0.
  async count({ sendRequest, person, text }: Scene) {
    const { meetings } = await sendRequest<{ meetings: { title: string; expected?: number }[] }>(
      'GET',
      `/local/recordings?for=${person.id}`,
    );
    // The service knows how many chunks to expect once the app has ended the recording.
    return meetings.filter(({ title, expected }) => title === text && expected).length;
  },
};

async function startRecording({ page, text }: Scene) {
  await field(page, 'Meeting title').fill(text);
  await topButton(page, 'Start recording').click();
  // Lets three seconds pass, so that the recording has some length before it is interrupted or
  // stopped.
  await page.waitForTimeout(3000);
}
const stop = ({ page }: Scene) => topButton(page, 'Stop and save recording').click();

export default [
  {
    ...ofMeeting,
    name: 'a meeting’s title',
    failedOnce: ['another screen', 'back', 'lost response', 'pressed twice'],
    open: openMeeting('More options', 'Rename meeting'),
    // The dialog's field is taken without a name, as the last textbox in the page.
    write: ({ page, text }) => field(page).fill(text),
    // If the title is already saved, the dialog may still be open, but its button is disabled.
    isInForm: ({ page }) =>
      page
        .getByRole('dialog', { name: 'Rename meeting' })
        .getByRole('button', { name: 'Save', disabled: false })
        .isVisible(),
    send: ({ page }) => topButton(page, 'Save').click(),
    changeElsewhere: {
      // The other device changes the summary while the user changes the title, so saving the title
      // must not bring the old summary back.
      change: ({ sendRequest, recordId: id }) =>
        sendRequest('PATCH', `/api/meetings/${id}/summary`, { summary: 'Theirs, and good' }),
      isStillThere: async ({ sendRequest, recordId: id }) =>
        JSON.stringify(await sendRequest('GET', `/api/meetings/${id}`)).includes('Theirs, and good'),
    },
  },
  {
    ...ofMeeting,
    name: 'a meeting’s summary',
    failedOnce: ['back', 'reload', 'lost response'],
    open: openMeeting(/^Edit summary/),
    write: ({ page, text }) => field(page, 'Summary').fill(text),
    send: ({ page }) => topButton(page, 'Save').click(),
  },
  {
    ...ofMeeting,
    name: 'a speaker’s name',
    // `openMeeting()` without buttons only goes to the meeting. The tab has to be chosen before
    // the speakers can be edited.
    async open(scene) {
      await openMeeting()(scene);
      await scene.page.getByRole('tab', { name: 'Transcript' }).last().click();
      await topButton(scene.page, /^Edit speaker/).click();
    },
    write: ({ page, text }) => field(page, 'Speaker label for this meeting').fill(text),
    send: ({ page }) => topButton(page, 'Save label only').click(),
    request: 'POST /api/meetings',
    count: countInRecord((scene) => `/api/meetings/${scene.recordId}/transcript`),
  },
  {
    ...newMeeting,
    name: 'a pasted transcript',
    failedOnce: ['reload', 'lost response', 'restart while sending'],
    open: startMeeting(/^Paste a transcript/),
    // The text is what one speaker says, so `newMeetings` finds it in the transcript.
    write: ({ page, text }) => field(page, 'TRANSCRIPT').fill(`Asha: ${text}\nTomas: Then check the ropes.`),
    send: ({ page }) => topButton(page, 'Import transcript').click(),
  },
  {
    ...newMeeting,
    name: 'a notetaker for a call',
    failedOnce: ['reload', 'lost response', 'restart while sending'],
    open: startMeeting(/^Join with a link/),
    // The link is the same each time. `newMeetings` recognises the meeting by its title.
    async write({ page, text }) {
      await field(page, 'MEETING LINK').fill('https://meet.google.com/abc-defg-hij');
      await field(page, 'TITLE').fill(text);
    },
    send: ({ page }) => topButton(page, 'Send the notetaker').click(),
  },
  {
    ...recording,
    name: 'a recording',
    failedOnce: ['reload'],
    open: startMeeting(/^Ready to record/),
    write: startRecording,
    // The recording counts as still running for as long as it can be stopped.
    isInForm: ({ page }) => topButton(page, 'Stop and save recording').isVisible(),
    send: stop,
  },
  {
    ...recording,
    name: 'a recording that has been stopped',
    failedOnce: ['offline', 'signing out'],
    open: ({ page }) => followLink(page, '/meetings'),
    // Includes both the start and the stop, so that the interruption meets a finished recording
    // that still has to be uploaded. That is why this action has no `send`.
    async write(scene) {
      const { page, person } = scene;
      await startMeeting(/^Ready to record/)(scene);
      await startRecording(scene);
      // While uploads fail, the stopped recording stays on the device.
      const storage = { for: person.id, path: '/api/meetings/uploads', status: 503, delay: 1000, times: 2 };
      // The fault has to be in place before `stop`. Otherwise the recording could already be
      // uploaded when the interruption begins.
      await page.request.post('/local/faults', { data: storage });
      await stop(scene);
      // Gives the app a second to deal with the stop before the interruption.
      await page.waitForTimeout(1000);
    },
    isInForm: async () => false,
  },
  {
    name: 'notes on an event',
    failedOnce: ['lost response'],
    userOptions: { calendar: true },
    async open({ page }) {
      await followLink(page, '/meetings');
      // Waits for the screen, because the home screen has a tab with this name too.
      await page.getByRole('heading', { name: 'Meetings' }).waitFor();
      await page
        .getByRole('tab', { name: /^Upcoming/ })
        .last()
        .click();
      // After the name, a comma and a digit have to follow, as in "Crew briefing, 9". Other
      // buttons that merely begin with the name don't match.
      await topButton(page, /^Crew briefing, \d/).click();
    },
    write: ({ page, text }) => field(page, 'Your notes').fill(text),
    send: ({ page }) => topButton(page, 'Save').click(),
    request: 'PATCH /api/calendar/events',
    count: countInRecord('/api/calendar/events'),
  },
] satisfies Action[];
