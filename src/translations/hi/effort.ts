/*
 * Hindi text for choosing how much effort goes into each answer. The level keys tie labels to
 * hints, so those two groups must cover the same levels. Notices exist just for quality and
 * balanced, next to the shared button texts gotIt and dismiss.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

export default {
  title: 'मेहनत का स्तर',
  subtitle: 'हर जवाब पर कितनी मेहनत की जाए?',
  labels: {
    savings: 'बचत',
    balanced: 'संतुलित',
    quality: 'क्वालिटी',
    custom: 'कस्टम',
  },
  hints: {
    savings: 'हल्के और तेज़ मॉडल, सबसे कम खर्च',
    balanced: 'रोज़ के काम के लिए काबिल मॉडल',
    quality: 'सबसे कठिन कामों के लिए सबसे ताकतवर मॉडल',
    custom: 'आपके चुने हुए मॉडल',
  },
  notice: {
    quality: {
      title: 'क्वालिटी स्तर चालू है',
      body: 'जवाब सबसे ताकतवर मॉडल देते हैं। इनमें ज़्यादा समय लगता है और आपका कोटा ज़्यादा खर्च होता है।',
    },
    balanced: {
      title: 'संतुलित स्तर चालू है',
      body: 'जवाब रोज़ के मॉडल देते हैं, और ज़रूरत पड़ने पर ज़्यादा ताकतवर मॉडल काम सँभालता है।',
    },
    gotIt: 'ठीक है',
    dismiss: 'सूचना हटाएँ',
  },
  routes: {
    // मॉडल reads the same in singular and plural, so 1 gives "1 मॉडल" and 6 gives "6 मॉडल".
    count: (count) => `${count} मॉडल`,
  },
} satisfies Translation<typeof getEffortCopy>;
