/*
 * Maps English messages about answering questions and continuing a task to Arabic, keyed by the
 * English sentence.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * 'Could not answer the turn.' and 'This questionnaire is no longer current.' each have a longer
 * version that adds advice. These are separate entries, so a change of wording has to be made in
 * both. The 2,000 character limit is plain text in key and value, and does not follow a change to
 * the limit elsewhere.
 */
export default {
  'Complete your other answer before continuing.': 'أكمل إجابتك الأخرى قبل المتابعة.',
  'Continue the task using my answers.': 'تابع المهمة بناءً على إجاباتي.',
  'Could not answer the turn.': 'تعذّر إرسال الإجابة.',
  'Could not answer the turn. Please try again.': 'تعذّر إرسال الإجابة. حاول مرة أخرى.',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'تعذّر التأكد من توقف المهمة. تحقق من حالتها قبل إعادة المحاولة.',
  'Could not confirm your answer. Please try again.': 'تعذّر تأكيد إجابتك. حاول مرة أخرى.',
  'Please shorten your additional instructions to 2,000 characters.':
    'يُرجى اختصار تعليماتك الإضافية إلى 2,000 حرف.',
  Task: 'مهمة',
  'The turn is still finishing. Please try again.': 'لم يكتمل الرد بعد. حاول مرة أخرى.',
  'This questionnaire is no longer current.': 'لم يعد هذا الاستبيان ساريًا.',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'لم يعد هذا الاستبيان ساريًا. أعد تحميل المحادثة لرؤية آخر حالاتها.',
  'Waiting for the question. Please try again.': 'بانتظار السؤال. حاول مرة أخرى.',
  'Your answer is already being submitted.': 'إجابتك قيد الإرسال بالفعل.',
} satisfies Translation<typeof turnTexts>;
