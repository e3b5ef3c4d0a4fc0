/*
 * Provides Nepali text for the composer's tools sheet and its planning choices. The keys off, auto
 * and thorough appear in both planLabels and planBlurbs, so a new choice needs an entry in each.
 */
import type { getComposerToolsSheetCopy } from '@/chat/composer/tools/composerToolsSheet.copy';
import type { Translation } from '@/i18n/copy';

export default {
  composer: 'सन्देश',
  sendingWith: 'सँगै पठाइने',
  add: 'थप्नुहोस्',
  open: 'खोल्नुहोस्',
  done: 'भयो',
  beforeIPlan: 'योजना बनाउनुअघि',
  yourContexts: 'तपाईंका सन्दर्भ',
  yourMeetings: 'तपाईंका मिटिङ',
  favoritesAndYours: 'मनपर्ने र तपाईंका',
  noRecipesTitle: 'अहिलेसम्म कुनै रेसिपी छैन',
  // Three connected reads "3 जोडिएको".
  connected: (count) => `${count} जोडिएको`,
  // Uses the same pattern for those still pending.
  pending: (count) => `${count} बाँकी`,
  planLabels: {
    off: 'कहिल्यै होइन',
    auto: 'आवश्यक पर्दा',
    thorough: 'विस्तारमा',
  },
  planBlurbs: {
    off: 'तुरुन्तै मस्यौदा बन्छ। हरेक अड्कल अनुमानका रूपमा देखिन्छ।',
    auto: 'तपाईंका सन्दर्भ, मिटिङ र फाइलमा जवाफ नभेटिने कुरा मात्र।',
    thorough: 'धेरै प्रश्न, अझ सटीक योजना। बारम्बार गरिने कामका लागि उत्तम।',
  },
} satisfies Translation<typeof getComposerToolsSheetCopy>;
