/*
 * Plays whole recordings, uploads and app restarts in a simulated `world`, and checks what the
 * user, the service and the device's storage end up with. A test changes fields of `world` to
 * cause trouble, acts on the object that `createMeetingRecording` makes, and then lets time pass,
 * as timers and requests only get on when the clock is moved. `world` is shared and is reset
 * before each test, so what a test stores is still there for a second launch within it. The first
 * import stands before the others because modules are evaluated in that order.
 */
import '@/testing/testRecording';
import { type AlertRequest, registerHost } from '@/services/alerts';
import { shareFile } from '@/services/device/files/downloads';
import { alarms } from '@/services/device/system/alarm';
import { liveActivity } from '@/services/liveActivity/liveActivity';
import { STALE_FOR_MS } from '@/services/writeMemory';
import { launchApp, pass, resetWorld, sleep, world } from '@/testing/testRecording';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import { runningCall } from '@/voice/engine/runningCall';
import { SHARED_QUEUE_KEY } from '../data/chunkedQueue';
import { loadParkedRecordings, parkedRecordingsOf } from '../data/parkedRecordings';
import { isLive, meetingIdOf, recordingErrorKey } from '../data/recordingSession';
import { DEFAULT_CHUNK_MS } from './ChunkedMeetingRecorder';
import { createMeetingRecording, type MeetingRecording } from './meetingRecording';

/**
 * A second launch within a test plays the restart of the app: the new object has to rebuild its
 * state from what the first one left in `world`.
 */
const launch = () => launchApp(createMeetingRecording);

/**
 * As the registered host, this mock receives the alerts that the app shows. Tests read the request
 * from its last call, and press buttons by calling their `onPress`.
 */
const alert = jest.fn();
registerHost(alert);
beforeEach(resetWorld);

/**
 * The start isn't awaited, since it needs the clock to move before it can finish. The second that
 * passes here counts towards the durations below: a test that waits another 9.4 seconds has
 * recorded nearly 10.4.
 */
async function record() {
  const recording = await launch();
  void recording.start();
  await pass(1000);
  return recording;
}

/** Waits after an action. */
const after = (_action: unknown, ms = 1000) => pass(ms);

/** Presses a button of the alert on screen. */
const pressButton = (text: string) => {
  // The newest alert counts, even if an earlier one is still open. If it has no button with this
  // text, nothing is pressed and a second passes all the same, so a wrong label shows up in the
  // expectations that follow.
  const request: AlertRequest | undefined = alert.mock.lastCall?.[0];
  return after(request?.buttons?.find((button) => button.text === text)?.onPress?.());
};

const sessionOf = ({ state }: MeetingRecording) => state.snapshot().session;

/**
 * Narrows the session to a live one, so that tests can read fields such as `microphone` and
 * `delay`. It throws with the status, which tells more than a failed comparison with undefined.
 */
function liveOf(recording: MeetingRecording) {
  const session = sessionOf(recording);
  if (!isLive(session)) throw new Error(`Nothing is recorded: ${session.status}`);
  return session;
}
/**
 * Includes requests that were refused, so it counts tries. `world.uploads`, in contrast, lists the
 * contents whose bytes were transferred.
 */
const sentTo = (path: RegExp) => world.requests.filter((request) => path.test(request.path));
/**
 * Matches by prefix, so that it finds the queues of several recordings as well as one stored under
 * the bare key, as an older version did.
 */
const queues = () => [...world.storage.keys()].filter((key) => key.startsWith(SHARED_QUEUE_KEY));

