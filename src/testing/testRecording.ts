import { AppState } from 'react-native';

import type { RecorderOptions } from '@/services/device/media/recorder.types';
import { toMeterScale } from '@/services/device/media/speech';

/**
 * Simulates a device and a service where every step takes time, with fake timers. Each chunk's audio is a number, by
 * which tests can follow it. Import this before any other code of the app, because of its mocks.
 */
const createWorld = () => ({
  signedIn: 'owner' as string | null,
  /** In decibels. */
  loudness: -30,
  hasMicrophone: true,
  refusesMicrophone: false,
  microphoneFails: false,
  openingMs: 40,
  /** With `diskFull`, files can't be moved. Values whose keys match `failsToStore` can't be stored. */
  diskFull: false,
  failsToStore: [] as RegExp[],
  /**
   * "lossy": requests that create, fill or end a meeting arrive, but their responses are lost. "stalled": requests
   * neither arrive nor fail.
   */
  network: 'up' as 'up' | 'down' | 'lossy' | 'stalled',
  /** Requests to a matching path get this status. */
  refusal: null as { path: RegExp; status: number } | null,

  uploadMs: 200,
  /** How long the service takes to close a recording. */
  endingMs: 0,
  /** Chunks that the service rejects. */
  refused: new Set<number>(),
  /** How long the device has slept, without recording. */
  sleptMs: 0,

  openMicrophones: 0,
  /** Ends unfinished chunks when the app ends: the current one, and those that the recorder hasn't returned yet. */
  cutOff: new Map<number, () => void>(),
  /** Simulates a phone that can't read recordings that were cut off. */
  losesCutChunks: false,
  /** Ends the running recorder, as a phone call or Android's notification does. */
  endRecorder: (_by: 'user' | 'system') => {},
  chunkCount: 0,
  /** How long after a chunk's end its audio is available. */
  handOverMs: 60,
  fileSize: 1000,
  closed: [] as number[],
  /** Chunks that ended as soon as they began. */
  empty: new Set<number>(),
  files: new Map<string, number>(),
  storage: new Map<string, string>(),
  locks: new Set<string>(),
  /** How long a lock takes in a busy tab. */
  lockMs: 0,
  ticks: new Set<() => void>(),
  isServiceRunning: false,
  openedMeetings: 0,

  requests: [] as { at: number; path: string; body: Record<string, unknown> }[],
  /** In the order of arrival. */
  uploads: [] as number[],
  meetings: [] as Meeting[],
});

type Meeting = {
  id: string;
  title: unknown;
  owner: string;
  /** The id that the app gave the recording. */
  session: unknown;
  status: string;
  chunks: Map<number, number>;
  platform: string;
  /** Where the meeting's whole file is stored. */
  recording_url?: unknown;
  ending?: Record<string, unknown>;
  /** How often the service was told of the recording's end. */
  endings?: number;
};

export const world = createWorld();
const mockWorld = world;
const mockTime = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

jest.mock('expo-router', () => ({ router: { push: () => mockWorld.openedMeetings++ } }));
jest.mock('@/services/device/system/developmentHost', () => ({ isDevelopmentHost: false }));
jest.mock('@/services/device/system/alarm', () => ({
  alarms: { vibrate: jest.fn(), post: jest.fn(async () => {}), remove: jest.fn(async () => {}) },
}));
jest.mock('@/services/device/system/randomUuid', () => ({
  randomUuid: () => require('node:crypto').randomUUID(),
}));

