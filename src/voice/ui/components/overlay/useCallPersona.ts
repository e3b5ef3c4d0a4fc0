import { useEffect, useRef, useState } from 'react';
import { useStore } from '@/services/createStore';
import { useProfile, useUpdateProfile } from '@/services/user/profile';
import { emitProfileUpdated } from '@/services/user/userInit';
import { buildLivePersonaInstruction } from '@/voice/engine/liveInstructions';
import { isCallActive, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { liveSettingsFromPersona, type VoicePersona } from '@/voice/personas/data/voicePersona';
import { useVoicePersonas } from '@/voice/personas/data/voicePersonas';
import { connect } from '@/voice/ui/data/callActions';

export type CallPersona = ReturnType<typeof useCallPersona>;

/** Not by identity: any change of the list may copy a persona, and that must not undo a voice chosen by hand. */
const soundsAlike = (one: VoicePersona, other: VoicePersona | null) =>
  other !== null &&
  JSON.stringify(liveSettingsFromPersona(one)) === JSON.stringify(liveSettingsFromPersona(other));

/** Who speaks in the next call: the persona that was picked here, else the default one, else a bare voice. */
export function useCallPersona(call: LiveVoiceController, visible: boolean) {
  const { personas, defaultPersona, setDefaultPersona, isLoading, refetch } = useVoicePersonas(visible);
  const { data: profile } = useProfile();
  const { mutateAsync: updateProfile } = useUpdateProfile();
  const [pickedId, setPickedId] = useState<string>();
  const [asksForVoice, setAsksForVoice] = useState(
    profile?.has_seen_voice_picker === false && call.snapshot().connectionState === 'disconnected',
  );
  if (asksForVoice && defaultPersona) setAsksForVoice(false);

  useEffect(() => {
    if (visible) refetch({ cancelRefetch: false });
  }, [visible, refetch]);

  const inUse = personas.find(({ id }) => id === pickedId) ?? defaultPersona;
  const applied = useRef<VoicePersona>(null);
  const instruction = useStore(call, ({ settings }) => settings.systemInstruction.trim());
  const isLive = useStore(call, isCallActive);

  // The settings follow the persona whose name is shown, also when it is edited, deleted or no longer the default.
  useEffect(() => {
    if (!visible || isLive || !inUse || soundsAlike(inUse, applied.current)) return;
    const replaceable = [inUse, applied.current].map(
      (persona) => persona && buildLivePersonaInstruction(persona),
    );
    // Another instruction, a recipe's or the user's own, stays.
    if (instruction && !replaceable.includes(instruction)) return;
    applied.current = inUse;
    call.updateSettings(liveSettingsFromPersona(inUse));
  }, [call, visible, isLive, inUse, instruction]);

  return {
    inUse,
    pick(persona: VoicePersona) {
      applied.current = persona;
      call.updateSettings(liveSettingsFromPersona(persona));
      setPickedId(persona.id);
      setDefaultPersona(persona.id).catch(() => {});
    },

    /** The user has never chosen a voice, and has no persona either. */
    asksForVoice: asksForVoice && !isLoading,
    dismissVoiceQuestion: () => setAsksForVoice(false),
    startWithVoice(voice: string) {
      call.updateSettings({ voice });
      updateProfile({ gemini_live_voice: voice, has_seen_voice_picker: true }).then(
        emitProfileUpdated,
        () => {},
      );
      setAsksForVoice(false);
      connect(call);
    },
  };
}
