/*
 * Provides Urdu labels for audio playback, saving and speed changes, along with their failure
 * messages.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'موسیقی',
  play: 'آڈیو چلائیں',
  pause: 'آڈیو روکیں',
  replay: 'دوبارہ چلائیں',
  seek: 'آگے پیچھے کریں',
  download: 'ڈاؤن لوڈ کریں',
  normalRate: 'عام',
  // The × sign is added here, so rate is passed without it: 1.5 becomes 1.5×.
  playbackSpeed: (rate) => `چلنے کی رفتار، فی الحال ${rate}×`,
  savedToMusic: 'آپ کے موسیقی فولڈر میں محفوظ ہو گیا۔',
  saveUnavailable: 'اس آلے پر محفوظ کرنا دستیاب نہیں۔',
  downloadFailed: 'آڈیو ڈاؤن لوڈ نہیں ہو سکی۔',
  speedFailed: 'چلنے کی رفتار نہیں بدل سکی۔',
} satisfies MediaControlsCopy;
