/*
 * Supplies Urdu text for video and audio controls, service health alerts and the required update
 * screen. The health strings are plain text with single-brace tokens, {count} and {message},
 * rather than functions, so the tokens must stay spelled exactly as they are for a later
 * substitution to find them.
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

export default {
  video: {
    pause: 'ویڈیو روکیں',
    play: 'ویڈیو چلائیں',
    unmute: 'ویڈیو کی آواز کھولیں',
    mute: 'ویڈیو کی آواز بند کریں',
  },
  audio: { failedToLoad: 'آڈیو لوڈ نہیں ہو سکی', response: 'صوتی جواب' },
  serviceHealth: {
    featuresAffected: 'متاثرہ سہولتیں: {count}',
    someFeaturesMayHaveIssues: 'کچھ سہولتوں میں مسائل ہو سکتے ہیں',
    down: '{count} بند',
    degraded: '{count} سست',
    more: 'مزید',
    less: 'کم',
    unavailable: 'دستیاب نہیں',
    slower: 'سست',
    dismissAlert: 'انتباہ بند کریں',
    alertLabel: 'سروس کی حالت کا انتباہ: {message}',
  },
  update: {
    required: 'اپ ڈیٹ ضروری ہے',
    description: 'Marrowtide کا نیا ورژن دستیاب ہے۔ جاری رکھنے کے لیے ایپ اپ ڈیٹ کریں۔',
    updateApp: 'ایپ اپ ڈیٹ کریں',
  },
} satisfies MediaSystemCopy;
