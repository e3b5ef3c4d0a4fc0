/*
 * Holds Hindi labels for the assistant's thinking and work steps, including three phases of
 * drafting a plan.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'सोच रहा है',
  working: 'काम चल रहा है',
  // चरण has the same form for one and many, so 1 gives “1 चरण” and 4 gives “4 चरण”.
  count: (count) => `${count} चरण`,
  thought: 'सोच-विचार',
  showThinking: 'सोच-विचार दिखाएँ',
  showAllThinking: 'पूरा सोच-विचार दिखाएँ',
  showLess: 'कम दिखाएँ',
  draftPhases: {
    plan_context: 'आपका संदर्भ जुटाया जा रहा है',
    plan_questions: 'देख रहे हैं कि कुछ छोटे सवालों से मदद मिलेगी या नहीं',
    plan_drafting: 'आपका प्लान बन रहा है',
  },
} satisfies Translation<typeof getTurnToolsCopy>;
