/*
 * Names the modes of a conversation in Nepali. Build and deck also get a hint, since their
 * one-word labels do not say what comes out: a site, app or working prototype for the first,
 * slides made from the conversation for the second.
 */
import type { Translation } from '@/i18n/copy';
import type { getModeLabelsCopy } from '@/models/modes/modeLabels.copy';

export default {
  title: 'मोड',
  browseAll: 'सबै मोडेल हेर्नुहोस्',
  forThisMessage: 'यो सन्देशका लागि',
  chat: 'च्याट',
  thinking: 'सोचविचार',
  plan: 'योजना बनाउनुहोस्',
  image: 'तस्बिर',
  video: 'भिडियो',
  music: 'सङ्गीत',
  speech: 'आवाज',
  research: 'अनुसन्धान',
  build: 'निर्माण',
  deck: 'प्रस्तुति',
  buildHint: 'साइट, एप वा चल्ने प्रोटोटाइप',
  deckHint: 'यो कुराकानीबाट बनेका स्लाइड',
} satisfies Translation<typeof getModeLabelsCopy>;
