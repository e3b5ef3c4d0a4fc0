import { patch } from '@/services/watchStores';
import { closeCall, gptText, isOvertaken, showError } from './callLife';
import { delegate } from './delegate';
import type { GptLiveCall } from './gptLive';
import type { GptLiveSessionRequest } from './gptLiveApi';
import type { LiveMonitorFrame, ReadyFrame } from './monitorFrames';

/** Asks the service for the call, and gives its answer. The stream stays open, and the call ends with it. */
export const openMonitor = (call: GptLiveCall, request: GptLiveSessionRequest) =>
  new Promise<ReadyFrame>((resolve, reject) => {
    const { state, world } = call.engine;

    function takeReady(frame: ReadyFrame) {
      call.sessionId = frame.sessionId;
      const here = world.clock.now();
      call.startedAt = { there: frame.startedAt ?? here, here };
      patch(state, { sessionMaxSeconds: frame.maxSeconds });
      resolve(frame);
    }

    /** From here on `connect` closes the call: an end that follows at once must not hide the reason. */
    let hasFailed = false;
    function fail(reason: string) {
      hasFailed = true;
      reject(new Error(reason));
    }

    function takeFrame(frame: LiveMonitorFrame) {
      if (call.phase === 'closed' || hasFailed) return;
      if (frame.type === 'ready') takeReady(frame);
      else if (frame.type === 'error' && call.sessionId === null)
        fail(frame.error ?? gptText('Voice failed.'));
      else takeNews(call, frame);
    }

    /** However politely: a call that the service ends has heard so before, by its last frame. */
    function takeEnd() {
      if (hasFailed) return;
      if (call.sessionId === null) return fail(gptText('Could not start GPT-Live.'));
      showError(call, gptText('Voice connection lost. Start a new call to continue.'));
      closeCall(call);
    }

    world.service.openGPTLiveSession(request, takeFrame, call.life.signal).then(takeEnd, reject);
  });

function takeNews(call: GptLiveCall, frame: Exclude<LiveMonitorFrame, ReadyFrame>) {
  const { state, world } = call.engine;
  switch (frame.type) {
    case 'delegation':
      if (call.phase !== 'open' || call.seenDelegations.has(frame.id)) return;
      call.seenDelegations.add(frame.id);
      // The words that it answers may be transcribed after it, and must not pass for a new question.
      if (call.lastInputEndMs === -Infinity) call.lastInputEndMs = frame.offsetMs ?? -Infinity;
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
          isLate: isOvertaken(call),
        },
      });
    }
    case 'notice':
      return frame.message ? showError(call, frame.message) : undefined;
    case 'error':
      return showError(call, frame.error ?? gptText('Voice failed.'));
    case 'closed':
      return closeCall(call);
  }
}
