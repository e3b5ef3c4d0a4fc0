/*
 * Bengali labels for a turn's activity: thinking, step counts and the phases of drafting a plan.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'ভাবছে',
  working: 'কাজ চলছে',
  // Uses the same word for a step, ধাপ, as narration.ts, so both describe the same unit: 4 gives
  // "4টি ধাপ".
  count: (count) => `${count}টি ধাপ`,
  thought: 'ভাবনা',
  showThinking: 'ভাবনা দেখান',
  showAllThinking: 'পুরো ভাবনা দেখান',
  showLess: 'কম দেখান',
  draftPhases: {
    plan_context: 'আপনার প্রসঙ্গ সংগ্রহ করা হচ্ছে',
    plan_questions: 'কয়েকটি ছোট প্রশ্নে সুবিধা হবে কি না দেখা হচ্ছে',
    plan_drafting: 'আপনার প্ল্যান তৈরি হচ্ছে',
  },
} satisfies Translation<typeof getTurnToolsCopy>;
