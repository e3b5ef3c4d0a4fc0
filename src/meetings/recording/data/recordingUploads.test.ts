/*
 * Runs the upload calls against the state in `world`, which lists the requests made and can refuse
 * a chosen path. Each test sets a file size or a refusal, lets time pass, and then checks the
 * outcome together with the recorded paths.
 */
import '@/testing/testRecording';
import { pass, resetWorld, world } from '@/testing/testRecording';
import { createMeetingFromRecording, initChunkedMeeting, uploadAndRegisterChunk } from './recordingUploads';

const uri = 'cache:picked';

beforeEach(() => {
  resetWorld();
  world.files.set(uri, 1);
});

/**
 * The catch is attached before time passes, so a rejection becomes a value to match instead of
 * going unhandled.
 */
async function outcomeOf<Result>(call: Promise<Result>) {
  const outcome = call.catch((error: Error) => error);
  await pass(2000);
  return outcome;
}

const paths = () => world.requests.map(({ path }) => path.replace(/id-\d+/, 'ID').replace(/\?.*/, '?'));

// Size 0 counts as unreadable, and one byte over the limit still rounds to 1024.0.
test.each([
  [0, "Couldn't read the recording size. Please try again."],
  [2 ** 30 + 1, 'Recording file is too large (1024.0MB). Maximum size is 1024MB.'],
])('a file of %i bytes is refused before any request', async (fileSize, message) => {
  world.fileSize = fileSize;
  expect(await outcomeOf(createMeetingFromRecording('owner', { uri }, 'Tides'))).toMatchObject({ message });
  expect(paths()).toEqual([]);
});

test('a file at the size limit is uploaded, and deleted if its meeting is refused', async () => {
  Object.assign(world, { fileSize: 2 ** 30, refusal: { path: /^meetings$/, status: 413 } });
  const outcome = await outcomeOf(createMeetingFromRecording('owner', { uri }, 'Tides'));
  expect(outcome).toMatchObject({ message: expect.stringMatching(/^Recording file is too large\. /) });
  // The last request is the deletion, on the same path as the first, which announces the file.
  expect(paths()).toEqual([
    'meetings/uploads',
    'meetings/uploads/ID/finalize',
    'meetings?',
    'meetings',
    'meetings/uploads',
  ]);
});

test.each([
  ['is found when it appears', true, { id: 'late' }],
  ['may still appear later', false, { message: expect.stringMatching(/faster connection\.$/) }],
])(
  'a meeting whose request timed out at a proxy %s, so its file isn’t deleted',
  async (_, appears, outcome) => {
    world.refusal = { path: /^meetings$/, status: 504 };
    const making = outcomeOf(createMeetingFromRecording('owner', { uri }, 'Tides'));
    await pass(2000);
    const recording_url = world.requests.find(({ path }) => path === 'meetings')?.body.audio_storage_path;
    const late = { id: 'late', title: 'Tides', owner: 'owner', session: null, status: 'processing' };
    // The storage path is known only after the request, and `recording_url` must contain it for
    // the meeting to be matched.
    if (appears) world.meetings.push({ ...late, chunks: new Map(), platform: 'local', recording_url });
    await pass(6000);
    expect(await making).toMatchObject(outcome);
    // A deletion would add a second request on this path.
    expect(paths().filter((path) => path === 'meetings/uploads')).toHaveLength(1);
  },
);

test('a chunk whose token is refused twice waits for a sign-in', async () => {
  const started = await outcomeOf(initChunkedMeeting('owner', { title: 'Tides' }));
  const chunk = {
    meetingId: '',
    ...started,
    audioUri: uri,
    chunkIndex: 0,
    durationMs: 1,
    startOffsetMs: 0,
    mimeType: 'audio/m4a',
  };
  world.refusal = { path: /chunks/, status: 401 };
  expect(await outcomeOf(uploadAndRegisterChunk('owner', chunk))).toMatchObject({
    name: 'ChunkUploadAuthError',
  });
  // The first 401 refreshes the token and repeats the request, and the second becomes the sign-in
  // error.
  expect(paths().filter((path) => path.endsWith('chunks'))).toHaveLength(2);
});
