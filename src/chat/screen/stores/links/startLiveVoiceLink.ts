import { createStore } from '@/services/createStore';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import type { UserProfile } from '@/services/user/profile';
import { patch, type Stop, stopAll, watch, watchValue } from '@/services/watchStores';
import { createChatLive } from '@/voice/engine/createChatLive';
import {
  buildRecipeLiveConnectOverrides,
  buildRecipeLiveSystemInstruction,
} from '@/voice/engine/liveInstructions';
import { isCallActive, type LiveVoiceController } from '@/voice/engine/liveVoice';
import { voicePersonasQuery } from '@/voice/personas/data/voicePersonas';
import { type CallPersona, createCallPersona } from '@/voice/personas/stores/callPersona';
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
  const persona = createCallPersona(call);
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
    plugIn(chat, 'callPersona', persona),
    watchValue(
      [chat.sheets, call],
      () => !chat.sheets.snapshot().liveVoice && !isCallActive(call.snapshot()),
      (isOver) => void (isOver && persona.forgetPick()),
    ),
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

async function startCall(chat: ChatSession, call: LiveVoiceController, persona: CallPersona) {
  if (call.snapshot().connectionState === 'error') call.clearError();
  if (isCallActive(call.snapshot())) return;
  await queryClient.prefetchQuery({ ...voicePersonasQuery, retry: false, networkMode: 'always' });
  // Whoever has closed the overlay meanwhile wants no open microphone.
  if (isCallActive(call.snapshot()) || !chat.sheets.snapshot().liveVoice) return;

  persona.apply();
  const hasSeenPicker =
    queryClient.getQueryData<UserProfile>(queryKeys.profile)?.has_seen_voice_picker ?? true;
  const hasNoPersona = queryClient.getQueryData(voicePersonasQuery.queryKey)?.personas.length === 0;
  // The overlay asks whoever has neither.
  if (!hasSeenPicker && hasNoPersona) return;
  // Without options it would take those of a failed call, which may have been a recipe's.
  await call.connect({});
}
