/*
 * Tells the user in Nepali how to steer music generation through the prompt, since length, tempo
 * and style have no settings of their own.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // The leading space matters because hint puts its argument straight after लम्बाइ. With 30
  // seconds the joined text reads “लम्बाइ (यो मोडेलमा करिब 30 सेकेन्डसम्म), लय…”.
  limit: (seconds) => ` (यो मोडेलमा करिब ${seconds} सेकेन्डसम्म)`,
  // The tags [Verse] and [Chorus] stay in English because the user has to type them that way.
  hint: (limit) =>
    `लम्बाइ${limit}, लय, स्केल, शैली र गायन कि वाद्य मात्र भन्ने कुरा आफ्नो प्रम्प्टमै लेख्नुहोस् (जस्तै “जोसिलो इन्स्ट्रुमेन्टल लो-फाई लुप, 90 BPM”)। Lyria मा यिनका छुट्टै सेटिङ छैनन् — यसले MP3 दिन्छ। खास शब्द गाउन लगाउन तिनलाई [Verse] / [Chorus] ट्यागमुनि लेख्नुहोस्। वास्तविक गीत, कलाकार वा ब्यान्डको नाम नलिनुहोस्: Google ले त्यस्ता अनुरोध अस्वीकार गर्छ।`,
  generate: 'सङ्गीत बनाउनुहोस्',
  disabledByPolicy: 'तपाईंको संस्थाको नीतिले सङ्गीत बनाउन रोकेको छ।',
} satisfies Translation<typeof getMusicSettingsCopy>;
