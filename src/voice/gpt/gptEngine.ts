/*
 * Builds the voice engine of a call around one `engine` record, whose `call` is read anew whenever
 * a method runs. What the screen sees lives in the `state` store, exposed through `snapshot` and
 * `subscribe` and changed with `patch`. Typed texts and new sources go to the service first, and
 * the context it answers with is then passed to the model through the channel functions. Both need
 * an open call with a session id, so before `connect` has got that far they have no effect.
 */
import { showAlert } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import {
  type LiveConversation,
  meetingIdsOf,
  NO_CONVERSATION,
  projectIdsOf,
  withShownSelection,
} from '@/voice/engine/liveConversation';
import {
  IDLE_LIVE_STATE,
  type LiveContextUpdate,
  type LiveEngineState,
  type LiveMeters,
  type LiveVoiceEngine,
} from '@/voice/engine/liveVoice';
import { closeCall, gptText, hangUp, showError } from './callLife';
import {
  abortLookup,
  addOperationalContext,
  addTurn,
  announceOperationalEvent,
  informModel,
  instructModel,
  timeOfCall,
} from './channel';
import { connect } from './connect';
import type { GptLive, GptLiveCall, GptLiveWorld } from './gptLive';
import { GPT_LIVE_MAX_SECONDS } from './monitorFrames';

const doNothing = () => {};

/**
 * `setConversation` compares these parts as JSON, so their order counts too. The chat id is left
 * out: a conversation that merely receives its id doesn't abort a lookup.
 */
const selectionOf = ({ selectedProjects, selectedMeetings, selectedMeetingPeople }: LiveConversation) => [
  selectedProjects,
  selectedMeetings,
  selectedMeetingPeople,
];

/** WebRTC plays the voice, the model notices interruptions, and the service saves the conversation. */
export function createGptEngine(meters: LiveMeters, world: GptLiveWorld): LiveVoiceEngine {
  const state = createStore<LiveEngineState>({
    ...IDLE_LIVE_STATE,
    sessionMaxSeconds: GPT_LIVE_MAX_SECONDS,
    cameraFacing: 'front',
    settings: { ...IDLE_LIVE_STATE.settings, thinkingLevel: 'none' },
  });
  const engine: GptLive = {
    world,
    state,
    meters,
    shownConversation: NO_CONVERSATION,
    call: null,
  };
  /** The service gets the selection when a call begins, so what changes before that is sent afterwards. */
  let whenConnected = Promise.resolve();

  return {
    snapshot: state.snapshot,
    subscribe: state.subscribe,

    connect(options) {
      const connecting = connect(engine, options);
      // The caller still gets the rejection from `connecting`. Only this copy swallows it, so that
      // `addContext` runs after a failed attempt too and returns early for lack of a session.
      whenConnected = connecting.catch(doNothing);
      return connecting;
    },
    async disconnect() {
      if (engine.call) await hangUp(engine.call);
    },
    dispose() {
      // Unlike `disconnect`, this skips `hangUp` and returns without waiting.
      if (engine.call) closeCall(engine.call);
    },

    sendText: (text) => sendText(engine.call, text),
    // `engine.call` is read inside the callback, so the update goes to the call that exists once
    // connecting has finished, not to the one at the time of the request.
    addContext: (update) => whenConnected.then(() => addContext(engine.call, update)),
    triggerGreeting: () =>
      instructModel(engine.call, 'Greet the user now in the configured language, then listen.'),
    tapToInterrupt() {
      // With this flag, `measure` in the meters stops counting short pauses as speech. It clears
      // the flag after a longer silence.
      if (engine.call) engine.call.isInterrupted = true;
      instructModel(engine.call, 'Stop speaking and listen.');
    },
    addOperationalContext: (text) => addOperationalContext(engine.call, text),
    announceOperationalEvent: (text) => announceOperationalEvent(engine.call, text),

    toggleMic() {
      const { call } = engine;
      // Without an open call the setting stays as it is. In an open call the microphone may still
      // be missing, and then only the state changes.
      if (call?.phase !== 'open') return;
      const isMicMuted = !state.snapshot().isMicMuted;
      call.microphone?.setEnabled(!isMicMuted);
      // `connect` also applies this to a microphone that isn't open yet.
      patch(state, { isMicMuted });
    },
    toggleMute() {
      const isMuted = !state.snapshot().isMuted;
      engine.call?.peer?.setSpeakerEnabled(!isMuted);
      // Muting clears `isModelSpeaking` at once instead of waiting for the next measurement.
      // Unmuting leaves it to the meters.
      patch(state, isMuted ? { isMuted, isModelSpeaking: false } : { isMuted });
    },

    startCamera: () => patch(state, { error: gptText('Camera input is available with Gemini Live.') }),
    startScreenShare: () => patch(state, { error: gptText('Screen sharing is available with Gemini Live.') }),
    stopVideo: doNothing,
    flipCamera: doNothing,
    stopScreenShare: doNothing,
    sendVideoFrame: doNothing,
    flushAudio: doNothing,
    getSpokenProgress: () => ({ playedMs: 0, queuedMs: 0 }),

    clearLastSession: () => patch(state, { lastBootstrappedChat: null, lastSavedChat: null }),
    clearError: () => patch(state, { error: null }),
    // The current settings are spread in first, so changing one keeps the others.
    updateSettings: (changes) => patch(state, { settings: { ...state.snapshot().settings, ...changes } }),

    setConversation(conversation) {
      const { call } = engine;
      engine.shownConversation = conversation;
      if (!call) return;
      const before = call.conversation;
      call.conversation = withShownSelection(before, conversation);
      // A running lookup would still search the old selection.
      const hasSelectionChanged =
        JSON.stringify(selectionOf(before)) !== JSON.stringify(selectionOf(conversation));
      if (hasSelectionChanged) abortLookup(call);
      // The id comes from the merged conversation of the call, which can differ from the one just
      // shown.
      patch(state, { sessionChatId: call.conversation.chatId });
    },
  };
}