jest.mock('@/services/device/media/recorder', () => ({
  recorder: {
    isMissing: () => mockTime(5).then(() => !mockWorld.hasMicrophone),
    requestPermission: () => mockTime(10).then(() => !mockWorld.refusesMicrophone),
    enterRecordingMode: () => mockTime(10),
    leaveRecordingMode: () => mockTime(10),
    async rescue(uri: string) {
      await mockTime(20);
      const audio = mockWorld.files.get(uri);
      if (audio === undefined || mockWorld.losesCutChunks) return null;
      mockWorld.files.set(`cache:${audio}`, audio);
      return { uri: `cache:${audio}`, mimeType: 'audio/m4a', durationMs: 1000 };
    },
    async start({ onEnd }: RecorderOptions) {
      await mockTime(mockWorld.openingMs);
      if (mockWorld.microphoneFails) throw new Error('The microphone is taken');
      mockWorld.openMicrophones++;
      const startedAt = Date.now();
      const chunk = ++mockWorld.chunkCount;
      const written = `written:${chunk}`;
      mockWorld.files.set(written, chunk);
      const sleptBefore = mockWorld.sleptMs;
      let ending: { by: 'user' | 'system'; at: number } | null = null;
      const end = (by: 'user' | 'system') => {
        if (!ending) mockWorld.openMicrophones--;
        ending ??= { by, at: Date.now() };
        return ending;
      };
      mockWorld.endRecorder = (by) => {
        end(by);
        onEnd?.();
      };
      const recordedUntil = (moment: number) => moment - startedAt - (mockWorld.sleptMs - sleptBefore);
      const handOver = (durationMs: number) => {
        mockWorld.cutOff.delete(chunk);
        mockWorld.closed.push(chunk);
        if (durationMs === 0) mockWorld.empty.add(chunk);
      };
      const recorded = () => recordedUntil(ending?.at ?? Date.now());
      mockWorld.cutOff.set(chunk, () => handOver(recorded()));
      let length: Promise<number> | undefined;
      const turnOff = async () => {
        const durationMs = recorded();
        mockWorld.cutOff.set(chunk, () => handOver(durationMs));
        await mockTime(40);
        end('system');
        return durationMs;
      };
      const microphoneOff = () => {
        length ??= turnOff();
        return length;
      };
      return {
        uri: written,
        readLevel: () => (ending ? null : mockLevel()),
        recordedMs: recorded,
        endedBy: () => ending?.by ?? null,
        end: microphoneOff,
        async stop() {
          const durationMs = await microphoneOff();
          await mockTime(mockWorld.handOverMs);
          const uri = `cache:${chunk}`;
          mockWorld.files.set(uri, chunk);
          handOver(durationMs);
          return { uri, mimeType: 'audio/m4a', durationMs };
        },
      };
    },
  },
}));
const mockLevel = () => toMeterScale(world.loudness);

jest.mock('@/services/device/media/micForegroundService', () => ({
  MicForegroundService: {
    start: async () => void Object.assign(mockWorld, { isServiceRunning: true }),
    stop: async () => void Object.assign(mockWorld, { isServiceRunning: false }),
    addListener(_event: string, listener: () => void) {
      mockWorld.ticks.add(listener);
      return { remove: () => mockWorld.ticks.delete(listener) };
    },
  },
}));

jest.mock('@/services/device/network/streamedFetch', () => ({
  streamedFetch: ({ url, ...options }: { url: string }, signal?: AbortSignal) =>
    fetch(url, { ...options, signal }),
}));
jest.mock('@/services/device/files/downloads', () => ({ shareFile: jest.fn(async () => true) }));
jest.mock('@/services/device/files/localFiles', () => ({
  systemAddress: async (uri: string) => uri,
  getFileSize: async (uri: string) => (mockWorld.files.has(uri) ? mockWorld.fileSize : null),
  deleteFile: (uri: string) => mockTime(5).then(() => mockWorld.files.delete(uri)),
  async keepFile(uri: string, path: string) {
    await mockTime(30);
    const audio = mockWorld.files.get(uri) ?? Number.NaN;
    if (mockWorld.diskFull) throw new Error('No space left');
    mockWorld.files.delete(uri);
    mockWorld.files.set(`kept:${path}`, audio);
    await mockTime(30);
    return `kept:${path}`;
  },
}));

jest.mock('@/services/device/storage/keyValueStore', () => ({
  keyValueStore: {
    getAllKeys: async () => [...mockWorld.storage.keys()],
    getItem: async (key: string) => mockWorld.storage.get(key) ?? null,
    removeItem: async (key: string) => void mockWorld.storage.delete(key),
    async setItem(key: string, value: string) {
      if (mockWorld.failsToStore.some((pattern) => pattern.test(key))) throw new Error('No space left');
      mockWorld.storage.set(key, value);
    },
  },
}));

jest.mock('@/services/device/storage/exclusive', () => ({
  async tryLock(name: string) {
    if (mockWorld.lockMs) await mockTime(mockWorld.lockMs);
    if (mockWorld.locks.has(name)) return null;
    mockWorld.locks.add(name);
    return () => void mockWorld.locks.delete(name);
  },
}));

jest.mock('@/services/session/session', () => {
  const read = async () =>
    mockWorld.signedIn && { access_token: mockWorld.signedIn, user: { id: mockWorld.signedIn } };
  return { getCurrentSession: read, refreshSession: read };
});

jest.mock('@/services/device/files/fileTransfer', () => ({
  async postForm(
    _url: string,
    { fields, signal }: { fields: { file: { uri: string } }; signal?: AbortSignal },
  ) {
    await mockTime(mockWorld.uploadMs);
    if (mockWorld.network === 'stalled') await mockStall(signal);
    const audio = mockWorld.files.get(fields.file.uri);
    if (mockWorld.network === 'down' || audio === undefined) throw new TypeError('Network request failed');
    mockWorld.uploads.push(audio);
    mockStaged.set(_url, audio);
    return { ok: true };
  },
}));
const mockStall = (signal?: AbortSignal | null) =>
  new Promise((_, reject) => signal?.addEventListener('abort', () => reject(new Error('Cancelled'))));
