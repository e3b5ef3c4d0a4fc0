/*
 * Starts a voice call for one engine: it claims the engine's single call slot, then goes through
 * audio, microphone, peer, task bridge, chat, offer, the service's stream and the answer, in that
 * order. The steps hang what they open on the shared call object, so that closing the call can
 * find and release it. Because the user may hang up during any wait, the call's phase is checked
 * again before the next step begins. A failed start is both shown in the store and thrown to the
 * caller, whereas a call that was ended meanwhile finishes quietly.
 */
import { currentIosUiText } from '@/i18n/uiText';
import type { PeerMicrophone, VoicePeer } from '@/services/device/liveAudio/webRtc.types';
import { asRecord, asText } from '@/services/parse';
import { patch } from '@/services/watchStores';
import { openCallChat } from '@/voice/engine/callChat';
import { projectIdsOf } from '@/voice/engine/liveConversation';
import type { LiveConnectOptions } from '@/voice/engine/liveVoice';
import { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';
import { openCallTasks } from '@/voice/tasks/openCallTasks';
import { VOICE_HARNESS_TOOL_NAMES } from '@/voice/tasks/voiceTaskTools';
import { closeCall, createCall, gptText, hangUp, showError } from './callLife';
import {
  addOperationalContext,
  announceOperationalEvent,
  handleChannelMessage,
  limitWaitForStart,
} from './channel';
import type { GptLive, GptLiveCall } from './gptLive';
import { startMeters } from './meters';
import { openMonitor } from './monitor';

/** How long WebRTC may take to find the network addresses for its offer. */
const GATHERING_MS = 10_000;

/** Rejects if the call can't start, but resolves if it is ended meanwhile. */
export async function connect(engine: GptLive, options: LiveConnectOptions = {}) {
  // Nothing is awaited between this check and the assignment to `engine.call`, so two quick
  // attempts can't both pass it.
  if (engine.call) throw new Error(currentIosUiText(liveVoiceTexts, 'End the active voice call first.'));
  const call = createCall(engine);
  engine.call = call;
  patch(engine.state, {
    connectionState: 'connecting',
    error: null,
    sessionElapsed: 0,
    sessionChatId: call.conversation.chatId,
    isMuted: false,
    isMicMuted: false,
    turns: [],
  });

  // The listener must be added before `establish` begins, because a signal that has already
  // aborted fires no further event.
  const closed = new Promise<void>((resolve) =>
    call.closing.signal.addEventListener('abort', () => resolve()),
  );
  try {
    // If the user hangs up during a slow step, `closed` wins and the caller is freed at once.
    // `establish` still runs on to its next `isOver` check, and the race absorbs a rejection that
    // comes after that.
    await Promise.race([establish(call, options), closed]);
  } catch (failure) {
    // A step that fails after the call has ended isn't a failed start, so nothing is shown or
    // thrown.
    if (call.phase !== 'open') return;
    // When a phone refuses the microphone, the error may not be an `Error`.
    const error = asText(asRecord(failure).message) ?? gptText('Could not start GPT-Live.');
    showError(call, error);
    closeCall(call);
    throw new Error(error, { cause: failure });
  }
}

/** The user may hang up during each step. */
async function establish(call: GptLiveCall, options: LiveConnectOptions) {
  const { engine } = call;
  const { world, state } = engine;
  // A function, because the phase can change during each await and a value read once would miss a
  // hang-up.
  const isOver = () => call.phase !== 'open';

  const webRtc = world.loadWebRTC();
  if (!webRtc)
    throw new Error(
      gptText(
        'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.',
      ),
    );
  await world.callAudio.enter('webRtc');
  if (isOver()) return;
  const microphone = await webRtc.requestMicrophone();
  // This microphone isn't on the call yet, so closing the call couldn't stop it. Without this line
  // it would stay on after a hang-up during the permission prompt.
  if (isOver()) return microphone.stop();
  call.microphone = microphone;
  // The user may have muted while there was no microphone to switch off yet.
  if (state.snapshot().isMicMuted) microphone.setEnabled(false);
  const peer = openPeer(call, microphone);
  openTasks(call);

  const chatId = await openChat(call);
  if (isOver()) return;
  // Tested after `isOver`, so that a missing id counts as a failure only while the call is still
  // wanted.
  if (!chatId) throw new Error(gptText('Could not start GPT-Live.'));
  const sdp = await gatherOffer(call, peer);
  if (isOver()) return;

  // Read only now, so that settings changed during the earlier steps still count. An option wins
  // even if it is `false` or an empty text, since `??` falls back only on null and undefined.
  const { settings } = state.snapshot();
  // The service opens the call, answers the WebRTC offer `sdp`, and then reports on the call in a stream.
  const ready = await openMonitor(call, {
    admissionId: world.createId(),
    chatId,
    sdp,
    searchEnabled: options.searchEnabled ?? settings.searchEnabled,
    systemInstruction: options.systemInstruction ?? settings.systemInstruction,
    timezone: world.timezone(),
    projectIds: projectIdsOf(call.conversation),
    selectedMeetings: call.conversation.selectedMeetings.map(({ id, title }) => ({ id, title })),
    selectedMeetingPeople: call.conversation.selectedMeetingPeople,
    toolNames: VOICE_HARNESS_TOOL_NAMES,
  });
  if (isOver()) return;
  await peer.acceptAnswer(ready.sdp).catch((cause) => {
    throw new Error(gptText('Could not negotiate the voice connection.'), { cause });
  });
  if (isOver()) return;

  call.stops.push(world.callAudio.onRouteChange(() => void world.callAudio.reassert()));
  startMeters(call);
  showConnected(call);
}

/**
 * Used by both `establish` and the peer's listener, because the peer may also report `connected`
 * later, after an interruption.
 */
const showConnected = ({ engine }: GptLiveCall) =>
  patch(engine.state, { connectionState: 'connected', isMicActive: true });

/** Connecting changes the device's audio settings, so `reassert` restores them after each step. */
function openPeer(call: GptLiveCall, microphone: PeerMicrophone) {
  const { state, world } = call.engine;
  call.peer = microphone.openPeer('oai-events', {
    onChannelOpen: () => limitWaitForStart(call),
    onMessage: (message) => handleChannelMessage(call, message),
    onTrack() {
      if (call.phase !== 'open') return;
      // Muting is possible before the track exists, so the choice is applied when it arrives.
      call.peer?.setSpeakerEnabled(!state.snapshot().isMuted);
      void world.callAudio.reassert();
    },
    onStateChange(connection) {
      // A late report from an ended call must not write to the store, which the next call shares.
      if (call.phase !== 'open') return;
      if (connection === 'connected') {
        showConnected(call);
        void world.callAudio.reassert();
      } else if (connection === 'disconnected') {
        // The connection may recover by itself.
        patch(state, { connectionState: 'connecting' });
      } else if (connection === 'failed') {
        showError(call, gptText('Voice connection lost. Start a new call to continue.'));
        void hangUp(call);
      }
    },
  });
  return call.peer;
}

function openTasks(call: GptLiveCall) {
  const { state, world } = call.engine;
  call.tasks = openCallTasks(world.createTaskBridge, {
    state,
    // Passed as a function, so that the tasks see the sources selected at the time, not those at
    // the start of the call.
    getConversation: () => call.conversation,
    addOperationalContext: (text, about) => addOperationalContext(call, text, about),
    announceOperationalEvent: (text, about, onSent) => announceOperationalEvent(call, text, about, onSent),
    // The tasks open before the chat does, so there may be no id yet.
    ensureChatId: async () => call.conversation.chatId ?? openChat(call),
  });
}

/** Unlike Gemini Live, each call with GPT-Live begins with this request, even if the chat exists already. */
const openChat = (call: GptLiveCall) => {
  const { state, world } = call.engine;
  return openCallChat(call, {
    bootstrap: world.service.bootstrapLiveChat,
    state,
    isShown: () => call.phase === 'open',
    now: world.clock.now,
  });
};

function gatherOffer(call: GptLiveCall, peer: VoicePeer) {
  return new Promise<string>((resolve, reject) => {
    const stopDeadline = call.engine.world.clock.after(GATHERING_MS, () =>
      reject(new Error(gptText('Could not establish an audio connection.'))),
    );
    // The deadline is stopped when the offer settles or when the call closes, whichever comes
    // first, and stopping it twice must do no harm. If it fires first, a later offer is ignored,
    // as a promise settles only once.
    call.stops.push(stopDeadline);
    peer.offer().then(resolve, reject).finally(stopDeadline);
  });
}
