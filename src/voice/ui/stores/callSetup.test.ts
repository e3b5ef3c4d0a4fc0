/*
 * Tests what the buttons and the picked files do to a call. `createCall` supplies one with a real
 * store, so code that subscribes to it reacts as usual, while its actions either log their name in
 * `calls` or patch the state. Alerts are collected through a registered host and uploads are
 * mocked, so a test can compare the log, the state and the alerts.
 */
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { uploadAttachments } from '@/attachments/data/uploadAttachments';
import { registerHost } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import { wait } from '@/services/timing';
import { patch } from '@/services/watchStores';
import { IDLE_LIVE_STATE, type LiveEngineState, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { beginHoldToTalk, handleStartOrStop, toggleCamera } from '../data/callActions';
import { createCallAttachments } from './callAttachments';

jest.mock('@/attachments/data/uploadAttachments');

function createCall(start: Partial<LiveEngineState> = {}) {
  const state = createStore({ ...IDLE_LIVE_STATE, ...start });
  const calls: string[] = [];
  // The name is logged before the promise is returned, so a test needn't await the action.
  const record = (name: string) => async () => void calls.push(name);
  const call = {
    ...state,
    ...{ connect: record('connect'), disconnect: record('disconnect') },
    ...{ tapToInterrupt: record('interrupt'), flushAudio: record('flush') },
    // Reports the failure in the state instead of throwing, so a caller has to look for it there.
    startCamera: () => patch(state, { error: 'Not with this engine' }),
    clearError: () => patch(state, { error: null }),
    toggleMic: () => patch(state, { isMicMuted: !state.snapshot().isMicMuted }),
    updateSettings: (changes: object) =>
      patch(state, { settings: { ...state.snapshot().settings, ...changes } }),
  } as unknown as LiveVoiceController;
  return { call, state, calls };
}

let alerts: string[];
let stopAlerts: () => void;
beforeEach(() => {
  alerts = [];
  stopAlerts = registerHost(({ title }) => alerts.push(title));
  jest.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => stopAlerts());

// An upload blocks only the start: while the call is connecting, the same press still disconnects.
test.each<[Partial<LiveEngineState>, boolean, string[], number]>([
  [{}, false, ['connect'], 0],
  [{}, true, [], 1],
  [{ connectionState: 'error', error: 'The Native Module was not found' }, false, [], 1],
  [{ connectionState: 'connecting' }, true, ['disconnect'], 0],
  [{ connectionState: 'connected', isModelSpeaking: true }, false, ['interrupt'], 0],
])('start or stop with %j, uploading: %s', (start, isUploading, expected, alertCount) => {
  const { call, calls } = createCall(start);
  handleStartOrStop(call, isUploading);
  expect([calls, alerts.length]).toEqual([expected, alertCount]);
});

test('switching on the camera with GPT-Live shows an alert', async () => {
  const { call, state } = createCall({ connectionState: 'connected' });
  Object.assign(state.snapshot(), { liveProvider: 'gpt-live' });
  await toggleCamera(call);
  // The error must be cleared from the state once the alert is shown.
  expect([alerts, state.snapshot().error]).toEqual([['Camera'], null]);
});

test.each([
  ['a muted microphone is muted again', true, {}, true],
  ['an open one stays open', false, {}, false],
  ['one that the system has muted meanwhile stays muted', true, { isMicMuted: true }, true],
])('after holding to talk, %s', (_, isMicMuted, meanwhile, isMutedAfter) => {
  const { call, state, calls } = createCall({
    connectionState: 'connected',
    isModelSpeaking: true,
    isMicMuted,
  });
  const release = beginHoldToTalk(call);
  expect(state.snapshot().isMicMuted).toBe(false);
  // In the third case, this mutes the microphone while the button is held. A release that simply
  // toggled would open it.
  patch(state, meanwhile);
  release();
  expect([state.snapshot().isMicMuted, calls]).toEqual([isMutedAfter, ['interrupt', 'flush']]);
});

test("the call's settings contain exactly the finished uploads, also after a failed attempt", async () => {
  jest.mocked(uploadAttachments).mockImplementation(async ([file]) => {
    if (file?.name === 'broken') throw new Error('Too large');
    // With an empty name, the picked file's own name is used, which is how `attachedNames` tells
    // the files apart.
    return [{ type: 'file', url: `/files/${file?.name}`, name: '', mimeType: '' }];
  });
  const file = (name: string): PendingAttachment => ({
    id: name,
    name,
    type: 'document',
    uri: name,
    mimeType: '',
  });
  const { call, state } = createCall();
  const attachedNames = () => state.snapshot().settings.attachments?.map(({ name }) => name);
  const files = createCallAttachments(call);
  const closeOverlay = files.syncSettings();

  files.tray.set([file('a'), file('broken'), file('removed')]);
  files.tray.set([...files.tray.snapshot(), file('b')]);
  // Its upload is still running and will succeed, but the result must not reach the settings.
  files.remove('removed');
  expect(files.isUploading()).toBe(true);
  // The mocked uploads settle without timers, so a zero wait is enough.
  await wait(0);
  expect([attachedNames(), files.isUploading(), alerts.length]).toEqual([['a', 'b'], false, 1]);
  // One upload for each of the four files: setting the longer list starts only `b`.
  expect(uploadAttachments).toHaveBeenCalledTimes(4);

  patch(state, { connectionState: 'connected' });
  // Has no effect while connected, so `a` is still expected below.
  files.remove('a');
  // Imitates the end of a call, which empties the files. Nothing is restored while the call is
  // active. The change to `error` then finds 0 files against 2 finished uploads, and both are
  // added again.
  call.updateSettings({ attachments: [] });
  patch(state, { connectionState: 'error' });
  expect(attachedNames()).toEqual(['a', 'b']);
  // Leaves no picked files, so 0 finished uploads against 2 attached files empties the settings.
  closeOverlay();
  expect(attachedNames()).toEqual([]);
});
