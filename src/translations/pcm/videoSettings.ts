/*
 * Nigerian Pidgin labels for the video generation settings, with two small functions that build
 * the length and waiting-time texts.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'Video settings',
  close: 'Close video settings',
  duration: 'How long',
  // The unit word is fixed, so 8 gives "8 seconds".
  seconds: (count) => `${count} seconds`,
  resolution: 'Resolution',
  fullHd: 'Full HD',
  nativeTier: 'Native tier',
  ultraHd: 'Ultra HD',
  aspectRatio: 'Aspect ratio',
  generateAudio: 'Make audio',
  includeAudio: 'Put audio inside the video',
  // The time is placed after the colon unchanged, so it must arrive already formatted with its
  // unit.
  estimatedTime: (time) => `E go take like: ${time}`,
  generate: 'Make video',
  disabledByPolicy: 'Your company policy don off video generation.',
} satisfies Translation<typeof getVideoSettingsCopy>;
