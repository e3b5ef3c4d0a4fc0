import '@/testing/testRecording';
import { type AlertRequest, registerHost } from '@/services/alerts';
import { shareFile } from '@/services/device/files/downloads';
import { alarms } from '@/services/device/system/alarm';
import { liveActivity } from '@/services/liveActivity/liveActivity';
import { LAG_MS } from '@/services/writeMemory';
import { launchApp, pass, resetWorld, sleep, world } from '@/testing/testRecording';
import { SHARED_QUEUE_KEY } from '../data/chunkedQueue';
import { loadParkedRecordings, parkedRecordingsOf } from '../data/parkedRecordings';
import { isLive, meetingIdOf, recordingErrorKey } from '../data/recordingSession';
import { DEFAULT_CHUNK_MS } from './ChunkedMeetingRecorder';
import { createMeetingRecording, type MeetingRecording } from './meetingRecording';

const launch = () => launchApp(createMeetingRecording);

const alert = jest.fn();
registerHost(alert);
beforeEach(resetWorld);

async function record() {
  const recording = await launch();
  void recording.start();
  await pass(1000);
  return recording;
}

/** Waits after an action, for a second if nothing else is given. */
const after = (_action: unknown, ms = 1000) => pass(ms);

/** Presses a button of the alert on screen. */
const answer = (text: string) => {
  const request: AlertRequest | undefined = alert.mock.lastCall?.[0];
  return after(request?.buttons?.find((button) => button.text === text)?.onPress?.());
};

const sessionOf = ({ state }: MeetingRecording) => state.snapshot().session;

function liveOf(recording: MeetingRecording) {
  const session = sessionOf(recording);
  if (!isLive(session)) throw new Error(`Nothing is recorded: ${session.status}`);
  return session;
}
const sentTo = (path: RegExp) => world.requests.filter((request) => path.test(request.path));
const queues = () => [...world.storage.keys()].filter((key) => key.startsWith(SHARED_QUEUE_KEY));

