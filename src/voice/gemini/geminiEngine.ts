/*
 * Builds a voice engine from one mutable `Gemini` record and an object of thin methods that hand
 * this record to the functions which do the work. Callers follow a call through the state store,
 * by `snapshot` and `subscribe`. Two watchers run from creation until `dispose`: one applies the
 * profile's voice between calls, the other serves the lock screen and gets the finished engine for
 * that.
 */
import { createStore } from '@/services/createStore';
import { patch, stopAll, watch } from '@/services/watchStores';
import { NO_CONVERSATION, withShownSelection } from '@/voice/engine/liveConversation';
import { instructionHasLivePersona } from '@/voice/engine/liveInstructions';
import { IDLE_LIVE_STATE, type LiveMeters, type LiveVoiceEngine } from '@/voice/engine/liveVoice';
import { normalizeGeminiLiveVoice } from '@/voice/engine/voiceCatalogue';
import { sendText, tapToInterrupt, toggleMic, toggleMute, triggerGreeting } from './conversation';
import { changeSettings, type Gemini, isOpen, send } from './gemini';
import type { GeminiWorld } from './geminiWorld';
import { connect, disconnect } from './lifecycle';
import { showOnLockScreen } from './lockScreen';
import { END_OF_AUDIO } from './messages/clientMessages';
import { addContext, queueNote } from './notes/notes';
import { spokenProgress } from './turns';
import { flipCamera, sendVideoFrame, startCamera, startScreenShare, stopVideo } from './video';

export function createGeminiEngine(meters: LiveMeters, world: GeminiWorld): LiveVoiceEngine {
  const state = createStore(IDLE_LIVE_STATE);
  const gemini: Gemini = {
    world,
    state,
    meters,
    peaks: { input: 0, output: 0 },
    shownConversation: NO_CONVERSATION,
    voiceSource: { isChosenByUser: false, fromProfile: null },
    video: { lastFrameAt: 0, dropped: 0 },
    call: null,
    lastCall: null,
    link: null,
    lockScreenTask: createStore({}),
  };

  const engine: LiveVoiceEngine = {
    snapshot: state.snapshot,
    subscribe: state.subscribe,

    connect: (options) => connect(gemini, options),
    disconnect: (options) => disconnect(gemini, options),
    // Also turns the state "error" into "disconnected", and leaves other states alone. The
    // profile's voice can then be applied again, as that waits for "disconnected".
    clearError: () =>
      patch(state, {
        error: null,
        ...(state.snapshot().connectionState === 'error' && { connectionState: 'disconnected' }),
      }),

    sendText: async (text) => sendText(gemini, text),
    triggerGreeting: () => triggerGreeting(gemini),
    // Does nothing until the setup is confirmed, because Gemini would refuse the message.
    flushAudio: () => void (isOpen(gemini) && send(gemini, END_OF_AUDIO)),
    tapToInterrupt: () => tapToInterrupt(gemini),
    toggleMic: () => toggleMic(gemini),
    toggleMute: () => toggleMute(gemini),
    getSpokenProgress: () => spokenProgress(gemini),

    addContext: (update) => addContext(gemini, update),
    // The model only remembers a "silent" note, but tells the user about a "spoken" one.
    addOperationalContext: (text) => queueNote(gemini.call, 'silent', text),
    announceOperationalEvent: (text) => queueNote(gemini.call, 'spoken', text),

    startCamera: () => startCamera(gemini),
    flipCamera: () => flipCamera(gemini),
    stopVideo: () => stopVideo(gemini),
    startScreenShare: () => void startScreenShare(gemini),
    stopScreenShare: () => stopVideo(gemini),
    sendVideoFrame: (data) => sendVideoFrame(gemini, data),

    updateSettings(changes) {
      // Noted before the settings change, so that whoever reacts to the new voice already finds it
      // marked as the user's choice.
      if (changes.voice) gemini.voiceSource.isChosenByUser = true;
      changeSettings(gemini, changes);
    },
    setConversation(conversation) {
      gemini.shownConversation = conversation;
      const { call } = gemini;
      if (!call) return;
      // A running call takes over only what `withShownSelection` lets through. The store then gets
      // the call's own chat, which may differ from the one on screen.
      call.conversation = withShownSelection(call.conversation, conversation);
      patch(state, { sessionChatId: call.conversation.chatId });
    },
    clearLastSession: () =>
      patch(state, { lastBootstrappedChat: null, lastSavedChat: null, sessionChatId: null }),

    dispose() {
      // Isn't awaited, so the call may still be ending when `dispose` returns.
      void disconnect(gemini);
      stop();
    },
  };

  // Comes after the engine because the lock screen needs it. `dispose` can still refer to `stop`,
  // as it runs later.
  const stop = stopAll([
    watch([state, world.profileVoice], () => applyProfileVoice(gemini)),
    showOnLockScreen(gemini, engine),
  ]);
  return engine;
}

/**
 * Applies the profile's voice between calls, unless the user has chosen another since, or a persona has brought its
 * own.
 */
function applyProfileVoice(gemini: Gemini) {
  const { connectionState, settings } = gemini.state.snapshot();
  const saved = gemini.world.profileVoice.snapshot();
  if (!saved || connectionState !== 'disconnected') return;
  const voice = normalizeGeminiLiveVoice(saved);
  // The watcher runs on each change of the state, so without this check it would undo the user's
  // choice. If "Puck" was applied and the user then picks "Leda", the profile still says "Puck",
  // and "Leda" stays.
  if (voice === gemini.voiceSource.fromProfile) return;
  // Set before `changeSettings`, which patches the watched store and may lead back here; the check
  // above then ends the second run. It is also set if a persona keeps its own voice.
  gemini.voiceSource.fromProfile = voice;
  if (!instructionHasLivePersona(settings.systemInstruction)) changeSettings(gemini, { voice });
}
