/*
 * Joins the persona store, the user's profile and the call for the overlay. Picking a persona
 * changes the store at once, saves the default in the background and restarts the call if the
 * persona is a different one. Answering the voice question updates the call's settings, saves the
 * answer to the profile and connects. Failed saves are ignored and don't undo the local change.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useStore } from '@/services/createStore';
import { useProfile, useUpdateProfile } from '@/services/user/profile';
import { emitProfileUpdated } from '@/services/user/userInit';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import type { VoicePersona } from '@/voice/personas/data/voicePersona';
import { saveDefaultVoicePersona, voicePersonasQuery } from '@/voice/personas/data/voicePersonas';
import type { CallPersona } from '@/voice/personas/stores/callPersona';
import { connect } from '@/voice/ui/data/callActions';

export type CallPersonaChoice = ReturnType<typeof useCallPersona>;

/** The persona that the overlay shows and changes, and whether to ask a new user for a voice. */
export function useCallPersona(call: LiveVoiceController, persona: CallPersona, visible: boolean) {
  const { data: list, refetch } = useQuery({ ...voicePersonasQuery, enabled: visible });
  const { data: profile } = useProfile();
  const { mutateAsync: updateProfile } = useUpdateProfile();
  const inUse = useStore(persona);
  const isIdle = useStore(call, ({ connectionState }) => connectionState === 'disconnected');
  // Decided on the first render only. Because of `=== false`, a profile that hasn't loaded by then
  // doesn't open the question.
  const [isVoiceQuestionOpen, setVoiceQuestionOpen] = useState(
    profile?.has_seen_voice_picker === false && isIdle,
  );
  // Setting the state during rendering makes React render again before it shows anything, so the
  // question doesn't flash up. Nothing sets it back to true.
  if (isVoiceQuestionOpen && (inUse || !isIdle)) setVoiceQuestionOpen(false);

  useEffect(() => {
    // With `cancelRefetch: false`, this joins a request that is already running, such as the one
    // started by enabling the query, instead of starting it over.
    if (visible) refetch({ cancelRefetch: false });
  }, [visible, refetch]);

  return {
    inUse,
    setInstructions: persona.setInstructions,
    pick(picked: VoicePersona) {
      persona.pick(picked);
      saveDefaultVoicePersona(picked.id).catch(() => {});
      // `inUse` still holds the persona from the last render, before `persona.pick`, so picking
      // the current one again doesn't restart the call.
      if (picked.id !== inUse?.id) call.restart();
    },

    /**
     * Asks only if the user has neither chosen a voice nor has a persona. Until the list has loaded, `inUse` doesn't
     * tell that.
     */
    asksForVoice: isVoiceQuestionOpen && list !== undefined,
    dismissVoiceQuestion: () => setVoiceQuestionOpen(false),
    startWithVoice(voice: string) {
      // Must come before `connect`, so that the call starts with the chosen voice. The profile
      // update isn't awaited and doesn't delay the call.
      call.updateSettings({ voice });
      updateProfile({ gemini_live_voice: voice, has_seen_voice_picker: true }).then(
        emitProfileUpdated,
        () => {},
      );
      setVoiceQuestionOpen(false);
      connect(call);
    },
  };
}