describe('recording', () => {
  test('a silent chunk causes a warning but is sent, since only its level says that it is silent', async () => {
    const recording = await record();
    await pass(DEFAULT_CHUNK_MS - 900);
    // The silence begins at about the time of the second chunk and lasts until just after its end,
    // so that this chunk contains no sound at all.
    world.loudness = -160;
    await pass(DEFAULT_CHUNK_MS + 500);
    expect(liveOf(recording).microphone).toMatchObject({ noInput: true, noAudioCaptured: true });
    expect(alarms.post).toHaveBeenCalledTimes(1);
    world.loudness = -60;
    await pass(9600);
    expect(alarms.remove).toHaveBeenCalledTimes(2);
    await after(recording.stop());

    expect(sentTo(/chunks/).map(({ body }) => [body.chunk_index, body.start_offset_ms])).toEqual([
      [0, 0],
      [1, DEFAULT_CHUNK_MS],
      [2, 2 * DEFAULT_CHUNK_MS],
    ]);
    // The waits add up to two chunks and 10.2 seconds, less the time that the start takes. With
    // chunks of 240 seconds, this gives 490. The silent chunk is among the three expected ones; if
    // it were left out, the service would get a recording with a gap.
    expect(world.meetings[0]?.ending).toMatchObject({ expected_chunks: 3, duration_seconds: 490 });
    expect([sessionOf(recording).status, world.openedMeetings, world.files.size]).toEqual(['idle', 1, 0]);
  });

  test('the next chunk begins before the audio of a long one is available, and neither is lost if the app quits', async () => {
    const recording = await record();
    world.handOverMs = 5000;
    await pass(DEFAULT_CHUNK_MS);
    // The audio of the first chunk is handed over after five seconds, and not even one has passed
    // since the change. Nevertheless, the second chunk is already being recorded.
    expect([world.chunkCount, world.openMicrophones, world.closed]).toEqual([2, 1, []]);
    await after(await launch(), 3000);
    // `chunks` maps the index of a chunk to its content. The contents are plain numbers here,
    // counted from 1 in the order of recording, so index 0 holds 1.
    expect([...(world.meetings[0]?.chunks ?? [])]).toEqual([
      [0, 1],
      [1, 2],
    ]);
    await after(recording.discard());
  });

  test('a chunk that began in silence doesn’t count as silent if the system has delayed the readings', async () => {
    world.loudness = -160;
    const recording = await record();
    await pass(5000);
    // Unlike `pass`, `setSystemTime` moves the clock without running any timers. They all come
    // late afterwards, as if the system had held them back.
    jest.setSystemTime(Date.now() + 100_000);
    await pass(500);
    await after(recording.stop());
    expect(world.uploads).toEqual([1]);
  });

  test('minutes behind the lock screen, where Android stops the timers, don’t count as silence', async () => {
    // Afterwards, any timer may come first.
    for (let ms = 0; ms < 1000; ms += 10) {
      // Each of the 100 rounds waits 10 ms longer before the gap. This moves the gap through a
      // whole second, and so through the different orders in which the clock's and the recorder's
      // timers can become due.
      const recording = await record();
      await pass(ms);
      // 130 seconds are more than the two minutes without sound after which the user is alerted.
      // If the gap counted as silence, the device would vibrate.
      jest.setSystemTime(Date.now() + 130_000);
      await pass(1000);
      await after(recording.discard());
    }
    expect(alarms.vibrate).not.toHaveBeenCalled();
  });

  test('the duration leaves out pauses, and the limit works even if timers are delayed', async () => {
    const recording = await record();
    await pass(9400);
    await after(recording.pause(), 60_000);
    // About 10.4 seconds were recorded before the pause. The minute since then adds nothing,
    // because the clock stands still at the moment of the pause.
    expect(recording.elapsed.snapshot()).toBe(10);
    await after(recording.resume(), 5000);
    expect(recording.elapsed.snapshot()).toBe(15);

    // The 15 seconds recorded so far and these 7185 make 7200, at which the limit is reached.
    jest.setSystemTime(Date.now() + 7_185_000);
    // No timer has run since the jump, so the ticks of the foreground service are the only way to
    // notice the limit. They are called by hand, and each one catches up with the recorder before
    // it checks the duration.
    for (const tick of world.ticks) tick();
    // This is read without waiting: `stop` changes the status and shows the final time before its
    // first `await`.
    expect([sessionOf(recording).status, recording.elapsed.snapshot()]).toEqual(['stopping', 7200]);
  });

  test('a voice call that was begun during a pause ends when the recording continues', async () => {
    const recording = await record();
    await after(recording.pause());
    const disconnect = jest.fn();
    runningCall.set({ disconnect } as Partial<LiveVoiceController> as LiveVoiceController);
    await after(recording.resume());
    // The running call is shared by the whole module. It is cleared before the expectation, so
    // that a failure there leaves no call behind for the next tests.
    runningCall.set(null);
    expect(disconnect).toHaveBeenCalledTimes(1);
    await after(recording.discard());
  });

  test('while the device is asleep the clock stops, and the recording continues afterwards', async () => {
    const recording = await record();
    await pass(10_000);
    const from = Date.now();
    sleep(3 * 3_600_000);
    await pass(2000);
    // The device was awake for 1 + 10 + 2 seconds, less the time of the start, so the last full
    // second is the twelfth. The three hours of sleep add nothing.
    expect([sessionOf(recording).status, recording.elapsed.snapshot()]).toEqual(['recording', 12]);
    // A precision of -3 allows a difference of less than 500 ms.
    expect(liveOf(recording).microphone.slept?.from).toBeCloseTo(from, -3);
    expect(alarms.post).not.toHaveBeenCalled();
    await after(recording.stop());
    expect(world.meetings[0]?.ending).toMatchObject({ duration_seconds: 13 });
  });

  test('a chunk is tried six times with growing pauses and again at the stop, but its bytes are sent once', async () => {
    const recording = await record();
    // Only the requests that register a chunk are refused. The bytes go to another path and
    // arrive, which is why `world.uploads` contains them once in the end, however often the
    // registration is tried.
    world.refusal = { path: /chunks/, status: 500 };
    // A pause closes the current chunk, so that its sending begins at once and not after a full
    // chunk's time. Many tests below use this.
    await after(recording.pause(), 120_000);
    const times = sentTo(/chunks/).map(({ at }) => at);
    // Six tries have five gaps. After `slice(1)`, `times[index]` is the try before `at`; the 100
    // ms taken off are what a gap contains besides the pause. The pauses double and add up to 62
    // seconds, so the two minutes would have had room for a seventh try.
    expect(times.slice(1).map((at, index) => at - (times[index] ?? 0) - 100)).toEqual([
      2000, 4000, 8000, 16_000, 32_000,
    ]);
    expect(liveOf(recording).delay).toBe('waiting');

    world.refusal = null;
    await after(recording.stop());
    expect(world.uploads).toEqual([1]);
    expect(world.meetings[0]).toMatchObject({ chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 } });
  });

  test('deferred chunks are sent once the connection is back, without an error', async () => {
    const recording = await record();
    recording.setOnline(false);
    world.network = 'down';
    await after(recording.pause(), 120_000);
    await after(recording.resume());
    // A chunk that waits for the connection is a delay, not an error: `delay` says so, while the
    // session has no error to show.
    expect([liveOf(recording).delay, recordingErrorKey(sessionOf(recording))]).toEqual(['waiting', null]);

    world.network = 'up';
    recording.setOnline(true);
    await pass(2000);
    expect([liveOf(recording).delay, world.meetings[0]?.chunks]).toEqual([null, new Map([[0, 1]])]);
  });

  test('if the meeting was deleted elsewhere, the user is told, the stop isn’t delayed, and the audio is kept', async () => {
    const recording = await record();
    // Earlier, a 404 may only mean that the service can't find the new meeting yet.
    await pass(STALE_FOR_MS);
    world.refusal = { path: /uploads|id-\d+/, status: 404 };
    await after(recording.pause());
    await after(recording.resume());
    expect(liveOf(recording).delay).toBe('gone');
    // Three seconds are enough for the stop, because audio without a meeting isn't tried again and
    // again. It is parked, where the user can still get at it.
    await after(recording.stop(), 3000);
    expect([sessionOf(recording).status, recording.state.snapshot().parked]).toMatchObject([
      'idle',
      [{ reason: 'meeting-missing' }],
    ]);
  });

  test.each([
    [429, [1]],
    [404, [1, 1]],
  ])(
    'after a confirmation with status %i, the bytes are sent again only if the service has lost them',
    async (status, uploads) => {
      const recording = await record();
      // The bytes have arrived by now, and just their confirmation is refused. After a 429 they
      // are still there, so confirming again is enough; a 404 says that the service doesn't have
      // them, so they are transferred a second time. Either way, the meeting gets one chunk.
      world.refusal = { path: /uploads.*finalize/, status };
      await after(recording.pause());
      world.refusal = null;
      await after(recording.stop());
      expect([world.uploads, world.meetings[0]?.chunks.size]).toEqual([uploads, 1]);
    },
  );

  test('a failed start is reported once, whether its sheet is hidden or unmounted', async () => {
    world.network = 'down';
    const recording = await launch();
    recording.updateTitle('Tides');
    // The array is built before the first round, so the sheet is already registered while `hideUi`
    // is tested. The second round then closes it with the function that `showInSheet` has
    // returned.
    for (const close of [recording.hideUi, recording.showInSheet()]) {
      await after(recording.start());
      expect(sessionOf(recording)).toMatchObject({ status: 'error', uiVisible: true });
      close();
      recording.changeForeground(true);
      // `toEqual` compares the whole session, so nothing of the error may be left, while the typed
      // title must survive for the next start. The return to the app just before mustn't bring the
      // failure back either.
      expect(sessionOf(recording)).toEqual({ status: 'idle', title: 'Tides', uiVisible: false });
    }
  });

  // These times all fall within the start, at different steps of it. `stop` then cancels the start
  // instead of closing a recording, so no meeting may be opened, and one that was just created has
  // to disappear.
  test.each([15, 25, 100, 140])('stopping %i ms after the start leaves nothing running', async (ms) => {
    const recording = await launch();
    await after(recording.start(), ms);
    await after(recording.stop());
    expect([sessionOf(recording).status, world.openMicrophones, queues(), world.openedMeetings]).toEqual([
      'idle',
      0,
      [],
      0,
    ]);
    expect(world.meetings).toEqual([]);
  });

  test.each([
    ['whose microphone is taken', { microphoneFails: true, refusal: { path: /id-\d+$/, status: 503 } }],
    ['whose response is lost', { network: 'lossy' }],
  ])('a start %s leaves no meeting behind, although the service learns of it later', async (_, trouble) => {
    const recording = await launch();
    Object.assign(world, trouble);
    await after(recording.start(), 5000);
    expect(world.meetings).toHaveLength(1);
    Object.assign(world, { network: 'up', refusal: null });
    // Unfinished work is tried again at intervals; a little more than a minute is enough for the
    // next try to delete the meeting.
    await pass(61_000);
    expect(world.meetings).toEqual([]);
  });

  test('the next start reuses the meeting of a start that got no response', async () => {
    world.network = 'lossy';
    const recording = await record();
    expect([sessionOf(recording).status, world.meetings.length]).toEqual(['error', 1]);
    world.network = 'up';
    recording.updateTitle('Second try');
    await after(recording.start());
    await after(recording.stop());
    // With an array, `toMatchObject` also compares the length. This proves that there is no second
    // meeting beside the one that was reused.
    expect(world.meetings).toMatchObject([
      { title: 'Second try', chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 } },
    ]);
  });

  test('the meeting of a start that got no response is deleted if the next start comes too late to reuse it', async () => {
    world.network = 'lossy';
    const recording = await record();
    // Without a connection, the leftover meeting can't be deleted while the time for reusing it
    // runs out. The next start therefore creates its own, and the old one is deleted afterwards:
    // the meeting that remains has a chunk.
    world.network = 'down';
    await pass(301_000);
    world.network = 'up';
    await after(recording.start());
    await after(recording.stop());
    expect(world.meetings).toMatchObject([{ chunks: new Map([[0, 1]]) }]);
  });

  test('a start that hangs can be stopped, and the next one records', async () => {
    const usualFetch = globalThis.fetch;
    // This promise never settles, so the start stays at its first request. Stopping must not wait
    // for that request, and the next start must not join the hanging one; in `start`, only the
    // question for the permission is shared.
    globalThis.fetch = () => new Promise(() => {});
    const recording = await record();
    await after(recording.stop());
    globalThis.fetch = usualFetch;
    await after(recording.start());
    expect([sessionOf(recording).status, world.openMicrophones]).toEqual(['recording', 1]);
  });

  test('a microphone that opens late between two chunks counts as lost until then', async () => {
    const recording = await record();
    const { startedAt } = liveOf(recording);
    world.openingMs = 60_000;
    await pass(DEFAULT_CHUNK_MS + 5000);
    // The loss is dated from the moment when the first chunk ended, not from when it was noticed.
    // Five seconds later, the value is still that of the planned change.
    expect(liveOf(recording).microphone.soundLostAt).toBe(startedAt + DEFAULT_CHUNK_MS);
    await pass(60_000);
    expect([liveOf(recording).microphone.soundLostAt, world.openMicrophones]).toEqual([null, 1]);
  });

  test('without a microphone the user is told, and no meeting is created', async () => {
    world.hasMicrophone = false;
    const recording = await record();
    expect([sessionOf(recording).status, world.isServiceRunning]).toEqual(['idle', false]);
    expect(alert).toHaveBeenCalledWith(expect.objectContaining({ title: 'No microphone found' }));
  });

  test('a refused permission changes nothing, and a microphone in use is retried until it is free', async () => {
    world.refusesMicrophone = true;
    const recording = await record();
    expect([sessionOf(recording).status, world.isServiceRunning]).toEqual(['idle', false]);
    expect(alert).toHaveBeenCalledWith(expect.objectContaining({ title: 'Microphone Permission' }));

    world.refusesMicrophone = false;
    await after(recording.start());
    // The chunk that is being recorded goes on undisturbed. The failure comes when the next one
    // tries to open the microphone.
    world.microphoneFails = true;
    const { startedAt } = liveOf(recording);
    await pass(DEFAULT_CHUNK_MS + 5000);
    expect(world.uploads).toEqual([1]);
    expect(liveOf(recording).microphone.soundLostAt).toBe(startedAt + DEFAULT_CHUNK_MS);
    expect(recording.level.snapshot()).toBeLessThan(-150);
    world.microphoneFails = false;
    await pass(3500);
    expect([liveOf(recording).microphone.soundLostAt, world.openMicrophones]).toEqual([null, 1]);

    // To resume, the microphone has to be opened again. If that fails, `togglePause` leaves
    // `pausedAt` as it is, so the clock doesn't run without sound, and the user can try again.
    world.microphoneFails = true;
    await after(recording.pause());
    await after(recording.resume());
    expect(liveOf(recording)).toMatchObject({
      pausedAt: expect.any(Number),
      microphone: { hasFailed: true },
    });
    world.microphoneFails = false;
    await after(recording.resume());
    expect([liveOf(recording).microphone.hasFailed, world.openMicrophones]).toEqual([false, 1]);
  });

  test('a new chunk begins when the recorder ends by itself, unless the user has ended it', async () => {
    const recording = await record();
    await pass(3000);
    // The chunk ends after about four seconds, although nobody has asked for it. Its audio is sent
    // like that of any other chunk, and the recording goes on with a new one.
    world.endRecorder('system');
    await after(undefined, 10_000);
    expect([world.uploads, world.openMicrophones, sessionOf(recording).status]).toEqual([
      [1],
      1,
      'recording',
    ]);

    world.endRecorder('user');
    await after(undefined, 1500);
    expect([world.uploads, sessionOf(recording).status, world.openedMeetings]).toEqual([[1, 2], 'idle', 1]);
    // 1 + 3 + 10 seconds make 14. The change of recorders in between leaves no noticeable gap in
    // the duration.
    expect(world.meetings[0]?.ending).toMatchObject({ expected_chunks: 2, duration_seconds: 14 });
  });

  test('the lock screen shows the recording from start to stop, and only clear changes of the level', async () => {
    // Otherwise `update` would return at once, and nothing would be reported.
    jest.spyOn(liveActivity, 'isSupported').mockReturnValue(true);
    const shown: string[] = [];
    jest
      .spyOn(liveActivity, 'begin')
      .mockImplementation((_kind, _target, { title }) => void shown.push(`begin ${title}`));
    jest
      .spyOn(liveActivity, 'report')
      .mockImplementation((_kind, { title, level }) => void shown.push(`${title} ${level ?? ''}`));
    jest.spyOn(liveActivity, 'finish').mockImplementation(() => void shown.push('finish'));
    const recording = await record();
    await pass(10_000);
    // The level is the percentage divided by 25 and rounded, so 2 stands for 38 to 62 percent.
    expect([shown[0], shown.at(-1)]).toEqual(['begin Recording', 'Recording 2']);

    // Empties the array that the mocks write to. In the next ten seconds the loudness stays the
    // same, so the smoothed level changes by less than a step and nothing is reported until the
    // pause.
    shown.length = 0;
    await pass(10_000);
    await after(recording.pause());
    await after(recording.stop());
    // The space after “Saving…” comes from the mock's template, because this content has no level.
    expect(shown).toEqual(['Paused 0', 'Saving… ', 'finish']);
    jest.mocked(liveActivity.isSupported).mockRestore();
  });
});