const mockStaged = new Map<string, number>();
let nextId = 0;
/** Ids are never reused, because the app remembers its uploads. */
const meetingsById = new Map<string, Meeting>();

function respond(
  user: string,
  path: string,
  body: Record<string, unknown>,
  method?: string,
): object | number {
  if (path.startsWith('meetings?')) return { meetings: world.meetings.filter(({ owner }) => owner === user) };
  const [, first = '', second, third] = path.split('/');
  const id = `id-${nextId++}`;
  if (first === 'uploads') {
    if (third) return { storagePath: second, mimeType: 'audio/m4a' };
    const isRefused = body.meetingId && meetingsById.get(String(body.meetingId))?.owner !== user;
    return isRefused ? 404 : { signedUrl: id, uploadId: id, mimeType: body.mimeType };
  }
  if (first === 'init' || first === '') {
    const session = body.chunked_session_id;
    const existing = world.meetings.find((meeting) => session && meeting.session === session);
    if (existing) return { meeting: { id: existing.id, title: existing.title } };
    const meeting = {
      id,
      title: body.title,
      owner: user,
      session,
      status: session ? 'recording' : 'processing',
      chunks: new Map(),
      platform: 'local',
      recording_url: body.audio_storage_path,
    };
    meetingsById.set(id, meeting);
    world.meetings.push(meeting);
    return { meeting: { id, title: meeting.title } };
  }
  const meeting = meetingsById.get(first) ?? world.meetings.find((other) => other.id === first);
  if (meeting?.owner !== user) return 404;
  if (method === 'DELETE') {
    world.meetings = world.meetings.filter((other) => other !== meeting);
    meetingsById.delete(first);
  }
  if (second === 'chunks') {
    const audio = mockStaged.get(String(body.storage_path)) ?? Number.NaN;
    if (world.refused.has(audio)) return 422;
    meeting.chunks.set(Number(body.chunk_index), audio);
  }
  if (second === 'finalize') {
    meeting.ending = body;
    meeting.endings = (meeting.endings ?? 0) + 1;
    // Until then, the status doesn't show that the service knows about the end.
    const isWhole = meeting.chunks.size >= Number(body.expected_chunks);
    setTimeout(
      () => Object.assign(meeting, { status: isWhole ? 'processing' : 'uploading' }),
      world.endingMs,
    );
  }
  if (second === 'finalize' || method === 'PATCH') meeting.title = body.title ?? meeting.title;
  return second ? { status: meeting.status } : { meeting: { id: first, title: meeting.title } };
}

async function serve(url: string, request: RequestInit) {
  const path = url.replace(/^.*\/api\//, '');
  const body = JSON.parse(String(request.body ?? '{}'));
  const user = new Headers(request.headers).get('Authorization')?.replace('Bearer ', '') ?? '';
  world.requests.push({ at: Date.now(), path, body });
  await mockTime(100);
  if (world.network === 'stalled') await mockStall(request.signal);
  if (world.network === 'down') throw new TypeError('Network request failed');
  const result = world.refusal?.path.test(path)
    ? world.refusal.status
    : respond(user, path, body, request.method);
  if (/^meetings\/id-\d+\/finalize$/.test(path) && world.endingMs)
    await Promise.race([mockTime(world.endingMs), mockStall(request.signal)]);
  if (world.network === 'lossy' && /^meetings$|init|chunks|meetings\/id-\d+\/finalize/.test(path))
    throw new TypeError('Network request failed');
  const status = typeof result === 'number' ? result : 200;
  return new Response(JSON.stringify(result), { status });
}

export function sleep(ms: number) {
  world.sleptMs += ms;
  jest.setSystemTime(Date.now() + ms);
}

export const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

/** Ends the app at any moment, and starts it again. Only files and stored values remain. */
export async function launchApp<Recording extends { handleToken: () => unknown }>(
  create: (userId: string) => Recording,
) {
  const now = Date.now();
  // `clearAllTimers` also resets the clock to its start.
  jest.clearAllTimers();
  jest.setSystemTime(now);
  for (const cut of world.cutOff.values()) cut();
  Object.assign(world, {
    openMicrophones: 0,
    endRecorder: () => {},
    locks: new Set(),
    ticks: new Set(),
    isServiceRunning: false,
  });
  const recording = create(world.signedIn ?? 'owner');
  if (world.signedIn) void recording.handleToken();
  await pass(0);
  return recording;
}

export function resetWorld() {
  jest.useFakeTimers();
  jest.clearAllMocks();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  AppState.currentState = 'active';
  Object.assign(globalThis, { fetch: serve });
  Object.assign(world, createWorld());
}
