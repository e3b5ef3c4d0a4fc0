/*
 * Words the effort levels in Nepali, with a label and a hint under the same four keys: savings,
 * balanced, quality and custom.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

/**
 * Under notice, just quality and balanced have a title and body; gotIt and dismiss sit beside them
 * as plain strings.
 */
export default {
  title: 'मिहिनेतको तह',
  subtitle: 'हरेक जवाफमा कति मिहिनेत गर्ने?',
  labels: {
    savings: 'बचत',
    balanced: 'सन्तुलित',
    quality: 'गुणस्तर',
    custom: 'कस्टम',
  },
  hints: {
    savings: 'हल्का र छिटा मोडेल, सबैभन्दा कम खर्च',
    balanced: 'दैनिक कामका लागि सक्षम मोडेल',
    quality: 'सबैभन्दा गाह्रा कामका लागि उत्कृष्ट मोडेल',
    custom: 'तपाईं आफैँले छानेका मोडेल',
  },
  notice: {
    quality: {
      title: 'गुणस्तर तह सक्रिय छ',
      body: 'जवाफ उत्कृष्ट मोडेलले दिन्छन्। यसमा बढी समय लाग्छ र तपाईंको कोटा बढी खर्च हुन्छ।',
    },
    balanced: {
      title: 'सन्तुलित तह सक्रिय छ',
      body: 'जवाफ दैनिक मोडेलले दिन्छन्, चाहिँदा अझ सक्षम मोडेलले काम सम्हाल्छ।',
    },
    gotIt: 'बुझेँ',
    dismiss: 'सूचना हटाउनुहोस्',
  },
  routes: {
    // 3 gives “3 मोडेल”; the noun needs no plural form.
    count: (count) => `${count} मोडेल`,
  },
} satisfies Translation<typeof getEffortCopy>;