describe('unsent audio', () => {
  // Changes the world just before the stop, when the start has already succeeded. The 31 seconds
  // are longer than a stop waits for the sending, so that the session is idle afterwards even if
  // nothing gets through.
  async function stopWhile(change: Partial<typeof world>) {
    const recording = await record();
    recording.updateTitle('Tides');
    Object.assign(world, change);
    await after(recording.stop(), 31_000);
    return recording;
  }

  test('survives the next recording, and is sent after it with its last title', async () => {
    const recording = await stopWhile({ network: 'down' });
    expect([sessionOf(recording).status, world.openedMeetings]).toEqual(['idle', 1]);
    world.network = 'up';
    await after(recording.start());
    // The connection is back and the token would start the sending, but unsent audio has to wait
    // while a recording runs. It is sent after the discard.
    await after(recording.handleToken());
    // The unsent queue, and that of the running recording.
    expect([world.uploads, queues().length]).toEqual([[], 2]);

    await after(recording.discard(), 2000);
    expect(world.meetings[0]).toMatchObject({
      title: 'Tides',
      chunks: new Map([[0, 1]]),
      ending: { expected_chunks: 1 },
    });
    expect(queues()).toEqual([]);
  });

  test('causes no alert if only the announcement of the end got lost', async () => {
    alert.mockClear();
    const recording = await stopWhile({ refusal: { path: /meetings\/id-\d+\/finalize$/, status: 503 } });
    const id = world.meetings[0]?.id;
    // `soundSent` tells this case from a real loss: the meeting is still listed as unsent, but its
    // audio has arrived, so there is nothing to alarm the user about.
    expect(recording.state.snapshot()).toMatchObject({ unsent: [id], soundSent: [id] });
    expect(alert).not.toHaveBeenCalled();
    world.refusal = null;
    await pass(240_000);
    expect(recording.state.snapshot()).toMatchObject({ unsent: [], soundSent: [] });
    expect(world.meetings[0]?.endings).toBe(1);
  });

  test('isn’t announced again while the service is still closing the recording', async () => {
    alert.mockClear();
    const recording = await record();
    // The upload takes most of the time that a stop waits.
    Object.assign(world, { fileSize: 160_000, uploadMs: 20_000, endingMs: 18_000 });
    // 20 seconds of upload and 18 of closing make 38, so the announcement is still being answered
    // when these 31 have passed. A second one would raise `endings` to 2.
    await after(recording.stop(), 31_000);
    expect(alert).not.toHaveBeenCalled();
    await pass(240_000);
    expect([recording.state.snapshot().unsent, world.meetings[0]?.endings]).toEqual([[], 1]);
  });

  test('doesn’t delay the user on a stalled connection: it is stored, and sent later', async () => {
    const recording = await stopWhile({ network: 'stalled' });
    expect([sessionOf(recording).status, world.openedMeetings]).toEqual(['idle', 1]);
    expect(recording.state.snapshot().unsent).toEqual([world.meetings[0]?.id]);
    world.network = 'up';
    await pass(240_000);
    expect(recording.state.snapshot().unsent).toEqual([]);
    expect(world.meetings[0]).toMatchObject({ title: 'Tides', chunks: new Map([[0, 1]]) });
  });

  test('is parked if the service refuses it for good, and the rest becomes the meeting, announced once', async () => {
    const recording = await record();
    await after(recording.pause());
    await after(recording.resume());
    // Refuses the content 2, that is, the chunk after the pause. The meeting must then expect one
    // chunk instead of two, or it would wait for audio that won't come.
    world.refused.add(2);
    await after(recording.stop(), 10_000);
    expect(sessionOf(recording).status).toBe('idle');
    await pass(3_600_000);
    expect(world.meetings).toMatchObject([
      { chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 }, endings: 1 },
    ]);
    // The refused bytes were transferred once. A whole hour brings no further try.
    expect(world.uploads).toEqual([1, 2]);
    expect(recording.state.snapshot()).toMatchObject({ unsent: [], parked: [{ reason: 'refused' }] });
    expect(alert.mock.lastCall?.[0].message).toMatch(/wasn’t accepted/);
  });

  test('is removed once everything has arrived, even if the service refuses the announcement of the end', async () => {
    const recording = await stopWhile({ refusal: { path: /meetings\/id-\d+\/finalize$/, status: 409 } });
    await pass(600_000);
    expect(world.meetings[0]?.title).toBe('Tides');
    // Counts the requests that announce the end, which carry `expected_chunks`. The 409 is taken
    // as final: there is one announcement in ten minutes, and the queue is gone because all its
    // audio has arrived.
    expect([
      sentTo(/id-\d+\/finalize$/).filter(({ body }) => 'expected_chunks' in body).length,
      queues(),
    ]).toEqual([1, []]);
    expect([recording.state.snapshot().unsent, world.meetings[0]?.chunks.size]).toEqual([[], 1]);
  });

  test('that one tab has just sent doesn’t count as lost in a tab that opens meanwhile', async () => {
    for (let ms = 0; ms < 700; ms += 50) {
      // `beforeEach` runs once for the whole loop, so each round needs its own reset.
      resetWorld();
      const recording = await record();
      void recording.stop();
      await pass(ms);
      world.lockMs = 200;
      // Made without `launch`, since the first tab is still open and goes on sending. Both now
      // work on the same stored queue.
      await after(createMeetingRecording('owner').handleToken(), 2000);
      // `ms` is compared with itself so that a failure shows which round it was.
      expect([ms, world.meetings[0]?.ending?.expected_chunks]).toEqual([ms, 1]);
    }
  });

  test('that a closed tab has left is sent by the tab that is still open', async () => {
    await stopWhile({ network: 'down' });
    Object.assign(world, { network: 'up', lockMs: 200 });
    await launch();
    // Plays another tab that holds the queues. As long as the locks exist, this tab must leave the
    // audio alone; once they are cleared, its next try finds the queues free.
    for (const key of queues()) world.locks.add(key);
    await pass(1000);
    expect(world.uploads).toEqual([]);
    world.locks.clear();
    await pass(61_000);
    expect(world.meetings[0]).toMatchObject({ chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 } });
  });

  test('of another user isn’t locked, so that they can send it', async () => {
    const recording = await record();
    world.network = 'down';
    await after(recording.stop(), 60_000);
    expect(queues()).toHaveLength(1);
    const locking = jest.spyOn(world.locks, 'add');
    world.signedIn = 'guest';
    await after(createMeetingRecording('guest').handleToken());
    // If the guest's tab locked the queue while looking at it, the owner's tab would take it for
    // one that is being sent, and skip it.
    expect(locking).not.toHaveBeenCalledWith(queues()[0]);
  });

  test('is retried with growing pauses', async () => {
    await stopWhile({ refusal: { path: /uploads$/, status: 503 } });
    const triesWithin = async (ms: number) => {
      const before = sentTo(/uploads$/).length;
      await pass(ms);
      return sentTo(/uploads$/).length - before;
    };
    // The two calls run one after the other, so the second number is for the following ten
    // minutes. It is smaller because the pauses have grown.
    expect([await triesWithin(600_000), await triesWithin(600_000)]).toEqual([3, 1]);
    expect(world.meetings[0]?.endings).toBe(1);
  });

  test('updates the meeting’s title, unless the meeting was renamed since', async () => {
    const recording = await record();
    await after(recording.pause());
    recording.updateTitle('Typed before the end');
    await after(await launch(), 2000);
    expect(world.meetings[0]?.title).toBe('Typed before the end');

    const next = await stopWhile({ refusal: { path: /finalize$/, status: 503 } });
    // Plays a change made elsewhere, while the end of the recording is still unannounced. The
    // title from the queue is older, so it must not replace this one.
    Object.assign(world.meetings[1] ?? {}, { title: 'Renamed since' });
    world.refusal = null;
    await after(next.handleToken(), 2000);
    expect(world.meetings[1]).toMatchObject({ title: 'Renamed since', ending: { expected_chunks: 1 } });
  });

  test.each([
    ['is recorded', 'up', 0],
    ['is still being sent after its stop', 'stalled', 31_000],
  ] as const)('keeps a title that the meeting gets while it %s', async (_, network, ms) => {
    const recording = await record();
    recording.updateTitle('Typed while recording');
    world.network = network;
    void recording.stop();
    await pass(ms);
    // In the first case this happens right as the stop begins, in the second after the stop has
    // given up waiting. Both times, the typed title is still to be sent or may be sent again, and
    // has to give way.
    Object.assign(world.meetings[0] ?? {}, { title: 'Renamed since' });
    world.network = 'up';
    await pass(240_000);
    expect(world.meetings[0]).toMatchObject({ title: 'Renamed since', ending: { expected_chunks: 1 } });
  });

  test('is sent although the device had no space to store its document', async () => {
    const recording = await record();
    // From here on, changes to the queue can't be stored. The running app has to send the audio
    // from what it still knows, and delete the file afterwards.
    world.failsToStore = [/Queue/];
    world.network = 'down';
    await after(recording.stop(), 31_000);
    world.network = 'up';
    await pass(240_000);
    expect(world.meetings[0]).toMatchObject({ chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 } });
    expect([recording.state.snapshot().unsent, world.files.size]).toEqual([[], 0]);
  });

  test('includes a title that is typed while the last chunks are sent', async () => {
    const recording = await record();
    void recording.stop();
    await pass(450);
    // Plays typing, beginning with the emptied field. Every change is a new title while the
    // sending goes on, and the last one has to win.
    for (const typed of ['', 'L', 'La', 'Late']) await after(recording.updateTitle(typed), 1500);
    await pass(2000);
    expect(world.meetings[0]?.title).toBe('Late');
  });

  test.each([
    ['before', 50],
    ['after', 80],
  ])('is found if the app quit just %s its file was moved', async (_, ms) => {
    // The pause closes the chunk, whose file is then moved. After 50 ms this is still to come,
    // after 80 ms it is done, so the next launch must find the audio in either place.
    await after((await record()).pause(), ms);
    await after(await launch());
    expect(world.meetings[0]).toMatchObject({ chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 } });
    expect([world.files.size, queues()]).toEqual([0, []]);
  });

  test.each([
    ['is sent as well', false, [1, 2], undefined],
    ['is reported as missing if it can’t be read', true, [1], 'The recording was cut off'],
  ])('that was still being recorded when the app quit %s', async (_, losesCutChunks, arrived, alertTitle) => {
    await record();
    await pass(DEFAULT_CHUNK_MS + 60_000);
    Object.assign(world, { losesCutChunks });
    await after(await launch(), 3000);
    expect([...(world.meetings[0]?.chunks.values() ?? [])]).toEqual(arrived);
    expect(world.meetings[0]?.ending).toMatchObject({ expected_chunks: arrived.length });
    // If there was no alert, the optional chain gives undefined, which is what the first row
    // expects. In both rows the queue is gone, and the meeting expects just the chunks that have
    // arrived.
    expect([queues(), alert.mock.lastCall?.[0].title]).toEqual([[], alertTitle]);
  });

  test('is announced again until the service knows that the recording is over', async () => {
    const recording = await stopWhile({ refusal: { path: /finalize$/, status: 503 } });
    expect(sessionOf(recording).status).toBe('idle');
    world.refusal = null;
    await pass(61_000);
    expect(world.meetings[0]).toMatchObject({ title: 'Tides', ending: { expected_chunks: 1 } });
    expect(queues()).toEqual([]);
  });

  test('is parked if its meeting was deleted and that can be stored, and only its owner is told, once', async () => {
    // The audio can't be moved to the parked recordings if their list can't be stored. The queue
    // then has to stay, since nothing else would lead to the file.
    await stopWhile({ refusal: { path: /./, status: 404 }, failsToStore: [/parked/] });
    expect(queues()).toHaveLength(1);
    world.failsToStore = [];
    await after(await launch());
    expect(queues()).toEqual([]);
    const [parked] = await loadParkedRecordings();
    expect(parked?.chunks.map(({ audioUri }) => world.files.get(audioUri))).toEqual([1]);

    // The first alert, at the stop, said that the audio is kept.
    expect(alert).toHaveBeenCalledTimes(2);
    expect(alert.mock.lastCall?.[0].message).toMatch(/^“Tides” couldn’t finish saving/);
    // Counts the parked recordings that a user hasn't been told about yet, for the owner and for
    // somebody else. Pressing “Keep” marks the owner's as notified, so that the alert doesn't come
    // back.
    const unnotifiedCounts = async () =>
      (await Promise.all(['owner', 'other'].map(parkedRecordingsOf))).map(
        (list) => list.filter(({ notifiedAt }) => !notifiedAt).length,
      );
    expect(await unnotifiedCounts()).toEqual([1, 0]);
    await pressButton('Keep');
    expect(await unnotifiedCounts()).toEqual([0, 0]);
  });

  test('can be shared or discarded from the alert if its meeting was deleted', async () => {
    await stopWhile({ refusal: { path: /./, status: 404 } });
    await launch();
    await pressButton('Share');
    expect(shareFile).toHaveBeenCalledWith(
      expect.objectContaining({ name: 'Tides 1.m4a' }),
      expect.anything(),
    );
    // The first press deletes nothing yet. The file goes with the second, on the alert that is
    // newest by then.
    await pressButton('Discard');
    expect(world.files.size).toBe(1);
    await pressButton('Discard');
    expect([world.files.size, await loadParkedRecordings()]).toEqual([0, []]);
  });

  test('that an older version stored, with a full address, is found after the app’s folder has moved, but only by its owner', async () => {
    await stopWhile({ network: 'down' });
    const [key = ''] = queues();
    // Rewrites the stored queue into the older form: it doesn't name its owner, and its file has
    // an absolute address in a folder that no longer exists. The app must neither send it for the
    // wrong user nor delete it, and has to find the file in the current folder.
    const old = world.storage
      .get(key)
      ?.replace('"userId":"owner",', '')
      .replace('kept:', 'file:///old-container/Documents/');
    Object.assign(world, { storage: new Map([[SHARED_QUEUE_KEY, old]]), network: 'up', signedIn: 'other' });
    await after(await launch());
    expect([world.uploads, queues()]).toEqual([[], [SHARED_QUEUE_KEY]]);

    world.signedIn = 'owner';
    await after(await launch(), 2000);
    expect([world.uploads, queues()]).toEqual([[1], []]);
  });
});