describe('recording', () => {
  test('a silent segment is told of, but sent: only its level says that it is silent', async () => {
    const recording = await record();
    await pass(DEFAULT_CHUNK_MS - 900);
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
    expect(world.meetings[0]?.ending).toMatchObject({ expected_chunks: 3, duration_seconds: 490 });
    expect([sessionOf(recording).status, world.openedMeetings, world.files.size]).toEqual(['idle', 1, 0]);
  });

  test('the next segment begins before a long one is handed over, which an end of the app doesn’t lose', async () => {
    const recording = await record();
    world.handOverMs = 5000;
    await pass(DEFAULT_CHUNK_MS);
    expect([world.segmentCount, world.openMicrophones, world.closed]).toEqual([2, 1, []]);
    await after(await launch(), 3000);
    expect([...(world.meetings[0]?.chunks ?? [])]).toEqual([
      [0, 1],
      [1, 2],
    ]);
    await after(recording.discard());
  });

  test('a segment that began in silence is kept when the system held the readings back', async () => {
    world.loudness = -160;
    const recording = await record();
    await pass(5000);
    jest.setSystemTime(Date.now() + 100_000);
    await pass(500);
    await after(recording.stop());
    expect(world.uploads).toEqual([1]);
  });

  test('time leaves out the pauses, and the cap holds while timers are held back', async () => {
    const recording = await record();
    await pass(9400);
    await after(recording.pause(), 60_000);
    expect(recording.elapsed.snapshot()).toBe(10);
    await after(recording.resume(), 5000);
    expect(recording.elapsed.snapshot()).toBe(15);

    jest.setSystemTime(Date.now() + 7_185_000);
    for (const tick of world.ticks) tick();
    expect([sessionOf(recording).status, recording.elapsed.snapshot()]).toEqual(['stopping', 7200]);
  });

  test('a device that sleeps records nothing: its clock stands, and the recording goes on', async () => {
    const recording = await record();
    await pass(10_000);
    const from = Date.now();
    sleep(3 * 3_600_000);
    await pass(2000);
    expect([sessionOf(recording).status, recording.elapsed.snapshot()]).toEqual(['recording', 12]);
    expect(liveOf(recording).microphone.slept?.from).toBeCloseTo(from, -3);
    expect(alarms.post).not.toHaveBeenCalled();
    await after(recording.stop());
    expect(world.meetings[0]?.ending).toMatchObject({ duration_seconds: 13 });
  });

  test('a chunk is tried six times with growing waits, its bytes go once, and the stop tries it again', async () => {
    const recording = await record();
    world.refusal = { path: /chunks/, status: 500 };
    await after(recording.pause(), 120_000);
    const times = sentTo(/chunks/).map(({ at }) => at);
    expect(times.slice(1).map((at, index) => at - (times[index] ?? 0) - 100)).toEqual([
      2000, 4000, 8000, 16_000, 32_000,
    ]);
    expect(liveOf(recording).delay).toBe('waiting');

    world.refusal = null;
    await after(recording.stop());
    expect(world.uploads).toEqual([1]);
    expect(world.meetings[0]).toMatchObject({ chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 } });
  });

  test('what was set aside while the line was away goes out when it is back, and nothing is called wrong', async () => {
    const recording = await record();
    recording.setOnline(false);
    world.network = 'down';
    await after(recording.pause(), 120_000);
    await after(recording.resume());
    expect([liveOf(recording).delay, recordingErrorKey(sessionOf(recording))]).toEqual(['waiting', null]);

    world.network = 'up';
    recording.setOnline(true);
    await pass(2000);
    expect([liveOf(recording).delay, world.meetings[0]?.chunks]).toEqual([null, new Map([[0, 1]])]);
  });

  test('a meeting that was deleted elsewhere is said to be gone, holds up no stop, and its audio is kept', async () => {
    const recording = await record();
    // Before this time, a 404 may only mean that the service hasn't found the new meeting yet.
    await pass(LAG_MS);
    world.refusal = { path: /uploads|id-\d+/, status: 404 };
    await after(recording.pause());
    await after(recording.resume());
    expect(liveOf(recording).delay).toBe('gone');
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
    'bytes whose confirmation gets %i go again only if the service has lost them',
    async (status, uploads) => {
      const recording = await record();
      world.refusal = { path: /uploads.*finalize/, status };
      await after(recording.pause());
      world.refusal = null;
      await after(recording.stop());
      expect([world.uploads, world.meetings[0]?.chunks.size]).toEqual([uploads, 1]);
    },
  );

  test('a start that has failed is told once, whether its sheet is closed or left', async () => {
    world.network = 'down';
    const recording = await launch();
    recording.updateTitle('Tides');
    for (const close of [recording.hideUi, recording.appear()]) {
      await after(recording.start());
      expect(sessionOf(recording)).toMatchObject({ status: 'error', uiVisible: true });
      close();
      recording.changeForeground(true);
      expect(sessionOf(recording)).toEqual({ status: 'idle', title: 'Tides', uiVisible: false });
    }
  });

  test.each([15, 25, 100, 140])('a stop %i ms after the start leaves nothing running', async (ms) => {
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
    ['whose answer is lost', { network: 'lossy' }],
  ])('a start %s leaves no meeting behind, though the service can’t be told at once', async (_, trouble) => {
    const recording = await launch();
    Object.assign(world, trouble);
    await after(recording.start(), 5000);
    expect(world.meetings).toHaveLength(1);
    Object.assign(world, { network: 'up', refusal: null });
    await pass(61_000);
    expect(world.meetings).toEqual([]);
  });

  test('the meeting of a start that went unanswered is taken over by the next one', async () => {
    world.network = 'lossy';
    const recording = await record();
    expect([sessionOf(recording).status, world.meetings.length]).toEqual(['error', 1]);
    world.network = 'up';
    recording.updateTitle('Second try');
    await after(recording.start());
    await after(recording.stop());
    expect(world.meetings).toMatchObject([
      { title: 'Second try', chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 } },
    ]);
  });

  test('a start that hangs can be stopped, and the next one records', async () => {
    const answer = globalThis.fetch;
    globalThis.fetch = () => new Promise(() => {});
    const recording = await record();
    await after(recording.stop());
    globalThis.fetch = answer;
    await after(recording.start());
    expect([sessionOf(recording).status, world.openMicrophones]).toEqual(['recording', 1]);
  });

  test('a microphone that is held back between two segments counts as lost until it opens', async () => {
    const recording = await record();
    const { startedAt } = liveOf(recording);
    world.openingMs = 60_000;
    await pass(DEFAULT_CHUNK_MS + 5000);
    expect(liveOf(recording).microphone.soundLostAt).toBe(startedAt + DEFAULT_CHUNK_MS);
    await pass(60_000);
    expect([liveOf(recording).microphone.soundLostAt, world.openMicrophones]).toEqual([null, 1]);
  });

  test('a missing microphone is named, and no meeting is begun', async () => {
    world.hasMicrophone = false;
    const recording = await record();
    expect([sessionOf(recording).status, world.isServiceRunning]).toEqual(['idle', false]);
    expect(alert).toHaveBeenCalledWith(expect.objectContaining({ title: 'No microphone found' }));
  });

  test('a refused microphone changes nothing; one that is taken is tried until it is back', async () => {
    world.refusesMicrophone = true;
    const recording = await record();
    expect([sessionOf(recording).status, world.isServiceRunning]).toEqual(['idle', false]);
    expect(alert).toHaveBeenCalledWith(expect.objectContaining({ title: 'Microphone Permission' }));

    world.refusesMicrophone = false;
    await after(recording.start());
    world.microphoneFails = true;
    const { startedAt } = liveOf(recording);
    await pass(DEFAULT_CHUNK_MS + 5000);
    expect(world.uploads).toEqual([1]);
    expect(liveOf(recording).microphone.soundLostAt).toBe(startedAt + DEFAULT_CHUNK_MS);
    expect(recording.level.snapshot()).toBeLessThan(-150);
    world.microphoneFails = false;
    await pass(3500);
    expect([liveOf(recording).microphone.soundLostAt, world.openMicrophones]).toEqual([null, 1]);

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

  test('a recorder that ends by itself is followed by the next one, unless the user has ended it', async () => {
    const recording = await record();
    await pass(3000);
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
    expect(world.meetings[0]?.ending).toMatchObject({ expected_chunks: 2, duration_seconds: 14 });
  });

  test('the lock screen follows from the start to the stop, and hears only of marked changes of level', async () => {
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
    expect([shown[0], shown.at(-1)]).toEqual(['begin Recording', 'Recording 2']);

    shown.length = 0;
    await pass(10_000);
    await after(recording.pause());
    await after(recording.stop());
    expect(shown).toEqual(['Paused 0', 'Saving… ', 'finish']);
    jest.mocked(liveActivity.isSupported).mockRestore();
  });
});

describe('audio that is left behind', () => {
  async function stopWhile(change: Partial<typeof world>) {
    const recording = await record();
    recording.updateTitle('Tides');
    Object.assign(world, change);
    await after(recording.stop(), 31_000);
    return recording;
  }

  test('outlasts the next recording, and goes out after it under its last title', async () => {
    const recording = await stopWhile({ network: 'down' });
    expect([sessionOf(recording).status, world.openedMeetings]).toEqual(['idle', 1]);
    world.network = 'up';
    await after(recording.start());
    await after(recording.takeToken());
    // Its own queue, and that of the running recording.
    expect([world.uploads, queues().length]).toEqual([[], 2]);

    await after(recording.discard(), 2000);
    expect(world.meetings[0]).toMatchObject({
      title: 'Tides',
      chunks: new Map([[0, 1]]),
      ending: { expected_chunks: 1 },
    });
    expect(queues()).toEqual([]);
  });

  test('isn’t spoken of when only the word of the end got lost', async () => {
    alert.mockClear();
    const recording = await stopWhile({ refusal: { path: /meetings\/id-\d+\/finalize$/, status: 503 } });
    const id = world.meetings[0]?.id;
    expect(recording.state.snapshot()).toMatchObject({ kept: [id], soundless: [id] });
    expect(alert).not.toHaveBeenCalled();
    world.refusal = null;
    await pass(240_000);
    expect(recording.state.snapshot()).toMatchObject({ kept: [], soundless: [] });
    expect(world.meetings[0]?.endings).toBe(1);
  });

  test('isn’t announced again while the service takes its time over the end', async () => {
    alert.mockClear();
    const recording = await record();
    // The upload on a slow connection takes most of the time for which a stop keeps the user waiting.
    Object.assign(world, { fileSize: 160_000, uploadMs: 20_000, endingMs: 18_000 });
    await after(recording.stop(), 31_000);
    expect(alert).not.toHaveBeenCalled();
    await pass(240_000);
    expect([recording.state.snapshot().kept, world.meetings[0]?.endings]).toEqual([[], 1]);
  });

  test('holds nobody up on a line that stalls: it is known to be kept, and goes out later', async () => {
    const recording = await stopWhile({ network: 'stalled' });
    expect([sessionOf(recording).status, world.openedMeetings]).toEqual(['idle', 1]);
    expect(recording.state.snapshot().kept).toEqual([world.meetings[0]?.id]);
    world.network = 'up';
    await pass(240_000);
    expect(recording.state.snapshot().kept).toEqual([]);
    expect(world.meetings[0]).toMatchObject({ title: 'Tides', chunks: new Map([[0, 1]]) });
  });

  test('is parked where the service refuses it for good; the rest becomes the meeting, which is told once', async () => {
    const recording = await record();
    await after(recording.pause());
    await after(recording.resume());
    world.refused.add(2);
    await after(recording.stop(), 10_000);
    expect(sessionOf(recording).status).toBe('idle');
    await pass(3_600_000);
    expect(world.meetings).toMatchObject([
      { chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 }, endings: 1 },
    ]);
    expect(world.uploads).toEqual([1, 2]);
    expect(recording.state.snapshot()).toMatchObject({ kept: [], parked: [{ reason: 'refused' }] });
    expect(alert.mock.lastCall?.[0].message).toMatch(/wasn’t accepted/);
  });

  test('is forgotten once all has arrived, though the service refuses to hear of the end', async () => {
    const recording = await stopWhile({ refusal: { path: /meetings\/id-\d+\/finalize$/, status: 409 } });
    await pass(600_000);
    expect(world.meetings[0]?.title).toBe('Tides');
    expect([
      sentTo(/id-\d+\/finalize$/).filter(({ body }) => 'expected_chunks' in body).length,
      queues(),
    ]).toEqual([1, []]);
    expect([recording.state.snapshot().kept, world.meetings[0]?.chunks.size]).toEqual([[], 1]);
  });

  test('that its own tab has just sent isn’t missed by a tab that opens meanwhile', async () => {
    for (let ms = 0; ms < 700; ms += 50) {
      resetWorld();
      const recording = await record();
      void recording.stop();
      await pass(ms);
      world.lockMs = 200;
      await after(createMeetingRecording('owner').takeToken(), 2000);
      expect([ms, world.meetings[0]?.ending?.expected_chunks]).toEqual([ms, 1]);
    }
  });

  test('that a closed tab has left goes out from the one that is still open', async () => {
    await stopWhile({ network: 'down' });
    Object.assign(world, { network: 'up', lockMs: 200 });
    await launch();
    for (const key of queues()) world.locks.add(key);
    await pass(1000);
    expect(world.uploads).toEqual([]);
    world.locks.clear();
    await pass(61_000);
    expect(world.meetings[0]).toMatchObject({ chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 } });
  });

  test('of another user stays free for that user’s own try', async () => {
    const recording = await record();
    world.network = 'down';
    await after(recording.stop(), 60_000);
    expect(queues()).toHaveLength(1);
    const asked = jest.spyOn(world.locks, 'add');
    world.signedIn = 'guest';
    await after(createMeetingRecording('guest').takeToken());
    expect(asked).not.toHaveBeenCalledWith(queues()[0]);
  });

  test('is tried again after growing pauses', async () => {
    await stopWhile({ refusal: { path: /uploads$/, status: 503 } });
    const triesWithin = async (ms: number) => {
      const before = sentTo(/uploads$/).length;
      await pass(ms);
      return sentTo(/uploads$/).length - before;
    };
    expect([await triesWithin(600_000), await triesWithin(600_000)]).toEqual([3, 1]);
    expect(world.meetings[0]?.endings).toBe(1);
  });

  test('brings its last title along, but not over one that the meeting has got since', async () => {
    const recording = await record();
    await after(recording.pause());
    recording.updateTitle('Typed before the end');
    await after(await launch(), 2000);
    expect(world.meetings[0]?.title).toBe('Typed before the end');

    const next = await stopWhile({ refusal: { path: /finalize$/, status: 503 } });
    Object.assign(world.meetings[1] ?? {}, { title: 'Renamed since' });
    world.refusal = null;
    await after(next.takeToken(), 2000);
    expect(world.meetings[1]).toMatchObject({ title: 'Renamed since', ending: { expected_chunks: 1 } });
  });

  test.each([
    ['is recorded', 'up', 0],
    ['still goes out after its stop', 'stalled', 31_000],
  ] as const)('leaves alone a title that the meeting gets while it %s', async (_, network, ms) => {
    const recording = await record();
    recording.updateTitle('Of the recorder');
    world.network = network;
    void recording.stop();
    await pass(ms);
    Object.assign(world.meetings[0] ?? {}, { title: 'Renamed since' });
    world.network = 'up';
    await pass(240_000);
    expect(world.meetings[0]).toMatchObject({ title: 'Renamed since', ending: { expected_chunks: 1 } });
  });

  test('goes out although the device had no room to note it', async () => {
    const recording = await record();
    world.failsToStore = [/Queue/];
    world.network = 'down';
    await after(recording.stop(), 31_000);
    world.network = 'up';
    await pass(240_000);
    expect(world.meetings[0]).toMatchObject({ chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 } });
    expect([recording.state.snapshot().kept, world.files.size]).toEqual([[], 0]);
  });

  test('a title that is typed while the last segments are saved arrives as well', async () => {
    const recording = await record();
    void recording.stop();
    await pass(450);
    for (const typed of ['L', 'La', 'Lat', 'Late']) await after(recording.updateTitle(typed), 150);
    await pass(2000);
    expect(world.meetings[0]?.title).toBe('Late');
  });

  test.each([
    ['before', 50],
    ['after', 80],
  ])('is found when the app ended just %s its file was moved', async (_, ms) => {
    await after((await record()).pause(), ms);
    await after(await launch());
    expect(world.meetings[0]).toMatchObject({ chunks: new Map([[0, 1]]), ending: { expected_chunks: 1 } });
    expect([world.files.size, queues()]).toEqual([0, []]);
  });

  test.each([
    ['goes out as well', false, [1, 2], undefined],
    ['is told to be missing where it can’t be read', true, [1], 'The recording was cut off'],
  ])('that was still recorded when the app ended %s', async (_, losesCutSegments, arrived, told) => {
    await record();
    await pass(DEFAULT_CHUNK_MS + 60_000);
    Object.assign(world, { losesCutSegments });
    await after(await launch(), 3000);
    expect([...(world.meetings[0]?.chunks.values() ?? [])]).toEqual(arrived);
    expect(world.meetings[0]?.ending).toMatchObject({ expected_chunks: arrived.length });
    expect([queues(), alert.mock.lastCall?.[0].title]).toEqual([[], told]);
  });

  test('is announced again until the service has heard that the recording is over', async () => {
    const recording = await stopWhile({ refusal: { path: /finalize$/, status: 503 } });
    expect(sessionOf(recording).status).toBe('idle');
    world.refusal = null;
    await pass(61_000);
    expect(world.meetings[0]).toMatchObject({ title: 'Tides', ending: { expected_chunks: 1 } });
    expect(queues()).toEqual([]);
  });

  test('is parked when its meeting is gone, but only if that can be stored; only its owner is told, once', async () => {
    await stopWhile({ refusal: { path: /./, status: 404 }, failsToStore: [/parked/] });
    expect(queues()).toHaveLength(1);
    world.failsToStore = [];
    await after(await launch());
    expect(queues()).toEqual([]);
    const [parked] = await loadParkedRecordings();
    expect(parked?.chunks.map(({ audioUri }) => world.files.get(audioUri))).toEqual([1]);

    // The first alert, at the stop, has said that the audio is kept.
    expect(alert).toHaveBeenCalledTimes(2);
    expect(alert.mock.lastCall?.[0].message).toMatch(/^“Tides” couldn’t finish saving/);
    const untold = async () =>
      (await Promise.all(['owner', 'other'].map(parkedRecordingsOf))).map(
        (list) => list.filter(({ notifiedAt }) => !notifiedAt).length,
      );
    expect(await untold()).toEqual([1, 0]);
    await answer('Keep');
    expect(await untold()).toEqual([0, 0]);
  });

  test('is shared or discarded from the notice, once its meeting is gone', async () => {
    await stopWhile({ refusal: { path: /./, status: 404 } });
    await launch();
    await answer('Share');
    expect(shareFile).toHaveBeenCalledWith(
      expect.objectContaining({ name: 'Tides 1.m4a' }),
      expect.anything(),
    );
    await answer('Discard');
    expect(world.files.size).toBe(1);
    await answer('Discard');
    expect([world.files.size, await loadParkedRecordings()]).toEqual([0, []]);
  });

  test('under the old key and a full address is found after the app has moved, by its owner only', async () => {
    await stopWhile({ network: 'down' });
    const [key = ''] = queues();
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
  beforeEach(() => void world.files.set(file.audioUri, 7));

  test.each(['done', 'failed', 'fatal', 'processing'])(
    'that was cut off goes on for its owner, and opens when it is %s',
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
      recording.appear();
      expect(sentTo(/uploads$/).at(-1)?.body).toMatchObject({
        filename: 'waltz.mp3',
        mimeType: 'audio/mpeg',
      });
      expect([sessionOf(recording).status, world.files.size]).toEqual(['processing', 0]);

      Object.assign(world.meetings[0] ?? {}, { status });
      await pass(5000);
      expect(world.openedMeetings).toBe(status === 'processing' ? 0 : 1);
      await pass(300_000);
      // The times of the last change and of the last new record stay until the next one.
      const left = [...world.storage.keys()].filter((key) => !['late-until', 'just-made'].includes(key));
      expect([sessionOf(recording).status, world.openedMeetings, left]).toEqual(['idle', 1, []]);
    },
  );

  test('that the service took without an answer becomes one meeting, also when the app ends meanwhile', async () => {
    world.network = 'lossy';
    const recording = await launch();
    await after(recording.startUploadCapture(file), 2000);
    expect([sessionOf(recording).status, world.meetings.length]).toEqual(['processing', 1]);

    await after(recording.discard());
    world.files.set(file.audioUri, 8);
    recording.startUploadCapture({ ...file, title: 'Tango' });
    while (world.meetings.length === 1) await pass(10);
    await after(await launch(), 2000);
    expect(world.meetings.map(({ title }) => title)).toEqual(['Waltz', 'Tango']);
  });

  test('that became a meeting unheard gives it the title that it has got since', async () => {
    world.network = 'lossy';
    const recording = await launch();
    recording.startUploadCapture(file);
    while (world.meetings.length === 0) await pass(10);
    world.refusal = { path: /^meetings\?/, status: 503 };
    await pass(2000);
    recording.updateTitle('Second waltz');
    world.refusal = null;
    await after(recording.save(), 2000);
    expect(world.meetings.map(({ title }) => title)).toEqual(['Second waltz']);
  });

  test('for which a proxy didn’t wait becomes one meeting, though it comes up while the file goes out again', async () => {
    world.refusal = { path: /^meetings$/, status: 504 };
    const recording = await launch();
    await after(recording.startUploadCapture(file), 8000);
    expect([sessionOf(recording).status, sentTo(/uploads$/).length]).toEqual(['upload_failed', 1]);
    Object.assign(world, { refusal: null, uploadMs: 5000 });
    await after(recording.save());
    const recording_url = sentTo(/^meetings$/)[0]?.body.audio_storage_path;
    const late = { id: 'late', title: 'Waltz', owner: 'owner', session: null, status: 'processing' };
    world.meetings.push({ ...late, chunks: new Map(), platform: 'local', recording_url });
    await pass(6000);
    expect([meetingIdOf(sessionOf(recording)), world.meetings.length]).toEqual(['late', 1]);
  });

  test('is kept while a meeting of its name may be another one', async () => {
    world.refusal = { path: /^meetings$/, status: 503 };
    const recording = await launch();
    await after(recording.startUploadCapture(file), 2000);
    const other = { id: 'other', title: file.title, owner: 'owner', session: null, status: 'processing' };
    world.meetings.push({ ...other, chunks: new Map(), platform: 'local' });
    await after(recording.save());
    await answer('Not sure yet');
    expect([sessionOf(recording).status, world.files.size]).toEqual(['upload_failed', 1]);

    world.refusal = null;
    await after(recording.save());
    await answer('No, it’s another one');
    await pass(1000);
    expect([meetingIdOf(sessionOf(recording)) === 'other', world.meetings.length]).toEqual([false, 2]);
    expect([sessionOf(recording).status, world.files.size]).toEqual(['processing', 0]);
  });

  test('that fails once nobody looks is told wherever the user is; a sheet that shows it tells enough', async () => {
    world.network = 'down';
    const recording = await launch();
    const disappear = recording.appear();
    await after(recording.startUploadCapture(file), 2000);
    expect(alert).not.toHaveBeenCalled();
    disappear();
    await after(recording.save(), 2000);
    expect(alert.mock.lastCall?.[0]).toMatchObject({ message: 'Waltz' });
    world.network = 'up';
    await answer('Retry');
    await pass(1000);
    expect(sessionOf(recording).status).toBe('processing');
  });

  test('that is cut off by a sign-out goes on at the next sign-in', async () => {
    const recording = await launch();
    recording.startUploadCapture(file);
    await pass(150);
    world.signedIn = null;
    await after(recording.signOut(), 5000);
    world.signedIn = 'owner';
    await after(recording.takeToken());
    expect([sessionOf(recording).status, world.meetings.length]).toEqual(['processing', 1]);
  });

  test('is left to the tab that sends it, and outlives the address from which it was picked', async () => {
    world.network = 'down';
    const recording = await launch();
    await after(recording.startUploadCapture(file));
    const otherTab = createMeetingRecording('owner');
    await after(otherTab.takeToken());
    expect([sessionOf(otherTab).status, world.files.has(file.audioUri)]).toEqual(['idle', false]);

    world.network = 'up';
    const restored = await launch();
    await after(restored.save(), 2000);
    expect([sessionOf(restored).status, world.uploads]).toEqual(['processing', [7]]);
  });

  test('that was refused is taken back from the service, and sent again on a return to the app while online', async () => {
    world.refusal = { path: /^meetings$/, status: 429 };
    const recording = await launch();
    await after(recording.startUploadCapture(file));
    expect(sessionOf(recording)).toMatchObject({ status: 'upload_failed' });
    expect(world.requests.at(-1)).toMatchObject({
      path: 'meetings/uploads',
      body: { storagePath: expect.any(String) },
    });

    world.refusal = null;
    recording.setOnline(false);
    await after(recording.changeForeground(true));
    expect(sessionOf(recording).status).toBe('upload_failed');
    recording.setOnline(true);
    await after(recording.changeForeground(true));
    expect(sessionOf(recording).status).toBe('processing');
  });
});
