import { QueryObserver } from '@tanstack/react-query';
import { createStore } from '@/services/createStore';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import type { UserProfile } from '@/services/user/profile';
import { patch, type Stop, stopAll, watch } from '@/services/watchStores';
import { createChatLive } from '@/voice/engine/createChatLive';
import {
  buildRecipeLiveConnectOverrides,
  buildRecipeLiveSystemInstruction,
} from '@/voice/engine/liveInstructions';
import { isCallActive, type LiveVoiceController } from '@/voice/engine/liveVoice';
import {
  defaultPersonaOf,
  liveSettingsFromPersona,
  type VoicePersona,
} from '@/voice/personas/data/voicePersona';
import { voicePersonasQuery } from '@/voice/personas/data/voicePersonas';
import { onPlanProgress } from '@/voice/tasks/planProgress';
import { onVoiceWorkHandoff } from '@/voice/tasks/workHandoff';
import { captionsMode } from '@/voice/ui/stores/captionsMode';
import type { ChatSession } from '../chatSession';
import { connectLiveVoice } from './connectLiveVoice';
import { plugIn } from './links';
import { liveCaptionMessages } from './liveCaptions';
import type { LiveVoiceLink, LiveVoiceState } from './liveVoiceLink';
import { NO_VOICE } from './voice';

/** Gives the screen its controller, for as long as it lives. */
export function startLiveVoiceLink(chat: ChatSession, call: LiveVoiceController = createChatLive()): Stop {
  const state = followCall(call);
  const persona = followDefaultPersona(chat, call);
  let toldChatId: string | null | undefined;

  const link: LiveVoiceLink = {
    snapshot: state.snapshot,
    subscribe: state.subscribe,
    onWorkHandOff: onVoiceWorkHandoff,
    onPlanProgress,

    setPlace({ chatId, ...context }) {
      // Told again, "no chat" would take from a call the one that it has just made.
      if (chatId !== toldChatId) {
        toldChatId = chatId;
        call.setChatId(chatId);
      }
      call.setProjectIds(context.selectedProjects.map(({ id }) => id));
      call.setSelectedMeetings(context.selectedMeetings);
      call.setSelectedMeetingPeople(context.selectedMeetingPeople);
      call.setBootstrapContext(context);
    },
    // The overlay shows why a call didn't come about.
    start: () => void startCall(chat, call, persona).catch(() => {}),
    async startRecipe({ metadata, launchOptions }) {
      const recipe = { title: metadata.name, description: metadata.description };
      const systemInstruction = buildRecipeLiveSystemInstruction({ recipe });
      // For this call alone: in the settings the recipe would lead all later calls too.
      await call.connect(
        buildRecipeLiveConnectOverrides({ recipeOptions: launchOptions, systemInstruction }),
      );
      if (call.snapshot().connectionState !== 'connected') throw new Error('The call did not connect');
    },
    addContext: call.addContext,
    disconnect: call.disconnect,
    sendText: call.sendText,
    announceOperationalEvent: call.announceOperationalEvent,
    addOperationalContext: call.addOperationalContext,
    clearLastSession: call.clearLastSession,
  };

  return stopAll([
    plugIn(chat, 'call', call),
    connectLiveVoice(chat, link),
    state.stop,
    persona.stop,
    call.dispose,
  ]);
}

/** What the screen needs of the call. The call's seconds and switches pass it by. */
function followCall(call: LiveVoiceController) {
  const state = createStore<LiveVoiceState>({
    connectionState: 'disconnected',
    sessionChatId: null,
    task: null,
    captionsMode: 'off',
    captions: NO_VOICE.captions,
    lastBootstrappedChat: null,
    lastSavedChat: null,
  });
  const stop = watch([call, captionsMode], () => {
    const now = call.snapshot();
    const mode = captionsMode.snapshot();
    patch(state, {
      connectionState: now.connectionState,
      sessionChatId: now.sessionChatId,
      task: now.voiceActiveTask,
      captionsMode: mode,
      captions: mode === 'full' ? liveCaptionMessages(now, state.snapshot().captions) : NO_VOICE.captions,
      lastBootstrappedChat: now.lastBootstrappedChat,
      lastSavedChat: now.lastSavedChat,
    });
  });
  return { ...state, stop };
}

/** Between calls the settings are the default persona's. The list loads now, so that a call opens under the right name. */
function followDefaultPersona(chat: ChatSession, call: LiveVoiceController) {
  const list = new QueryObserver(queryClient, voicePersonasQuery);
  const current = () => defaultPersonaOf(queryClient.getQueryData(voicePersonasQuery.queryKey));
  let appliedId: string | undefined;

  function apply(persona: VoicePersona | null) {
    if (!persona) return;
    appliedId = persona.id;
    call.updateSettings(liveSettingsFromPersona(persona));
  }

  const stop = watch([list, chat.sheets, call], () => {
    const isIdle = !chat.sheets.snapshot().liveVoice && call.snapshot().connectionState === 'disconnected';
    if (isIdle && current()?.id !== appliedId) apply(current());
  });
  return { current, apply, stop };
}

async function startCall(
  chat: ChatSession,
  call: LiveVoiceController,
  persona: ReturnType<typeof followDefaultPersona>,
) {
  if (call.snapshot().connectionState === 'error') call.clearError();
  if (isCallActive(call.snapshot())) return;
  await queryClient.prefetchQuery({ ...voicePersonasQuery, retry: false, networkMode: 'always' });
  // Whoever has closed the overlay meanwhile wants no open microphone.
  if (isCallActive(call.snapshot()) || !chat.sheets.snapshot().liveVoice) return;

  persona.apply(persona.current());
  const hasSeenPicker =
    queryClient.getQueryData<UserProfile>(queryKeys.profile)?.has_seen_voice_picker ?? true;
  // Without options it would take those of a failed call, which may have been a recipe's.
  if (hasSeenPicker || persona.current()) await call.connect({});
}
