import { createTaskQueue } from '@/services/taskQueue';
import { patch } from '@/services/watchStores';
import type { Call, Gemini } from './gemini';
import { handleMicrophoneChunk } from './uplink';

/** If the call ends meanwhile, the caller has to stop the microphone. */
export function openMicrophone(gemini: Gemini, call: Call) {
  let hasWorked = false;
  return gemini.world.microphone.start({
    onChunk(chunk) {
      hasWorked = true;
      handleMicrophoneChunk(gemini, call, chunk);
    },
    onError(error) {
      if (gemini.call !== call) return;
      console.warn('[GeminiLive] Mic failed:', error);
      // For example, a headset was unplugged, and the call goes on with another microphone. One that fails before it has
      // sent any sound isn't restarted, as it would fail again and again.
      if (hasWorked) restartMicrophone(gemini);
      else showAsMuted(gemini, call);
    },
  });
}

/** The screen must not say that it is listening. When the user unmutes, `toggleMic` tries again. */
function showAsMuted({ state }: Gemini, call: Call) {
  call.isMicrophoneDead = true;
  patch(state, { isMicMuted: true });
}

/** The phone's alarm clock may interrupt the call again during a restart, so restarts run one at a time. */
const oneAtATime = createTaskQueue();

/** After an interruption, the old microphone stays silent, so this opens a new one. */
export function restartMicrophone(gemini: Gemini) {
  const { call } = gemini;
  if (!call) return;
  call.isMicrophoneDead = false;
  void oneAtATime(() => replaceMicrophone(gemini, call));
}

async function replaceMicrophone(gemini: Gemini, call: Call) {
  const oldMicrophone = call.microphone;
  await oldMicrophone?.stop();
  await gemini.world.callAudio.reassert();
  // The call's first link opens the microphone itself.
  if (!oldMicrophone || gemini.call !== call) return;
  try {
    const microphone = await openMicrophone(gemini, call);
    if (gemini.call === call) call.microphone = microphone;
    else await microphone.stop();
  } catch (error) {
    console.warn('[GeminiLive] The microphone did not come back:', error);
    if (gemini.call === call) showAsMuted(gemini, call);
  }
}
