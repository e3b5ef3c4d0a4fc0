/*
 * Runs the real live activity code and its bridge against a fake native module, and checks what
 * reaches `start`, `update` and `end`. Events go the other way: a test emits them on the fake's
 * emitter, as the device would. Most tests create their own instance without paused kinds, so that
 * activities left over from one test don't count in another. The mocks are shared, and their calls
 * are cleared before each test.
 */
import type { EventEmitter } from 'node:events';
import { waitFor } from '@testing-library/react-native';
import { signInNewUser } from '@/testing/testUser';
import { createLiveActivity } from './createLiveActivity';
import { liveActivity, registerLiveActivityActionHandler } from './liveActivity';

// Jest moves this call above the imports, so the factory has to load what it needs with `require`.
jest.mock('expo', () => {
  const events = new (require('node:events').EventEmitter)();
  const native = {
    events,
    isSupported: () => true,
    start: jest.fn(),
    update: jest.fn(),
    end: jest.fn(),
    addListener(name: string, listener: () => void) {
      events.on(name, listener);
      return { remove: () => events.off(name, listener) };
    },
  };
  // Returns the same object each time, so the bridge and the tests share one set of mocks.
  return { ...jest.requireActual('expo'), requireOptionalNativeModule: () => native };
});

const native: Record<'start' | 'update' | 'end', jest.Mock> & { events: EventEmitter } = jest
  .requireMock('expo')
  .requireOptionalNativeModule();
const working = { status: 'active', title: 'Working' } as const;
const unpaused = () => createLiveActivity(new Set());
const kindsOf = (call: jest.Mock) => call.mock.calls.map(([kind]) => kind);

// Clears the recorded calls but keeps the implementations.
beforeEach(jest.clearAllMocks);

// `begin` returns before it stores anything, so `report` and `finish` find no activity to pass on.
test('a paused kind shows nothing', () => {
  liveActivity.begin('research', {}, working);
  liveActivity.report('research', working);
  liveActivity.finish('research');
  expect([native.start, native.update, native.end].flatMap(kindsOf)).toEqual([]);
});

test('each kind starts once, and the system gets only the fields that it supports', () => {
  const activities = unpaused();
  // `subtitle` and `transcript` must both be gone from the `start` call below. `toStrictEqual`
  // would notice even a key whose value is undefined.
  const content = { ...working, startedAtMs: 7, subtitle: undefined, transcript: 'private' };
  activities.begin('recording', { meetingId: 'm1' }, content);
  // The second `begin` becomes a report, which is why one update is expected and no second start.
  activities.begin('recording', {}, content);
  expect(native.start.mock.calls).toStrictEqual([
    [
      'recording',
      { ...working, startedAtMs: 7 },
      { deepLink: 'marrowtide:///meeting/m1', accentHex: '#EF4444', relevanceScore: 0.8, staleSeconds: 30 },
    ],
  ]);
  expect(kindsOf(native.update)).toEqual(['recording']);
});

test.each([
  ['active', undefined, { dismissal: 'immediate' }],
  ['cancelled', undefined, { dismissal: 'default' }],
  ['failed', undefined, { dismissal: 'default' }],
  ['failed', { lingerSeconds: 2 }, { lingerSeconds: 2 }],
] as const)('after "%s", finishing with %j ends with %j', (status, ending, options) => {
  const activities = unpaused();
  activities.begin('voice', {}, working);
  // There is only a title here, so the body of the alert falls back to it.
  activities.report('voice', { status, title: 'Call' });
  activities.finish('voice', ending);
  expect(native.update.mock.calls[0][2].alert).toEqual(
    status === 'failed' ? { title: 'Call', body: 'Call' } : undefined,
  );
  expect(native.end.mock.calls).toStrictEqual([['voice', undefined, options]]);
});

// The activity is stored before `start` is called, so it can still be completed when `start`
// throws. The error must end as one console warning and not reach the caller of `begin`.
test('a success stays visible for a while, even if starting the activity has failed', () => {
  const warnings = jest.spyOn(console, 'warn').mockImplementation(() => {});
  native.start.mockImplementationOnce(() => {
    throw new Error('old build');
  });
  const activities = unpaused();
  activities.begin('upload', {}, working);
  activities.complete('upload', working);
  expect(native.end.mock.calls).toEqual([
    ['upload', { ...working, status: 'success' }, { lingerSeconds: 5 }],
  ]);
  expect(warnings).toHaveBeenCalledTimes(1);
  warnings.mockRestore();
});

test('if four activities are shown, a new one needs a higher priority, and replaces the oldest with the lowest', () => {
  const activities = unpaused();
  // The first four fill the places. Agent (50) only equals the lowest priority and is refused.
  // Harness (70) replaces research, which is as low as mediaGen (50) but older.
  for (const kind of ['voice', 'research', 'mediaGen', 'recording', 'agent', 'harness'] as const)
    activities.begin(kind, {}, working);
  expect(kindsOf(native.start)).toEqual(['voice', 'research', 'mediaGen', 'recording', 'harness']);
  expect(kindsOf(native.end)).toEqual(['research']);
});

test('the push token is sent to the service once for each run', async () => {
  await signInNewUser();
  // Instances from earlier tests listen too. After this, only the one created below gets the
  // token.
  native.events.removeAllListeners('onPushToken');
  const requests = jest.spyOn(globalThis, 'fetch');
  const activities = unpaused();
  const giveToken = () => native.events.emit('onPushToken', { kind: 'upload', activityId: 'a', token: 't' });
  activities.begin('upload', {}, working);
  // No run is known yet, so the token is only kept. The next `begin` brings the run and triggers
  // the first request.
  giveToken();
  activities.begin('upload', { runId: 'first' }, working);
  await waitFor(() => expect(requests).toHaveBeenCalled());
  expect((await requests.mock.results[0]?.value)?.status).toBe(200);
  // Lets `registerPushToken` go on after the response and note the registration. Otherwise the
  // repeated token below could be sent again.
  await new Promise((resolve) => setTimeout(resolve));
  // The same activity and run are already registered, so this sends nothing.
  giveToken();
  activities.begin('upload', { runId: 'second' }, working);

  await waitFor(() => expect(requests).toHaveBeenCalledTimes(2));
  expect(requests.mock.calls.map(([, request]) => JSON.parse(String(request?.body)))).toEqual(
    ['first', 'second'].map((runRef) => ({ kind: 'upload', runRef, activityId: 'a', token: 't' })),
  );
  requests.mockRestore();
});

test('a button calls its own handler until that is removed', () => {
  const stop = jest.fn();
  const unregister = registerLiveActivityActionHandler('stop_recording', stop);
  // The handler is for "stop_recording", so "voice_mute" must not reach it.
  for (const action of ['voice_mute', 'stop_recording']) native.events.emit('onAction', { action });
  unregister();
  native.events.emit('onAction', { action: 'stop_recording' });
  expect(stop).toHaveBeenCalledTimes(1);
});
