import { useEffect } from 'react';
import { callApi } from '@/services/callApi';
import { createStore, useStore } from '@/services/createStore';
import { openSound } from '@/services/device/media/sound';
import type { Sound } from '@/services/device/media/sound.types';
import { asText } from '@/services/parse';
import { apiPath } from '@/services/requests';

export type PreviewStatus = 'idle' | 'loading' | 'playing';

/** A sample is known by its voice, unless it has a `key`: a persona's sounds as its `style` says. */
export type VoiceSample = { voice: string; key?: string; style?: string };

const UNAVAILABLE = 'Preview unavailable';

/** The app has one player, so that a sample stops whichever played before. */
const current = createStore<{ key: string; status: PreviewStatus } | null>(null);
const addresses = new Map<string, string>();
let sound: Sound | null = null;
let generation = 0;
let users = 0;

async function fetchVoicePreviewUrl({ voice, style }: VoiceSample) {
  const answer = await callApi(apiPath`voice/preview`, {
    query: { voice, style: style || undefined },
    fallbackMessage: UNAVAILABLE,
  });
  const url = asText(answer.url);
  if (!url) throw new Error(UNAVAILABLE);
  return url;
}

export function stopVoicePreview() {
  generation++;
  sound?.unload();
  sound = null;
  current.set(null);
}

/** Stops the sample if it is the one that plays. The last press wins, however slowly an earlier one loads. */
export async function playVoicePreview(sample: VoiceSample) {
  const { voice, key = voice, style = '' } = sample;
  const before = current.snapshot();
  stopVoicePreview();
  if (before?.key === key && before.status === 'playing') return;

  const mine = generation;
  const isOvertaken = () => generation !== mine;
  // By what is heard and not by the key: an edited persona sounds different.
  const heard = `${voice} ${style}`;
  function fail(error: unknown) {
    if (isOvertaken()) return;
    console.warn('[VoicePreview] preview failed', error);
    // The address may have expired.
    addresses.delete(heard);
    stopVoicePreview();
  }

  current.set({ key, status: 'loading' });
  try {
    const uri = addresses.get(heard) ?? (await fetchVoicePreviewUrl(sample));
    addresses.set(heard, uri);
    if (isOvertaken()) return;
    sound = openSound(
      { uri },
      {
        start: { positionMs: 0, isPlaying: true },
        rate: 1,
        onStatus: ({ hasFinished }) => hasFinished && !isOvertaken() && stopVoicePreview(),
        onError: fail,
      },
    );
    await sound.loaded;
    if (!isOvertaken()) current.set({ key, status: 'playing' });
  } catch (error) {
    fail(error);
  }
}

function holdPlayer() {
  users++;
  return () => {
    if (--users === 0) stopVoicePreview();
  };
}

/** How one sample stands. The player stops when the last button that asks has gone. */
export function useVoicePreview(key: string): PreviewStatus {
  useEffect(holdPlayer, []);
  return useStore(current, (preview) => (preview?.key === key ? preview.status : 'idle'));
}
