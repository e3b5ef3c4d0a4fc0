import { SPEECH_CHANNELS } from '../media/speech';
import { createChunker } from './pcmChunks';
import type { PcmMicrophone } from './pcmMicrophone.types';

/** Runs on the audio thread, and sends the samples to the page a few dozen times a second. */
const TAP = `registerProcessor('microphone-tap', class extends AudioWorkletProcessor {
  heard = [];
  process([[samples]]) {
    if (samples) this.heard.push(samples.slice());
    if (this.heard.length === 8) this.port.postMessage(this.heard.splice(0));
    return true;
  }
});`;

export const pcmMicrophone: PcmMicrophone = {
  isAvailable: () => typeof AudioWorkletNode === 'function',

  async start(options) {
    const stream = await navigator.mediaDevices.getUserMedia({
      audio: { channelCount: SPEECH_CHANNELS, echoCancellation: true, noiseSuppression: true },
    });
    // Uses the device's sample rate, because some browsers can't connect a microphone to a context with another one.
    const context = new AudioContext();
    const chunker = createChunker(context.sampleRate, options);
    let isOn = true;

    async function stop() {
      if (!isOn) return;
      isOn = false;
      for (const track of stream.getTracks()) track.stop();
      chunker.flush();
      await context.close().catch(() => {});
    }

    try {
      await context.audioWorklet.addModule(`data:text/javascript,${encodeURIComponent(TAP)}`);
      const tap = new AudioWorkletNode(context, 'microphone-tap');
      tap.port.onmessage = ({ data }: MessageEvent<Float32Array[]>) => {
        if (isOn) for (const samples of data) chunker.add(samples);
      };
      // The tap is silent, but browsers are only sure to run nodes that lead to the speakers.
      context.createMediaStreamSource(stream).connect(tap).connect(context.destination);
      for (const track of stream.getTracks())
        track.onended = () => options.onError(new Error('The microphone has gone'));
      void context.resume().catch(() => {});
    } catch (error) {
      await stop();
      throw error;
    }
    return { stop };
  },
};
