/*
 * Provides Hindi labels and failure messages for audio playback, speed and saving.
 */
import type { Translation } from '@/i18n/copy';
import type { getMediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'संगीत',
  play: 'ऑडियो चलाएँ',
  pause: 'ऑडियो रोकें',
  replay: 'शुरू से चलाएँ',
  seek: 'आगे-पीछे करें',
  download: 'डाउनलोड करें',
  normalRate: 'सामान्य',
  // The × sign is added here, so the rate must come without one: 1.5 gives "चलने की रफ़्तार, अभी
  // 1.5×".
  playbackSpeed: (rate) => `चलने की रफ़्तार, अभी ${rate}×`,
  savedToMusic: 'आपके संगीत फ़ोल्डर में सेव हो गया।',
  saveUnavailable: 'इस डिवाइस पर सेव नहीं किया जा सकता।',
  downloadFailed: 'ऑडियो डाउनलोड नहीं हो सका।',
  speedFailed: 'चलने की रफ़्तार नहीं बदली जा सकी।',
} satisfies Translation<typeof getMediaControlsCopy>;