describe('a picked file', () => {
  const file = { audioUri: 'cache:picked', title: 'Waltz', fileName: 'waltz.mp3', mimeType: 'audio/mpeg' };
  // Runs after the reset above, which would otherwise remove the file again. The content 7 makes
  // it recognizable in `world.uploads`.
  beforeEach(() => void world.files.set(file.audioUri, 7));

  test.each(['done', 'failed', 'fatal', 'processing'])(
    'that was interrupted continues for its owner, and its meeting opens when it is %s',
    async (status) => {
      (await launch()).startUploadCapture(file);
      await pass(50);
      world.signedIn = 'other';
      const others = await launch();
      await pass(1000);
      expect([sessionOf(others).status, world.uploads]).toEqual(['idle', []]);

      world.signedIn = 'owner';
      const recording = await launch();
      await pass(1000);
      recording.showInSheet();
      expect(sentTo(/uploads$/).at(-1)?.body).toMatchObject({
        filename: 'waltz.mp3',
        mimeType: 'audio/mpeg',
      });
      expect([sessionOf(recording).status, world.files.size]).toEqual(['processing', 0]);

      Object.assign(world.meetings[0] ?? {}, { status });
      await pass(5000);
      // A meeting that is finished, well or not, opens with the next check. One that is still
      // being processed keeps the user waiting for a while, but opens within the following five
      // minutes too.
      expect(world.openedMeetings).toBe(status === 'processing' ? 0 : 1);
      await pass(300_000);
      // These keys, with the times of the last changes, stay.
      const remainingKeys = [...world.storage.keys()].filter(
        (key) => !['late-until', 'just-made'].includes(key),
      );
      expect([sessionOf(recording).status, world.openedMeetings, remainingKeys]).toEqual(['idle', 1, []]);
    },
  );

  test('whose meeting is deleted while it is processed doesn’t block the next one', async () => {
    const recording = await launch();
    // Waits until the meeting is no longer new, because before that a 404 might only mean that the
    // service can't find it yet.
    await after(recording.startUploadCapture(file), STALE_FOR_MS);
    world.refusal = { path: /status$/, status: 404 };
    await pass(5000);
    expect([sessionOf(recording).status, world.openedMeetings]).toEqual(['idle', 0]);
  });

  test('isn’t shown as failed when the removal of a discarded one fails', async () => {
    const recording = await launch();
    await after(recording.startUploadCapture(file), 150);
    await after(recording.discard(), 50);
    world.files.set('cache:other', 8);
    world.refusal = { path: /^meetings\/id-\d+$/, status: 400 };
    // Collects every status that the second file's session goes through. The deletion of the first
    // meeting fails in `upload`, whose `catch` would set `upload_failed`; as `isOf` compares the
    // session's id, the other file's session stays untouched.
    const statuses = new Set<string>();
    recording.state.subscribe(() => statuses.add(sessionOf(recording).status));
    await after(recording.startUploadCapture({ ...file, audioUri: 'cache:other' }), 2000);
    expect([...statuses]).toEqual(['uploading', 'processing']);
  });

  // The discard comes at different steps of the upload. If the meeting is created after it,
  // `upload` finds that the session is no longer its own, and deletes both the meeting and the
  // kept file.
  test.each([50, 150, 250, 350])(
    'that is discarded %i ms after its upload has begun doesn’t become a meeting',
    async (ms) => {
      const recording = await launch();
      await after(recording.startUploadCapture(file), ms);
      await after(recording.discard(), 2000);
      expect([sessionOf(recording).status, world.meetings, world.files.size]).toEqual(['idle', [], 0]);
    },
  );

  test('whose response was lost becomes one meeting, even if the app quits meanwhile', async () => {
    world.network = 'lossy';
    const recording = await launch();
    await after(recording.startUploadCapture(file), 2000);
    expect([sessionOf(recording).status, world.meetings.length]).toEqual(['processing', 1]);

    await after(recording.discard());
    world.files.set(file.audioUri, 8);
    recording.startUploadCapture({ ...file, title: 'Tango' });
    // Stops within 10 ms of the second meeting's creation, before the app can have learned of it.
    // The relaunched app must find that meeting instead of creating a third.
    while (world.meetings.length === 1) await pass(10);
    await after(await launch(), 2000);
    expect(world.meetings.map(({ title }) => title)).toEqual(['Waltz', 'Tango']);
  });

  test('whose response was lost gives its meeting the title that it got since', async () => {
    world.network = 'lossy';
    const recording = await launch();
    recording.startUploadCapture(file);
    while (world.meetings.length === 0) await pass(10);
    // Refuses the search for existing meetings, so that the app can't find out that its lost
    // request has succeeded. The upload counts as failed, and its `attempt` is kept.
    world.refusal = { path: /^meetings\?/, status: 503 };
    await pass(2000);
    recording.updateTitle('Second waltz');
    world.refusal = null;
    // Now the search finds the meeting from the first try, with the title “Waltz”. As there was an
    // earlier attempt, `makeMeeting` sends the current title afterwards.
    await after(recording.save(), 2000);
    expect(world.meetings.map(({ title }) => title)).toEqual(['Second waltz']);
  });

  test('whose request timed out at a proxy becomes one meeting, even if that appears during the next upload', async () => {
    world.refusal = { path: /^meetings$/, status: 504 };
    const recording = await launch();
    await after(recording.startUploadCapture(file), 8000);
    expect([sessionOf(recording).status, sentTo(/uploads$/).length]).toEqual(['upload_failed', 1]);
    Object.assign(world, { refusal: null, uploadMs: 5000 });
    await after(recording.save());
    // The storage path from the first request identifies the late meeting as this file's. It
    // appears during the five seconds of the second upload, so the app has to look again after
    // uploading and before creating anything.
    const recording_url = sentTo(/^meetings$/)[0]?.body.audio_storage_path;
    const late = { id: 'late', title: 'Waltz', owner: 'owner', session: null, status: 'processing' };
    world.meetings.push({ ...late, chunks: new Map(), platform: 'local', recording_url });
    await pass(6000);
    expect([meetingIdOf(sessionOf(recording)), world.meetings.length]).toEqual(['late', 1]);
  });

  test('is kept while it isn’t certain that the meeting with its title is its own', async () => {
    world.refusal = { path: /^meetings$/, status: 503 };
    const recording = await launch();
    await after(recording.startUploadCapture(file), 2000);
    const other = { id: 'other', title: file.title, owner: 'owner', session: null, status: 'processing' };
    // This one has no `recording_url`, so nothing but its title suggests that it comes from the
    // file. The app therefore asks the user, and keeps the file until the answer is clear.
    world.meetings.push({ ...other, chunks: new Map(), platform: 'local' });
    await after(recording.save());
    await pressButton('Not sure yet');
    expect([sessionOf(recording).status, world.files.size]).toEqual(['upload_failed', 1]);

    world.refusal = null;
    await after(recording.save());
    await pressButton('No, it’s another one');
    await pass(1000);
    expect([meetingIdOf(sessionOf(recording)) === 'other', world.meetings.length]).toEqual([false, 2]);
    expect([sessionOf(recording).status, world.files.size]).toEqual(['processing', 0]);
  });

  test('whose upload fails causes an alert on any screen, unless a sheet shows the failure', async () => {
    world.network = 'down';
    const recording = await launch();
    // While the sheet is open, `alertFailure` returns without an alert. The two seconds below are
    // well beyond its delay of 500 ms, so the silence isn't just a matter of timing.
    const hideSheet = recording.showInSheet();
    await after(recording.startUploadCapture(file), 2000);
    expect(alert).not.toHaveBeenCalled();
    hideSheet();
    await after(recording.save(), 2000);
    expect(alert.mock.lastCall?.[0]).toMatchObject({ message: 'Waltz' });
    world.network = 'up';
    // “Cancel” clears `pendingUpload`, so the return to the app doesn't send the file again. An
    // explicit `sendInBackground` still does.
    await pressButton('Cancel');
    await after(recording.changeForeground(true));
    expect(sessionOf(recording).status).toBe('upload_failed');
    await after(recording.sendInBackground(), 2000);
    expect(sessionOf(recording).status).toBe('processing');
  });

  test('whose upload starts again by itself closes the alert about its failure', async () => {
    world.network = 'down';
    const recording = await launch();
    await after(recording.startUploadCapture(file), 2000);
    const request: AlertRequest | undefined = alert.mock.lastCall?.[0];
    // Compares with false because without an alert or its signal the chain gives undefined, which
    // must not pass for an open alert.
    const isOpen = () => request?.options?.until?.aborted === false;
    expect(isOpen()).toBe(true);
    await after(recording.changeForeground(true));
    expect(isOpen()).toBe(false);
  });

  test('whose upload has failed can be sent again from the alert', async () => {
    world.network = 'down';
    const recording = await launch();
    await after(recording.startUploadCapture(file), 2000);
    world.network = 'up';
    await pressButton('Retry');
    await pass(1000);
    expect(sessionOf(recording).status).toBe('processing');
  });

  test('that is interrupted by a sign-out continues after the next sign-in', async () => {
    const recording = await launch();
    recording.startUploadCapture(file);
    await pass(150);
    world.signedIn = null;
    await after(recording.signOut(), 5000);
    world.signedIn = 'owner';
    // During the sign-out the file was neither lost nor reported as failed. The new token makes
    // the app upload it again, and the interrupted try leaves no second meeting.
    await after(recording.handleToken());
    expect([sessionOf(recording).status, world.meetings.length]).toEqual(['processing', 1]);
  });

  test('is sent only by the tab that has it, and is kept even if the original is deleted', async () => {
    world.network = 'down';
    const recording = await launch();
    await after(recording.startUploadCapture(file));
    const otherTab = createMeetingRecording('owner');
    await after(otherTab.handleToken());
    // The file was moved to the app's own storage before the upload, so the original address is
    // empty. The other tab must not take over the upload, although it can read the same storage.
    expect([sessionOf(otherTab).status, world.files.has(file.audioUri)]).toEqual(['idle', false]);

    world.network = 'up';
    const restored = await launch();
    await after(restored.save(), 2000);
    expect([sessionOf(restored).status, world.uploads]).toEqual(['processing', [7]]);
  });

  test('that was refused is deleted from the service, and sent again when the user returns to the app online', async () => {
    world.refusal = { path: /^meetings$/, status: 429 };
    const recording = await launch();
    await after(recording.startUploadCapture(file));
    expect(sessionOf(recording)).toMatchObject({ status: 'upload_failed' });
    // The bytes had already been uploaded when the meeting was refused. The last request names
    // their path to have them removed, as the next try uploads the file anew.
    expect(world.requests.at(-1)).toMatchObject({
      path: 'meetings/uploads',
      body: { storagePath: expect.any(String) },
    });

    world.refusal = null;
    // Returning to the app isn't enough without a connection: the upload would just fail again. It
    // starts at the first return that happens online.
    recording.setOnline(false);
    await after(recording.changeForeground(true));
    expect(sessionOf(recording).status).toBe('upload_failed');
    recording.setOnline(true);
    await after(recording.changeForeground(true));
    expect(sessionOf(recording).status).toBe('processing');
  });
});
