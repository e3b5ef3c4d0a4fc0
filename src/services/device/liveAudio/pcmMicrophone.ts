/*
 * Streams microphone audio from the native recorder to the caller's `onChunk`. `start` registers
 * the error and audio callbacks before recording begins, and hands out `stop` only after
 * everything has succeeded. A failure on the way runs the same `stop` before it reaches the
 * caller.
 */
import { SPEECH_CHANNELS, SPEECH_SAMPLE_RATE } from '../media/speech';
import { loadAudioApi } from './audioApi';
import { SAMPLES_PER_CHUNK, toChunk } from './pcmChunks';
import type { PcmMicrophone } from './pcmMicrophone.types';

/**
 * Some recorder calls report failure in their result. Throwing it leads to the cleanup in `start`.
 */
function throwIfFailed(result: { status: string; message?: string }) {
  if (result.status === 'error') throw new Error(result.message);
}

export const pcmMicrophone: PcmMicrophone = {
  isAvailable: () => loadAudioApi() !== null,

  async start(options) {
    const api = loadAudioApi();
    if (!api) throw new Error('This build has no live microphone');
    const native = new api.AudioRecorder();
    const format = {
      sampleRate: SPEECH_SAMPLE_RATE,
      channelCount: SPEECH_CHANNELS,
      bufferLength: SAMPLES_PER_CHUNK,
    };

    async function stop() {
      // A rejection is ignored here, so that the callbacks are still removed.
      await native.stop().catch(() => {});
      native.clearOnAudioReady();
      native.clearOnError();
    }

    try {
      native.onError(({ message }) => options.onError(new Error(message)));
      throwIfFailed(
        native.onAudioReady(format, ({ buffer, numFrames }) =>
          options.onChunk(toChunk(buffer.getChannelData(0).subarray(0, numFrames))),
        ),
      );
      throwIfFailed(await native.start());
    } catch (error) {
      await stop();
      throw error;
    }
    return { stop };
  },
};
