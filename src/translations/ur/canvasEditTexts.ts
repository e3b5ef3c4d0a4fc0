/*
 * Urdu text for the outcome of an edit to a canvas document, keyed by the full English message.
 * Patch, update and document update each have an 'already applied' and a 'did not change' result;
 * the first means the edit is in place, the second that it had no effect.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Both rewrite warnings end the same way, with the previous version kept, but differ in cause: one
 * looks incomplete, the other lost its stream midway. Dashes and brackets in the long keys are
 * part of the key text.
 */
export default {
  'Canvas patch was already applied.': 'کینوس کی ترمیم پہلے ہی لاگو ہو چکی ہے۔',
  'Canvas patch did not change the document.': 'کینوس کی ترمیم سے دستاویز نہیں بدلی۔',
  'Canvas update was already applied.': 'کینوس کی اپ ڈیٹ پہلے ہی لاگو ہو چکی ہے۔',
  'Canvas update did not change the document.': 'کینوس کی اپ ڈیٹ سے دستاویز نہیں بدلی۔',
  'Canvas document update was already applied.': 'کینوس دستاویز کی اپ ڈیٹ پہلے ہی لاگو ہو چکی ہے۔',
  'Canvas document update did not change the document.': 'کینوس دستاویز کی اپ ڈیٹ سے دستاویز نہیں بدلی۔',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'کینوس دستاویز کی اپ ڈیٹ مسترد ہو گئی۔ مواد دو بار اسکیپ ہوا تھا اور دستاویز میں نئی سطروں کی جگہ اسکیپ حروف لکھ دیتا۔',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    'کینوس کی نئی تحریر نامکمل لگتی ہے، اس لیے پچھلا ورژن رکھا گیا۔ دوبارہ کوشش کے لیے پھر کہیں۔',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    'کینوس کی نئی تحریر کٹی ہوئی لگتی ہے (سلسلہ بیچ میں ٹوٹ گیا)، اس لیے پچھلا ورژن رکھا گیا۔ دوبارہ کوشش کے لیے پھر کہیں۔',
  'Full rewrite applied.': 'مکمل نئی تحریر لاگو ہو گئی۔',
} satisfies Translation<typeof canvasEditTexts>;
