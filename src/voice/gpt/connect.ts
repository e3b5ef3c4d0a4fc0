import { currentIosUiText } from '@/i18n/uiText';
import type { PeerMicrophone, VoicePeer } from '@/services/device/liveAudio/webRtc.types';
import { asRecord, asText } from '@/services/parse';
import { patch } from '@/services/watchStores';
import type { LiveConnectOptions } from '@/voice/engine/liveVoice';
import { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';
import { toActiveTask } from '@/voice/tasks/voiceTask';
import { VOICE_HARNESS_TOOL_NAMES } from '@/voice/tasks/voiceTaskTools';
import { closeCall, gptText, hangUp, newCall, showError, startMeters } from './callLife';
import { addOperationalContext, announceOperationalEvent, takeChannelMessage } from './channel';
import type { GptLive, GptLiveCall } from './gptLive';
import { openMonitor } from './monitor';

const GATHERING_MS = 10_000;

/** Fails when this attempt does. One that is hung up meanwhile ends quietly. */
export async function connect(engine: GptLive, options: LiveConnectOptions = {}) {
  if (engine.call) throw new Error(currentIosUiText(liveVoiceTexts, 'End the active voice call first.'));
  const call = newCall(engine);
  engine.call = call;
  patch(engine.state, {
    connectionState: 'connecting',
    error: null,
    sessionElapsed: 0,
    isMuted: false,
    isMicMuted: false,
    turns: [],
  });

  const closed = new Promise<void>((resolve) => call.life.signal.addEventListener('abort', () => resolve()));
  try {
    await Promise.race([establish(call, options), closed]);
  } catch (failure) {
    if (call.phase !== 'open') return;
    // A phone's refusal of the microphone is no `Error`.
    const error = asText(asRecord(failure).message) ?? gptText('Could not start GPT-Live.');
    showError(call, error);
    closeCall(call);
    throw new Error(error, { cause: failure });
  }
}

async function establish(call: GptLiveCall, options: LiveConnectOptions) {
  const { engine } = call;
  const { world, state } = engine;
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
  if (isOver()) return microphone.stop();
  call.microphone = microphone;
  const peer = openPeer(call, microphone);
  openTasks(call);

  const chatId = await ensureChat(call);
  if (isOver()) return;
  if (!chatId) throw new Error(gptText('Could not start GPT-Live.'));
  const sdp = await gatherOffer(call, peer);
  if (isOver()) return;

  const { settings } = state.snapshot();
  const ready = await openMonitor(call, {
    admissionId: world.createId(),
    chatId,
    sdp,
    searchEnabled: options.searchEnabled ?? settings.searchEnabled,
    systemInstruction: options.systemInstruction ?? settings.systemInstruction,
    timezone: world.timezone(),
    projectIds: engine.projectIds,
    selectedMeetings: engine.place.selectedMeetings.map(({ id, title }) => ({ id, title })),
    selectedMeetingPeople: engine.place.selectedMeetingPeople,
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

const showConnected = ({ engine }: GptLiveCall) =>
  patch(engine.state, { connectionState: 'connected', isMicActive: true });

/** WebRTC sets the device's sound up in its own way as it goes, so ours is set again after each of its steps. */
function openPeer(call: GptLiveCall, microphone: PeerMicrophone) {
  const { state, world } = call.engine;
  let onChannelOpen = () => {};
  call.channel = new Promise((resolve) => {
    onChannelOpen = resolve;
  });
  call.peer = microphone.openPeer('oai-events', {
    onChannelOpen,
    onMessage: (message) => takeChannelMessage(call, message),
    onTrack() {
      if (call.phase !== 'open') return;
      call.peer?.setSpeakerEnabled(!state.snapshot().isMuted);
      void world.callAudio.reassert();
    },
    onStateChange(connection) {
      if (call.phase !== 'open') return;
      if (connection === 'connected') {
        showConnected(call);
        void world.callAudio.reassert();
      } else if (connection === 'failed') {
        showError(call, gptText('Voice connection lost. Start a new call to continue.'));
        void hangUp(call);
      }
    },
  });
  return call.peer;
}

function openTasks(call: GptLiveCall) {
  const { engine } = call;
  const { state } = engine;
  const tasks = engine.world.createTaskBridge({
    addOperationalContext: (text) => addOperationalContext(call, text),
    announceOperationalEvent: (text) => announceOperationalEvent(call, text),
    ensureChatId: () => ensureChat(call),
    getTurns: () => state.snapshot().turns,
    getContext: () => ({
      attachments: state.snapshot().settings.attachments,
      selectedProjectIds: engine.projectIds,
      selectedMeetingIds: engine.place.selectedMeetings.map(({ id }) => id),
      selectedMeetingPeople: engine.place.selectedMeetingPeople,
    }),
  });
  call.tasks = tasks;
  call.stops.push(
    tasks.activeTask.subscribe(() =>
      patch(state, { voiceActiveTask: toActiveTask(tasks.activeTask.snapshot()) }),
    ),
  );
}

async function ensureChat(call: GptLiveCall) {
  const { state, place, world } = call.engine;
  const { chatId, title, created } = await world.service.bootstrapChat({
    ...place,
    chatId: state.snapshot().sessionChatId,
  });
  if (chatId && call.phase === 'open') {
    const lastBootstrappedChat = { chatId, title: title ?? '', created, bootstrappedAt: world.clock.now() };
    patch(state, { sessionChatId: chatId, lastBootstrappedChat });
  }
  return chatId;
}

function gatherOffer(call: GptLiveCall, peer: VoicePeer) {
  return new Promise<string>((resolve, reject) => {
    const stopDeadline = call.engine.world.clock.after(GATHERING_MS, () =>
      reject(new Error(gptText('Could not establish an audio connection.'))),
    );
    call.stops.push(stopDeadline);
    peer.offer().then(resolve, reject).finally(stopDeadline);
  });
}
