import { PLAYER_SAMPLE_RATE, type PlayerOptions, type PlayerOutput } from './pcmPlayer.types';

/** After a silence, sound starts with this delay, so that the next piece may arrive a little late. */
const LEAD_SAMPLES = 0.06 * PLAYER_SAMPLE_RATE;
/** The audio thread is slightly ahead of the time that it reports. */
const MARGIN_SAMPLES = 0.005 * PLAYER_SAMPLE_RATE;
const LEVEL_INTERVAL_MS = 50;
const SILENCE_DB = -80;

/** Plays pieces of sound without gaps. Positions are in samples, so that rounding errors can't add up. */
export function createPcmQueue(
  context: AudioContext,
  { onLevel }: PlayerOptions,
): Omit<PlayerOutput, 'echoCancellation'> {
  const analyser = context.createAnalyser();
  const gain = context.createGain();
  const latestSamples = new Float32Array(1024);
  analyser.fftSize = latestSamples.length;
  analyser.connect(gain);
  gain.connect(context.destination);

  const pieces: { source: AudioBufferSourceNode; end: number }[] = [];
  const loudness = { volume: 1, extraGain: 1 };
  let meter: ReturnType<typeof setInterval> | undefined;

  const position = () => Math.round(context.currentTime * PLAYER_SAMPLE_RATE);

  function dropPlayed() {
    const now = position();
    while (pieces[0] && pieces[0].end < now) pieces.shift()?.source.disconnect();
  }

  function stop() {
    for (const { source } of pieces.splice(0)) {
      source.stop();
      source.disconnect();
    }
    clearInterval(meter);
    if (meter !== undefined) onLevel?.(0);
    meter = undefined;
  }

  function measure() {
    dropPlayed();
    if (pieces.length === 0) return stop();
    analyser.getFloatTimeDomainData(latestSamples);
    const peak = latestSamples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
    // Converts the peak to a level between 0 (-80 dB) and 1.
    onLevel?.(Math.max(0, 1 - (20 * Math.log10(peak)) / SILENCE_DB) ** 2);
  }

  function setLoudness(change: Partial<typeof loudness>) {
    Object.assign(loudness, change);
    gain.gain.value = loudness.volume * loudness.extraGain;
  }

  return {
    play(bytes) {
      const samples = toSamples(bytes);
      if (samples.length === 0) return;
      const buffer = context.createBuffer(1, samples.length, PLAYER_SAMPLE_RATE);
      buffer.copyToChannel(samples, 0);
      const source = context.createBufferSource();
      source.buffer = buffer;
      source.connect(analyser);

      dropPlayed();
      const now = position();
      const end = pieces.at(-1)?.end ?? 0;
      // The new piece directly follows one that is still playing.
      const start = end >= now + MARGIN_SAMPLES ? end : now + LEAD_SAMPLES;
      source.start(start / PLAYER_SAMPLE_RATE);
      pieces.push({ source, end: start + samples.length });
      if (context.state !== 'running') void context.resume().catch(() => {});
      if (onLevel) meter ??= setInterval(measure, LEVEL_INTERVAL_MS);
    },
    stop,
    setVolume: (volume) => setLoudness({ volume }),
    setMakeUpGain: (decibels) => setLoudness({ extraGain: 10 ** (decibels / 20) }),
    close() {
      stop();
      void context.close().catch(() => {});
    },
  };
}

function toSamples(bytes: Uint8Array) {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const samples = new Float32Array(bytes.length >> 1);
  for (let at = 0; at < samples.length; at++) samples[at] = view.getInt16(at * 2, true) / 0x8000;
  return samples;
}
