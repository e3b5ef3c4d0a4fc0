/*
 * Puts the messages about the outcome of a canvas edit into Arabic: applied, already applied,
 * without effect, rejected or incomplete. The English message itself is the key, so there is no
 * separate identifier.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * A key must equal the English message to the character, including dashes and full stops; when the
 * message is reworded, its key has to change here too. Both messages about an incomplete rewrite
 * also say that the previous version was kept, which a new translation must preserve.
 */
export default {
  'Canvas patch was already applied.': 'سبق تطبيق تعديل لوحة العمل.',
  'Canvas patch did not change the document.': 'لم يغيّر تعديل لوحة العمل المستند.',
  'Canvas update was already applied.': 'سبق تطبيق تحديث لوحة العمل.',
  'Canvas update did not change the document.': 'لم يغيّر تحديث لوحة العمل المستند.',
  'Canvas document update was already applied.': 'سبق تطبيق تحديث مستند لوحة العمل.',
  'Canvas document update did not change the document.': 'لم يغيّر تحديث مستند لوحة العمل شيئًا فيه.',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'رُفض تحديث مستند لوحة العمل، إذ كان المحتوى مرمّزًا مرتين وكان سيكتب محارف هروب في المستند بدلًا من فواصل الأسطر.',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    'تبدو إعادة الكتابة في لوحة العمل ناقصة، فأبقينا النسخة السابقة. اطلب مجددًا لإعادة المحاولة.',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    'تبدو إعادة الكتابة في لوحة العمل مبتورة (انقطع البث في أثنائها)، فأبقينا النسخة السابقة. اطلب مجددًا لإعادة المحاولة.',
  'Full rewrite applied.': 'طُبّقت إعادة الكتابة كاملة.',
} satisfies Translation<typeof canvasEditTexts>;
