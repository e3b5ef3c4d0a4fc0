/*
 * Labels the progress and thinking display of a task in Nepali, including the phases of drafting a
 * plan.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'सोच्दै छ',
  working: 'काम हुँदै छ',
  // Uses digits for one as well, giving “1 चरण”, unlike ran in narration.ts, which spells it out.
  count: (count) => `${count} चरण`,
  thought: 'सोचविचार',
  showThinking: 'सोचविचार देखाउनुहोस्',
  showAllThinking: 'पूरै सोचविचार देखाउनुहोस्',
  showLess: 'कम देखाउनुहोस्',
  draftPhases: {
    plan_context: 'तपाईंको सन्दर्भ जुटाइँदै छ',
    plan_questions: 'केही छोटा प्रश्नले मद्दत गर्छ कि भनी हेरिँदै छ',
    plan_drafting: 'तपाईंको योजना बन्दै छ',
  },
} satisfies Translation<typeof getTurnToolsCopy>;
