import { useEffect, useRef, useState } from 'react';
import { useStore } from '@/services/createStore';
import { useProfile, useUpdateProfile } from '@/services/user/profile';
import { emitProfileUpdated } from '@/services/user/userInit';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import { liveSettingsFromPersona, type VoicePersona } from '@/voice/personas/data/voicePersona';
import { useVoicePersonas } from '@/voice/personas/data/voicePersonas';
import { connect } from '@/voice/ui/data/callActions';

export type CallPersona = ReturnType<typeof useCallPersona>;

/** Who speaks in the next call: the persona that was picked here, else the default one, else a bare voice. */
export function useCallPersona(call: LiveVoiceController, visible: boolean) {
  const { defaultPersona, setDefaultPersona, refetch } = useVoicePersonas(visible);
  const { data: profile } = useProfile();
  const { mutateAsync: updateProfile } = useUpdateProfile();
  const [picked, setPicked] = useState<VoicePersona | null>(null);
  const [asksForVoice, setAsksForVoice] = useState(
    profile?.has_seen_voice_picker === false && call.snapshot().connectionState === 'disconnected',
  );
  if (asksForVoice && defaultPersona) setAsksForVoice(false);

  useEffect(() => {
    if (visible) refetch({ cancelRefetch: false });
  }, [visible, refetch]);

  const appliedId = useRef<string>(null);
  const instruction = useStore(call, ({ settings }) => settings.systemInstruction.trim());
  const isIdle = useStore(call, ({ connectionState }) => connectionState === 'disconnected');
  useEffect(() => {
    if (!visible || picked || !defaultPersona || !isIdle || appliedId.current === defaultPersona.id) return;
    const settings = liveSettingsFromPersona(defaultPersona);
    // Another instruction, such as a recipe's, stays.
    if (instruction && instruction !== settings.systemInstruction) return;
    appliedId.current = defaultPersona.id;
    call.updateSettings(settings);
  }, [call, visible, picked, defaultPersona, isIdle, instruction]);

  return {
    inUse: picked ?? defaultPersona,
    pick(persona: VoicePersona) {
      call.updateSettings(liveSettingsFromPersona(persona));
      setPicked(persona);
      setDefaultPersona(persona.id).catch(() => {});
    },

    /** The user has never chosen a voice, and has no persona either. */
    asksForVoice,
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
