import { QueryObserver } from '@tanstack/react-query';
import { createStore, type ReadOnlyStore } from '@/services/createStore';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { unsentForm } from '@/services/unsent';
import type { UserInitPayload } from '@/services/user/userInitPayload';
import { type Stop, stopAll, watch, watchValue } from '@/services/watchStores';
import { buildLivePersonaInstruction } from '@/voice/engine/liveInstructions';
import { isCallActive, type LiveSessionSettings, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { normalizeGeminiLiveVoice } from '@/voice/engine/voiceCatalogue';
import { defaultPersonaOf, liveSettingsFromPersona, type VoicePersona } from '../data/voicePersona';
import { voicePersonasQuery } from '../data/voicePersonas';

/** Who speaks in the next call: the persona that was picked for it, else the default one, else a bare voice. */
export type CallPersona = ReadOnlyStore<VoicePersona | null> & {
  pick: (persona: VoicePersona) => void;
  /** The user's own words in place of the persona's. They outlive the app, until a call has begun with them. */
  instruct: (systemInstruction: string) => void;
  /** From here on it is the default one again. */
  forgetPick: () => void;
  /** Puts it into the settings now, though a call is about to begin. What the user has written there stays. */
  apply: () => void;
  start: () => Stop;
};

const ownInstructions = () =>
  unsentForm<Pick<LiveSessionSettings, 'systemInstruction'>>('the next call', 'instructions');

const profileVoice = () =>
  queryClient.getQueryData<UserInitPayload>(queryKeys.userInit)?.profile.gemini_live_voice;

/**
 * Keeps the settings of a call those of its persona, also when that is edited, deleted or no longer the default.
 * The list loads at the start, so that a call opens under the right name.
 */
export function createCallPersona(
  call: Pick<LiveVoiceController, 'snapshot' | 'subscribe' | 'updateSettings'>,
): CallPersona {
  const list = new QueryObserver(queryClient, voicePersonasQuery);
  const inUse = createStore<VoicePersona | null>(null);
  let pickedId: string | null = null;
  let applied: { persona: VoicePersona; settings: LiveSessionSettings } | null = null;

  /** The service's own default brings a character, but no other voice than the one that the user has chosen. */
  function settingsOf(persona: VoicePersona) {
    const settings = liveSettingsFromPersona(persona);
    const chosenId = pickedId ?? queryClient.getQueryData(voicePersonasQuery.queryKey)?.defaultPersonaId;
    const voice = persona.id !== chosenId && profileVoice();
    return voice ? { ...settings, voice: normalizeGeminiLiveVoice(voice) } : settings;
  }

  function speakAs(persona: VoicePersona) {
    const settings = settingsOf(persona);
    applied = { persona, settings };
    call.updateSettings({ ...settings, ...ownInstructions().store.snapshot().changes });
  }

  function readInUse() {
    const personas = queryClient.getQueryData(voicePersonasQuery.queryKey);
    const persona = personas?.personas.find(({ id }) => id === pickedId) ?? defaultPersonaOf(personas);
    inUse.set(persona);
    return persona;
  }

  function apply() {
    const persona = readInUse();
    // A voice that was chosen by hand stays while its persona does, which any change of the list may copy.
    if (!persona || JSON.stringify(settingsOf(persona)) === JSON.stringify(applied?.settings)) return;
    const instruction = call.snapshot().settings.systemInstruction.trim();
    const isPersonas = [persona, applied?.persona].some(
      (one) => one && buildLivePersonaInstruction(one) === instruction,
    );
    if (!instruction || isPersonas || !applied) speakAs(persona);
  }

  function follow() {
    if (isCallActive(call.snapshot())) readInUse();
    else apply();
  }

  async function restoreInstructions() {
    const { store, whenRestored } = ownInstructions();
    await whenRestored();
    call.updateSettings(store.snapshot().changes);
  }

  return {
    ...inUse,
    apply,
    pick(persona) {
      pickedId = persona.id;
      inUse.set(persona);
      ownInstructions().discard();
      speakAs(persona);
    },
    instruct(systemInstruction) {
      const ofPersona = applied?.settings.systemInstruction ?? '';
      ownInstructions().change({ systemInstruction }, { systemInstruction: ofPersona });
      call.updateSettings({ systemInstruction });
    },
    forgetPick() {
      pickedId = null;
      follow();
    },
    start() {
      void restoreInstructions();
      const isConnected = () => call.snapshot().connectionState === 'connected';
      return stopAll([
        watchValue([call], isConnected, (hasBegun) => void (hasBegun && ownInstructions().discard())),
        watch([list, call], follow),
      ]);
    },
  };
}
