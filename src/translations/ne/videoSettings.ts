/*
 * Supplies the Nepali wording for a video settings panel, as fixed labels plus two functions that
 * set a caller's value inside a phrase.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'भिडियो सेटिङ',
  close: 'भिडियो सेटिङ बन्द गर्नुहोस्',
  duration: 'अवधि',
  // The noun does not change with number: 1 gives “1 सेकेन्ड” and 8 gives “8 सेकेन्ड”.
  seconds: (count) => `${count} सेकेन्ड`,
  resolution: 'रिजोलुसन',
  fullHd: 'फुल HD',
  nativeTier: 'मूल तह',
  ultraHd: 'अल्ट्रा HD',
  aspectRatio: 'आकार अनुपात',
  generateAudio: 'अडियो बनाउनुहोस्',
  includeAudio: 'भिडियोमा आवाज पनि राख्नुहोस्',
  // Nothing is formatted here, so time must arrive with its unit already in it.
  estimatedTime: (time) => `बन्न लाग्ने अनुमानित समय: ${time}`,
  generate: 'भिडियो बनाउनुहोस्',
  disabledByPolicy: 'तपाईंको संस्थाको नीतिले भिडियो बनाउन रोकेको छ।',
} satisfies Translation<typeof getVideoSettingsCopy>;
