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

/** The persona (a voice with a character) for the next call: the user's pick, or else the default one. */
export type CallPersona = ReadOnlyStore<VoicePersona | null> & {
  pick: (persona: VoicePersona) => void;
  /** Replaces the persona's instructions with the user's own. */
  setInstructions: (systemInstruction: string) => void;
  forgetPick: () => void;
  /** Keeps instructions that the user has written. */
  apply: () => void;
  start: () => Stop;
};

/** The device stores the user's own instructions like an unsaved form. */
const userInstructions = () =>
  unsentForm<Pick<LiveSessionSettings, 'systemInstruction'>>('the next call', 'instructions');

const profileVoice = () =>
  queryClient.getQueryData<UserInitPayload>(queryKeys.userInit)?.profile.gemini_live_voice;

/** Keeps the call's settings up to date with its persona. */
export function createCallPersona(
  call: Pick<LiveVoiceController, 'snapshot' | 'subscribe' | 'updateSettings'>,
): CallPersona {
  const list = new QueryObserver(queryClient, voicePersonasQuery);
  const current = createStore<VoicePersona | null>(null);
  let pickedId: string | null = null;
  let lastApplied: { persona: VoicePersona; settings: LiveSessionSettings } | null = null;

  /** A persona that the user hasn't chosen speaks with the voice from their profile. */
  function settingsOf(persona: VoicePersona) {
    const settings = liveSettingsFromPersona(persona);
    const idChosenByUser =
      pickedId ?? queryClient.getQueryData(voicePersonasQuery.queryKey)?.defaultPersonaId;
    const voice = persona.id !== idChosenByUser && profileVoice();
    return voice ? { ...settings, voice: normalizeGeminiLiveVoice(voice) } : settings;
  }

  function applySettingsOf(persona: VoicePersona) {
    const settings = settingsOf(persona);
    lastApplied = { persona, settings };
    call.updateSettings({ ...settings, ...userInstructions().store.snapshot().changes });
  }

  function updateShownPersona() {
    const personas = queryClient.getQueryData(voicePersonasQuery.queryKey);
    const persona = personas?.personas.find(({ id }) => id === pickedId) ?? defaultPersonaOf(personas);
    current.set(persona);
    return persona;
  }

  function apply() {
    const persona = updateShownPersona();
    if (!persona) return;
    const instruction = call.snapshot().settings.systemInstruction.trim();
    // Without a change, keeps the settings, as the user may have chosen another voice. A new list has new objects.
    if (JSON.stringify(settingsOf(persona)) === JSON.stringify(lastApplied?.settings)) {
      // The user may have removed the instructions for one call.
      const { changes } = userInstructions().store.snapshot();
      const { systemInstruction } = { ...settingsOf(persona), ...changes };
      if (!instruction && systemInstruction.trim()) call.updateSettings({ systemInstruction });
      return;
    }
    const isFromPersona = [persona, lastApplied?.persona].some(
      (one) => one && buildLivePersonaInstruction(one) === instruction,
    );
    // The first time, `applySettingsOf` keeps the user's own instructions.
    if (!instruction || isFromPersona || !lastApplied) applySettingsOf(persona);
  }

  function refresh() {
    if (isCallActive(call.snapshot())) updateShownPersona();
    else apply();
  }

  async function restoreInstructions() {
    const { store, whenRestored } = userInstructions();
    await whenRestored();
    call.updateSettings(store.snapshot().changes);
  }

  return {
    ...current,
    apply,
    pick(persona) {
      pickedId = persona.id;
      current.set(persona);
      userInstructions().discard();
      applySettingsOf(persona);
    },
    setInstructions(systemInstruction) {
      const personaInstruction = lastApplied?.settings.systemInstruction ?? '';
      // If this is the persona's own text again, nothing is stored.
      userInstructions().change({ systemInstruction }, { systemInstruction: personaInstruction });
      call.updateSettings({ systemInstruction });
    },
    forgetPick() {
      pickedId = null;
      refresh();
    },
    start() {
      void restoreInstructions();
      const isConnected = () => call.snapshot().connectionState === 'connected';
      return stopAll([
        // Once a call has begun, the user's instructions no longer have to survive a restart.
        watchValue([call], isConnected, (hasBegun) => void (hasBegun && userInstructions().discard())),
        watch([list, call], refresh),
      ]);
    },
  };
}
