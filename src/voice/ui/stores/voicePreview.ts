import { useEffect } from 'react';
import { callApi } from '@/services/callApi';
import { createStore, useStore } from '@/services/createStore';
import { openSound } from '@/services/device/media/sound';
import type { Sound } from '@/services/device/media/sound.types';
import { asText } from '@/services/parse';
import { apiPath } from '@/services/requests';

export type PreviewStatus = 'idle' | 'loading' | 'playing';

/** A persona's sample also depends on `style`, and has its own `key`. */
export type VoiceSample = { voice: string; key?: string; style?: string };

const UNAVAILABLE = 'Preview unavailable';

/** All samples share one player, so a new one stops the previous one. */
const current = createStore<{ key: string; status: PreviewStatus } | null>(null);
const addresses = new Map<string, string>();
let sound: Sound | null = null;
/** Increased when the player stops, so that a sample that is still loading doesn't start. */
let generation = 0;
let mountedComponents = 0;

async function fetchVoicePreviewUrl({ voice, style }: VoiceSample) {
  const response = await callApi(apiPath`voice/preview`, {
    query: { voice, style: style || undefined },
    fallbackMessage: UNAVAILABLE,
  });
  const url = asText(response.url);
  if (!url) throw new Error(UNAVAILABLE);
  return url;
}

export function stopVoicePreview() {
  generation++;
  sound?.unload();
  sound = null;
  current.set(null);
}

/** Plays a sample, or stops it if it is playing. */
export async function toggleVoicePreview(sample: VoiceSample) {
  const { voice, key = voice, style = '' } = sample;
  const before = current.snapshot();
  stopVoicePreview();
  if (before?.key === key && before.status === 'playing') return;

  const thisGeneration = generation;
  const isReplaced = () => generation !== thisGeneration;
  // An edited persona keeps its `key` but sounds different.
  const soundKey = `${voice} ${style}`;
  function fail(error: unknown) {
    if (isReplaced()) return;
    console.warn('[VoicePreview] preview failed', error);
    // The address may have expired.
    addresses.delete(soundKey);
    stopVoicePreview();
  }

  current.set({ key, status: 'loading' });
  try {
    const uri = addresses.get(soundKey) ?? (await fetchVoicePreviewUrl(sample));
    addresses.set(soundKey, uri);
    if (isReplaced()) return;
    sound = openSound(
      { uri },
      {
        start: { positionMs: 0, isPlaying: true },
        rate: 1,
        onStatus: ({ hasFinished }) => hasFinished && !isReplaced() && stopVoicePreview(),
        onError: fail,
      },
    );
    await sound.loaded;
    if (!isReplaced()) current.set({ key, status: 'playing' });
  } catch (error) {
    fail(error);
  }
}

function countComponent() {
  mountedComponents++;
  return () => {
    if (--mountedComponents === 0) stopVoicePreview();
  };
}

/** The player stops when the last component with this hook is unmounted. */
export function useVoicePreview(key: string): PreviewStatus {
  useEffect(countComponent, []);
  return useStore(current, (preview) => (preview?.key === key ? preview.status : 'idle'));
}
