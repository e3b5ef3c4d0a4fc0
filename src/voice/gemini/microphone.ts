import { createTaskQueue } from '@/services/taskQueue';
import { patch } from '@/services/watchStores';
import type { Call, Gemini, Link } from './gemini';
import { handleMicrophoneChunk } from './uplink';

/** If the call's connection (`link`) is released meanwhile, the caller has to stop the microphone. */
export const openMicrophone = (gemini: Gemini, link: Link) =>
  gemini.world.microphone.start({
    onChunk: (chunk) => handleMicrophoneChunk(gemini, link, chunk),
    onError(error) {
      if (gemini.link !== link) return;
      // For example, a headset was unplugged. The call goes on with another microphone, or shows that it is muted.
      console.warn('[GeminiLive] Mic failed:', error);
      restartMicrophone(gemini);
    },
  });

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
  const { link, world } = gemini;
  const oldMicrophone = link?.microphone;
  await oldMicrophone?.stop();
  await world.callAudio.reassert();
  // A link that is still being opened, or a newer one, opens its own microphone.
  if (!link || !oldMicrophone || gemini.link !== link) return;
  try {
    const microphone = await openMicrophone(gemini, link);
    if (gemini.link === link) link.microphone = microphone;
    else await microphone.stop();
  } catch (error) {
    console.warn('[GeminiLive] The microphone did not come back:', error);
    if (gemini.call !== call) return;
    // The screen must not say that it is listening. When the user unmutes, `toggleMic` tries again.
    call.isMicrophoneDead = true;
    patch(gemini.state, { isMicMuted: true });
  }
}
