/*
 * Holds the Urdu text for answering a questionnaire during a chat turn, including submission,
 * confirmation and staleness errors. The whole English sentence is the key.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Several keys share an opening and differ only in a closing sentence, such as 'Could not answer
 * the turn.' with and without 'Please try again.'; both entries are needed because a key matches
 * only in full. The 2,000 character limit is written into the text, so it must be edited by hand
 * if the limit changes.
 */
export default {
  'Complete your other answer before continuing.': 'جاری رکھنے سے پہلے اپنا لکھا ہوا جواب مکمل کریں۔',
  'Continue the task using my answers.': 'میرے جوابات کے مطابق کام جاری رکھیں۔',
  'Could not answer the turn.': 'جواب نہیں بھیجا جا سکا۔',
  'Could not answer the turn. Please try again.': 'جواب نہیں بھیجا جا سکا۔ دوبارہ کوشش کریں۔',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'کام رکنے کی تصدیق نہیں ہو سکی۔ دوبارہ کوشش سے پہلے اس کی حالت دیکھ لیں۔',
  'Could not confirm your answer. Please try again.': 'آپ کے جواب کی تصدیق نہیں ہو سکی۔ دوبارہ کوشش کریں۔',
  'Please shorten your additional instructions to 2,000 characters.':
    'اپنی اضافی ہدایات 2,000 حروف تک مختصر کریں۔',
  Task: 'کام',
  'The turn is still finishing. Please try again.': 'جواب ابھی مکمل ہو رہا ہے۔ دوبارہ کوشش کریں۔',
  'This questionnaire is no longer current.': 'یہ سوالنامہ اب پرانا ہو چکا ہے۔',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'یہ سوالنامہ اب پرانا ہو چکا ہے۔ تازہ حالت دیکھنے کے لیے گفتگو دوبارہ لوڈ کریں۔',
  'Waiting for the question. Please try again.': 'سوال کا انتظار ہے۔ دوبارہ کوشش کریں۔',
  'Your answer is already being submitted.': 'آپ کا جواب پہلے ہی بھیجا جا رہا ہے۔',
} satisfies Translation<typeof turnTexts>;
