/*
 * Plays random sequences of user actions, failures and crashes against a recording in a simulated
 * `world`, and checks that finished audio is neither lost nor misplaced. Each step acts on the
 * recording or changes `world`, then time passes and the microphone is compared with the session.
 * At the end the faults are lifted, the recording is stopped and sending gets time to finish,
 * before meetings, parked audio, files and storage are compared with the chunks that were closed.
 * `world` is shared, so each run has to reset it first.
 */
import '@/testing/testRecording';
import fc from 'fast-check';
import { launchApp, pass, resetWorld, sleep, world } from '@/testing/testRecording';
import { isLive, isPaused } from '../data/recordingSession';
import { DEFAULT_CHUNK_MS } from './ChunkedMeetingRecorder';
import { createMeetingRecording, type MeetingRecording } from './meetingRecording';

const launch = () => launchApp(createMeetingRecording);

const STEPS = {
  start: (recording) => recording.start(),
  stop: (recording) => recording.stop(),
  pause: (recording) => recording.pause(),
  resume: (recording) => recording.resume(),
  // Simulates a tick of Android's foreground service when a chunk is due to end.
  chunkEnds() {
    // This moves the clock without firing timers, so the ticks are called by hand. They are copied
    // first, as a tick may change the list.
    jest.setSystemTime(Date.now() + DEFAULT_CHUNK_MS);
    for (const tick of [...world.ticks]) tick();
  },
  networkFails: () => Object.assign(world, { network: 'down' }),
  responsesGetLost: () => Object.assign(world, { network: 'lossy' }),
  requestsHang: () => Object.assign(world, { network: 'stalled' }),
  // With `chunkCount` at 3, chunk 4 is refused. `allIsWell` doesn't lift this, so the chunk has to
  // end up parked.
  nextChunkIsRefused: () => world.refused.add(world.chunkCount + 1),
  deviceSleeps: () => sleep(3_600_000),
  recorderEnds: () => world.endRecorder('system'),
  userStopsOutside: () => world.endRecorder('user'),
  microphoneIsTaken: () => Object.assign(world, { microphoneFails: true }),
  diskFills: () => Object.assign(world, { diskFull: true }),
  otherUserSignsIn(recording) {
    world.signedIn = 'other';
    recording.signOut();
  },
  allIsWell(recording) {
    Object.assign(world, { network: 'up', microphoneFails: false, diskFull: false, signedIn: 'owner' });
    void recording.handleToken();
  },
} satisfies Record<string, (recording: MeetingRecording) => unknown>;

/**
 * A crash isn't in `STEPS` because it replaces the `recording` variable of the test, which a step
 * can't reach.
 */
type Step = keyof typeof STEPS | 'crash';

const OFTEN: Step[] = ['start', 'start', 'pause', 'resume', 'chunkEnds', 'chunkEnds', 'allIsWell'];
/**
 * The repeated names act as weights: of 24 entries, `start` and `chunkEnds` have three each, and a
 * crash has one.
 */
const anyStep = fc.constantFrom<Step>(...(Object.keys(STEPS) as Step[]), ...OFTEN, 'crash');
/** Mostly so short that the next step begins during this one. */
const anyPause = fc.constantFrom<number>(0, 5, 25, 45, 70, 110, 200, 450, 450, 4000, 35_000);

const CRASH_BEFORE_A_SENT_FILE_IS_DELETED: [Step, number][] = [
  ['start', 450],
  ['chunkEnds', 110],
  ['start', 0],
  ['chunkEnds', 450],
  ['start', 0],
  ['crash', 450],
  ['start', 45],
  ['start', 110],
  ['crash', 0],
];

const RECOVERY_AFTER_A_REFUSED_CHUNK_WAS_PARKED: [Step, number][] = [
  ['nextChunkIsRefused', 0],
  ['start', 450],
  ['chunkEnds', 450],
  ['chunkEnds', 0],
  ['otherUserSignsIn', 35_000],
  ['allIsWell', 0],
  ['pause', 35_000],
  ['stop', 0],
  ['start', 450],
  ['responsesGetLost', 0],
  ['start', 450],
];

const withSound = (chunks: (number | undefined)[]) => chunks.filter((chunk) => !world.empty.has(chunk ?? 0));

