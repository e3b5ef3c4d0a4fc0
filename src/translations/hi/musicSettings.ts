/*
 * Builds the Hindi guidance for music generation, which tells users to put length, tempo and style
 * in the prompt.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // Starts with a space because `hint` inserts its argument directly after "लंबाई": 30 seconds
  // gives "लंबाई (इस मॉडल में करीब 30 सेकंड तक)".
  limit: (seconds) => ` (इस मॉडल में करीब ${seconds} सेकंड तक)`,
  hint: (limit) =>
    `लंबाई${limit}, टेंपो, स्केल, शैली और गायन हो या सिर्फ़ वाद्य, यह सब अपने प्रॉम्प्ट में बताएँ (जैसे “एक जोशीला इंस्ट्रुमेंटल लो-फ़ाई लूप, 90 BPM”)। Lyria में इनकी अलग सेटिंग नहीं है — वह MP3 देता है। खास बोल गवाने हों, तो उन्हें [Verse] / [Chorus] टैग के नीचे लिखें। किसी असली गाने, कलाकार या बैंड का नाम न लें: Google ऐसे अनुरोध ठुकरा देता है।`,
  generate: 'संगीत बनाएँ',
  disabledByPolicy: 'आपके संगठन की नीति के तहत संगीत बनाना बंद है।',
} satisfies Translation<typeof getMusicSettingsCopy>;
