import { QueryObserver } from '@tanstack/react-query';
import { createStore, type ReadOnlyStore } from '@/services/createStore';
import { queryClient } from '@/services/queryClient';
import { type Stop, watch } from '@/services/watchStores';
import { buildLivePersonaInstruction } from '@/voice/engine/liveInstructions';
import { isCallActive, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { defaultPersonaOf, liveSettingsFromPersona, type VoicePersona } from '../data/voicePersona';
import { voicePersonasQuery } from '../data/voicePersonas';

/** Who speaks in the next call: the persona that was picked for it, else the default one, else a bare voice. */
export type CallPersona = ReadOnlyStore<VoicePersona | null> & {
  pick: (persona: VoicePersona) => void;
  /** From here on it is the default one again. */
  forgetPick: () => void;
  /** Puts it into the settings now, though a call is about to begin. What the user has written there stays. */
  apply: () => void;
  start: () => Stop;
};

/** Not by identity: any change of the list may copy a persona, and that must not undo a voice chosen by hand. */
const soundsAlike = (one: VoicePersona, other: VoicePersona | null) =>
  other !== null &&
  JSON.stringify(liveSettingsFromPersona(one)) === JSON.stringify(liveSettingsFromPersona(other));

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
  let applied: VoicePersona | null = null;

  function speakAs(persona: VoicePersona) {
    applied = persona;
    call.updateSettings(liveSettingsFromPersona(persona));
  }

  function readInUse() {
    const personas = queryClient.getQueryData(voicePersonasQuery.queryKey);
    const persona = personas?.personas.find(({ id }) => id === pickedId) ?? defaultPersonaOf(personas);
    inUse.set(persona);
    return persona;
  }

  function apply() {
    const persona = readInUse();
    // A voice that was chosen by hand stays while its persona does.
    if (!persona || soundsAlike(persona, applied)) return;
    const instruction = call.snapshot().settings.systemInstruction.trim();
    const isPersonas = [persona, applied].some(
      (one) => one && buildLivePersonaInstruction(one) === instruction,
    );
    if (!instruction || isPersonas) speakAs(persona);
  }

  function follow() {
    if (isCallActive(call.snapshot())) readInUse();
    else apply();
  }

  return {
    ...inUse,
    apply,
    pick(persona) {
      pickedId = persona.id;
      inUse.set(persona);
      speakAs(persona);
    },
    forgetPick() {
      pickedId = null;
      follow();
    },
    start: () => watch([list, call], follow),
  };
}