/**
 * Resolves to whether the service accepted the text. It doesn't reject when the request fails, so
 * the caller decides by the result whether to keep the text.
 */
async function sendText(call: GptLiveCall | null, text: string) {
  if (call?.phase !== 'open' || !call.sessionId || !text.trim()) return false;
  // The new text makes a running lookup outdated, so it is aborted before the request and not
  // after the answer.
  abortLookup(call);
  // Closes the alert about an earlier text. An aborted controller can't be used again, so this
  // text gets its own.
  call.textAlertCloser.abort();
  call.textAlertCloser = new AbortController();
  const { world } = call.engine;
  // Taken before the request, so the turn is placed where the user typed it: a text sent at 10 s
  // and answered at 12 s appears at 10 s. The service call uses the same time to recognize the
  // stored message.
  const timestamp = timeOfCall(call);
  const { sessionId } = call;
  const { chatId } = call.conversation;
  try {
    // The call may end during this wait, hence the second look at its phase.
    const context = await world.service.postTypedText({ sessionId, chatId, text, typedAt: timestamp });
    if (call.phase === 'open')
      addTurn(call, { id: world.createId(), role: 'user', transcript: text, isTyped: true, timestamp });
    // What the user has typed, as a text for the model.
    if (context) {
      // The context goes first, since the instruction refers to the text in it.
      informModel(call, context);
      instructModel(call, 'Respond to the latest typed user message.');
    }
    // Also true if the call ended meanwhile: the service has the text, and sending it again would
    // duplicate it.
    return true;
  } catch {
    // After the call, the text returns to the chat's own field.
    if (call.phase === 'open')
      // Waits until the user isn't typing (`isUnexpected`), and closes when they send another text.
      showAlert(gptText('Could not send text to voice.'), undefined, undefined, {
        isUnexpected: true,
        until: call.textAlertCloser.signal,
      });
    return false;
  }
}

async function addContext(call: GptLiveCall | null, { projectIds, meetingIds }: LiveContextUpdate) {
  if (call?.phase !== 'open' || !call.sessionId) return;
  const { engine, conversation } = call;
  // The service expects the whole selection, but the chat screen passes only what was added.
  const withSelected = (selected: string[], added: string[] = []) => [...new Set([...selected, ...added])];
  try {
    // The `Set` drops repeats and keeps the order: with a and b selected, adding b and c sends a,
    // b, c. A list missing from the update counts as empty. This doesn't change
    // `call.conversation`, which `setConversation` updates.
    const context = await engine.world.service.postGPTLiveSources({
      sessionId: call.sessionId,
      projectIds: withSelected(projectIdsOf(conversation), projectIds),
      meetingIds: withSelected(meetingIdsOf(conversation), meetingIds),
      selectedMeetingPeople: conversation.selectedMeetingPeople,
    });
    if (context)
      addOperationalContext(
        call,
        `Selected source context has changed. Prior selections may no longer apply.\n${context}`,
      );
  } catch {
    // The failure is shown and not thrown, so the promise of `addContext` still resolves.
    showError(call, gptText('Could not update voice sources.'));
  }
}
