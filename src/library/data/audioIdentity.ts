// Generates the cover of an audio file that has none, 100 × 100 in size: a gradient with three blobs and the title's
// initials. The colours come from the file's id.

import { hashText } from '@/services/hashText';

const AUDIO_IDENTITY_HUES = [212, 258, 288, 322, 348, 14, 32, 168, 188, 232, 272, 302] as const;

const hsl = (hue: number, saturation: number, lightness: number) =>
  `hsl(${hue % 360}, ${saturation}%, ${lightness}%)`;

const MODES = {
  light: {
    gradient: (hue: number) => [hsl(hue, 58, 80), hsl(hue + 34, 54, 62)] as const,
    blob: (hue: number, index: number) => ({
      color: hsl(hue, 78, 70 + 5 * index),
      opacity: 0.52 - 0.09 * index,
    }),
    monogram: 'hsla(0, 0%, 12%, 0.5)',
  },
  dark: {
    gradient: (hue: number) => [hsl(hue, 45, 22), hsl(hue + 34, 52, 10)] as const,
    blob: (hue: number, index: number) => ({
      color: hsl(hue, 72, 52 + 6 * index),
      opacity: 0.5 - 0.09 * index,
    }),
    monogram: 'hsla(0, 0%, 100%, 0.62)',
  },
};

/** Returns a fraction from 0 to 1. The seed has only four bytes; more are derived from it. */
const fractionFrom = (seed: number, index: number) =>
  ((index < 4 ? seed >>> (8 * index) : hashText(`${seed}:${index}`)) & 255) / 255;

const initialsOf = (title: string | null) =>
  (title?.match(/[\p{L}\p{N}]+/gu) ?? [])
    .slice(0, 2)
    .map((word) => [...word][0])
    .join('')
    .toUpperCase();

export function audioIdentity({ id, title }: { id: string; title: string | null }, mode: 'light' | 'dark') {
  const seed = hashText(id || title || 'audio');
  const hue = AUDIO_IDENTITY_HUES[seed % AUDIO_IDENTITY_HUES.length] ?? AUDIO_IDENTITY_HUES[0];
  const { gradient, blob, monogram } = MODES[mode];
  return {
    gradient: gradient(hue),
    blobs: [0, 1, 2].map((index) => ({
      cx: 8 + fractionFrom(seed, index) * 84,
      cy: 8 + fractionFrom(seed, index + 3) * 84,
      r: 34 + fractionFrom(seed, index + 9) * 30,
      ...blob(360 + hue + (index - 1) * 24 + Math.round(fractionFrom(seed, index + 6) * 16) - 8, index),
    })),
    monogram,
    initials: initialsOf(title),
  };
}
