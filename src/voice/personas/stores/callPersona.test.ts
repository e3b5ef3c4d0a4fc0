/*
 * Checks how long the user's own instructions and chosen voice outlive a restart or a call. Each
 * test signs in a new user and drives the persona through a plain state store, where patching
 * `connectionState` stands for the progress of a call. Opening a second call acts as a restart, so
 * only what the device or the service has stored links the two.
 */
import { createStore } from '@/services/createStore';
import { isSame } from '@/services/mergeChange';
import { queryClient } from '@/services/queryClient';
import { pollUntil } from '@/services/timing';
import { unsentFormOf } from '@/services/unsent';
import { patch } from '@/services/watchStores';
import { signInNewUser } from '@/testing/testUser';
import { IDLE_LIVE_STATE, type LiveSessionSettings, type LiveVoiceState } from '@/voice/engine/liveVoice';
import { createCallPersona } from './callPersona';

/** Creates the call and its persona as they are after a start of the app. */
function openCall() {
  const state = createStore<LiveVoiceState>({
    ...IDLE_LIVE_STATE,
    liveProvider: 'gemini',
    sessionVisit: null,
  });
  const persona = createCallPersona({
    ...state,
    updateSettings: (changes) => patch(state, { settings: { ...state.snapshot().settings, ...changes } }),
  });
  const stop = persona.start();
  const settle = (isDone: (settings: LiveSessionSettings) => boolean) =>
    pollUntil(async () => state.snapshot().settings, { isDone, intervalMs: 10 });
  return { state, persona, stop, settle };
}

test("instructions for the next call survive a restart, together with the persona's voice, until a call has begun", async () => {
  await signInNewUser();
  const before = openCall();
  const ofPersona = await before.settle(({ systemInstruction }) => systemInstruction !== '');
  // 'S' is stored first, so the next line has to remove a stored change, not merely avoid adding
  // one.
  before.persona.setInstructions('S');
  before.persona.setInstructions(ofPersona?.systemInstruction ?? '');
  // Instructions that equal the persona's own aren't stored, so another persona can replace them.
  expect(unsentFormOf('the next call').snapshot()).toBeUndefined();
  before.persona.setInstructions('Speak slowly.');
  before.stop();

  // Drops the cached personas, so the second start loads them again and 'Speak slowly.' can come
  // only from the stored form.
  queryClient.clear();
  const { state, stop, settle } = openCall();
  const written = { ...ofPersona, systemInstruction: 'Speak slowly.' };
  await settle((settings) => isSame(settings, written));
  patch(state, { connectionState: 'connected' });
  expect(unsentFormOf('the next call').snapshot()).toBeUndefined();
  stop();
});

test("after a call without instructions, the next one has the persona's again, with the voice that the user chose", async () => {
  await signInNewUser();
  const { state, persona, stop, settle } = openCall();
  const ofPersona = await settle(({ systemInstruction }) => systemInstruction !== '');
  patch(state, { settings: { ...state.snapshot().settings, voice: 'Kore' } });
  persona.setInstructions(' ');
  persona.setInstructions('');
  persona.apply();
  expect(state.snapshot().settings.systemInstruction).toBe('');
  patch(state, { connectionState: 'connected' });
  // The end of the call runs `apply`, which finds the persona's settings unchanged and the
  // instruction empty. It fills in just the instruction and leaves 'Kore' alone.
  patch(state, { connectionState: 'disconnected' });
  expect(state.snapshot().settings).toEqual({ ...ofPersona, voice: 'Kore' });
  stop();
});
