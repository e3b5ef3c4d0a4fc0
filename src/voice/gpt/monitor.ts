import { patch } from '@/services/watchStores';
import { closeCall, gptText, isReplaced, showError } from './callLife';
import { delegate } from './delegate';
import type { GptLiveCall } from './gptLive';
import type { GptLiveSessionRequest } from './gptLiveApi';
import type { LiveMonitorFrame, ReadyFrame } from './monitorFrames';

/**
 * Opens the call at the service, which reports on it in a stream of frames, beginning with "ready". The call ends with
 * the stream.
 */
export const openMonitor = (call: GptLiveCall, request: GptLiveSessionRequest) =>
  new Promise<ReadyFrame>((resolve, reject) => {
    const { state, world } = call.engine;

    function handleReady(frame: ReadyFrame) {
      call.sessionId = frame.sessionId;
      const now = world.clock.now();
      call.startedAt = { byService: frame.startedAt ?? now, byDevice: now };
      patch(state, { sessionMaxSeconds: frame.maxSeconds });
      resolve(frame);
    }

    /** After a failure, `connect` shows the reason. Later frames would hide it. */
    let hasFailed = false;
    function fail(reason: string) {
      hasFailed = true;
      reject(new Error(reason));
    }

    function handleFrame(frame: LiveMonitorFrame) {
      if (call.phase === 'closed' || hasFailed) return;
      if (frame.type === 'ready') handleReady(frame);
      else if (frame.type === 'error' && call.sessionId === null)
        fail(frame.error ?? gptText('Voice failed.'));
      else handleLaterFrame(call, frame);
    }

    /** After a frame "closed", the call has ended already. Otherwise the connection was lost. */
    function handleEnd() {
      if (hasFailed) return;
      if (call.sessionId === null) return fail(gptText('Could not start GPT-Live.'));
      showError(call, gptText('Voice connection lost. Start a new call to continue.'));
      closeCall(call);
    }

    world.service.openGPTLiveSession(request, handleFrame, call.closing.signal).then(handleEnd, reject);
  });

function handleLaterFrame(call: GptLiveCall, frame: Exclude<LiveMonitorFrame, ReadyFrame>) {
  const { state, world } = call.engine;
  switch (frame.type) {
    case 'delegation':
      if (call.phase !== 'open' || call.seenDelegations.has(frame.id)) return;
      call.seenDelegations.add(frame.id);
      // The user's words may be transcribed after the delegation that they caused, and would then abort it.
      call.lastInputEndMs = Math.max(call.lastInputEndMs, frame.offsetMs ?? -Infinity);
      return void delegate(call, frame.id);
    case 'saved': {
      if (!frame.chatId) return;
      const { title = '', created = false } = state.snapshot().lastBootstrappedChat ?? {};
      return patch(state, {
        lastSavedChat: {
          chatId: frame.chatId,
          title,
          created,
          savedAt: world.clock.now(),
          messages: [],
          isLate: isReplaced(call),
        },
      });
    }
    case 'notice':
      return frame.message ? showError(call, frame.message) : undefined;
    case 'error':
      return showError(call, frame.error ?? gptText('Voice failed.'));
    case 'closed':
      // The service has ended the call, for example after its longest time. After a hang-up, `showError` does nothing.
      if (!state.snapshot().error)
        showError(call, gptText('The call has ended. Start a new one to continue.'));
      return closeCall(call);
  }
}