function expectMicrophoneAsShown({ state }: MeetingRecording, unchangedMs: number) {
  const { session } = state.snapshot();
  const { status } = session;
  const paused = isPaused(session);
  const soundLostAt = isLive(session) ? session.microphone.soundLostAt : null;
  expect(world.openMicrophones).toBeLessThanOrEqual(1);
  // While preparing or stopping, the microphone may be open or closed, so neither is checked there
  // beyond the limit of one.
  const mayBeOpen = status === 'preparing' || status === 'stopping' || (status === 'recording' && !paused);
  if (!mayBeOpen) expect({ status, paused, open: world.openMicrophones }).toMatchObject({ open: 0 });
  // After some seconds of "Recording", the microphone has to be open.
  if (unchangedMs >= 4000 && status === 'recording' && !paused)
    expect({ open: world.openMicrophones }).toEqual({ open: soundLostAt === null ? 1 : 0 });
}

test('in any order of events, each finished chunk arrives once, and the microphone is off when the session says so', async () => {
  let delivered = 0;
  const randomSteps = fc.array(fc.tuple(anyStep, anyPause), { minLength: 10, maxLength: 40 });

  await fc.assert(
    fc.asyncProperty(randomSteps, async (steps) => {
      resetWorld();
      let recording = await launch();
      // Not awaited, like the steps below, so that later events can interrupt it.
      void recording.start();
      for (const [step, pause] of steps) {
        if (step === 'crash') {
          // The relaunched app belongs to the owner again, but other faults, such as a dead
          // network, outlast the crash.
          world.signedIn = 'owner';
          recording = await launch();
        } else void STEPS[step](recording);
        await pass(pause);
        expectMicrophoneAsShown(recording, pause);
      }

      STEPS.allIsWell(recording);
      await pass(1000);
      void recording.stop();
      await pass(70_000);
      expect(world).toMatchObject({ openMicrophones: 0, isServiceRunning: false });
      // Twice, because requests that hang delay the next attempt.
      for (const _ of [1, 2]) {
        void recording.handleToken();
        await pass(70_000);
      }

      // Chunks may arrive out of order after a retry, so each meeting's are sorted by index: [1,
      // b], [0, a] becomes a, b.
      const arrived = world.meetings.flatMap(({ chunks }) =>
        [...chunks].sort(([a], [b]) => a - b).map(([, audio]) => audio),
      );
      const isAccepted = (chunk: number) => !world.refused.has(chunk);
      // Compared without sorting the whole, so a lost, doubled or misplaced chunk fails. If 1, 2
      // and 3 were closed and 2 was refused, 1 and 3 must have arrived.
      expect(withSound(arrived)).toEqual(withSound(world.closed.filter(isAccepted)));
      // After a restart, the app may send a chunk again.
      if (!steps.some(([step]) => step === 'crash'))
        expect(withSound(world.uploads.filter(isAccepted)).sort()).toEqual(
          withSound(world.closed.filter(isAccepted)).sort(),
        );
      expect(world.meetings.filter(({ owner }) => owner !== 'owner')).toEqual([]);
      // Only refused chunks are left, and the user can reach them.
      const parked = recording.state.snapshot().parked.flatMap(({ chunks }) => chunks);
      // Looks up the file behind each parked address, so an entry whose file is gone fails too.
      expect(withSound(parked.map(({ audioUri }) => world.files.get(audioUri))).sort()).toEqual(
        withSound(world.closed.filter((chunk) => !isAccepted(chunk))).sort(),
      );
      const isLeftOver = (name: string) =>
        name.startsWith('kept:') && !parked.some(({ audioUri }) => audioUri === name);
      expect([...world.files.keys()].filter(isLeftOver)).toEqual([]);
      // A queue document left in storage would mean that a recording still waits to be completed.
      expect([...world.storage.keys()].filter((name) => name.includes('Queue'))).toEqual([]);
      delivered += arrived.length;
    }),
    {
      numRuns: 400,
      examples: [[CRASH_BEFORE_A_SENT_FILE_IS_DELETED], [RECOVERY_AFTER_A_REFUSED_CHUNK_WAS_PARKED]],
    },
  );
  // Enough has to be recorded for this test to mean something.
  expect(delivered).toBeGreaterThan(400);
});
