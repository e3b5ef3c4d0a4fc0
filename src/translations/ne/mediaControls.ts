/*
 * Labels audio playback, speed and saving in Nepali, including messages for failed downloads.
 */
import type { Translation } from '@/i18n/copy';
import type { getMediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'सङ्गीत',
  play: 'अडियो बजाउनुहोस्',
  pause: 'अडियो रोक्नुहोस्',
  replay: 'सुरुदेखि बजाउनुहोस्',
  seek: 'अगाडि-पछाडि सार्नुहोस्',
  download: 'डाउनलोड गर्नुहोस्',
  normalRate: 'सामान्य',
  // The current rate is part of the label: 1.5 gives “बज्ने गति, अहिले 1.5×”.
  playbackSpeed: (rate) => `बज्ने गति, अहिले ${rate}×`,
  savedToMusic: 'तपाईंको सङ्गीत फोल्डरमा सेभ भयो।',
  saveUnavailable: 'यो डिभाइसमा सेभ गर्न मिल्दैन।',
  downloadFailed: 'अडियो डाउनलोड गर्न सकिएन।',
  speedFailed: 'बज्ने गति बदल्न सकिएन।',
} satisfies Translation<typeof getMediaControlsCopy>;
