/*
 * Translates meeting upload, notetaker, transcript and action item texts into Urdu, using the
 * English phrase as the key. Numbered tokens stand for values filled in later and may move within
 * the sentence, but their names must not change. Participant counts have two separate entries, one
 * per number form, because this table holds plain strings and makes no plural choice itself. Some
 * keys use double quotes because they contain a straight apostrophe, which is part of the key. The
 * upload message quotes the Urdu name of the Meetings section, so it should match the label used
 * for that section.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

export default {
  'Room {{p0}}': 'کمرہ {{p0}}',
  'Meeting {{p0}}': 'میٹنگ {{p0}}',
  'Transcript – {{p0}}': 'ٹرانسکرپٹ – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A، MP3، WAV یا AAC  ·  {{p0}} تک',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'آپ اسے بند کر سکتے ہیں۔ اپ لوڈ جاری رہے گا اور تیار ہونے پر میٹنگ ”میٹنگز“ میں نظر آئے گی۔',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Zoom، Google Meet یا Microsoft Teams میٹنگ کا لنک درج کریں۔',
  "Couldn't add the notetaker. Please try again.": 'نوٹ نویس شامل نہیں ہو سکا۔ دوبارہ کوشش کریں۔',
  "Couldn't remove the notetaker. Please try again.": 'نوٹ نویس ہٹایا نہیں جا سکا۔ دوبارہ کوشش کریں۔',
  'No speech was detected in this recording.': 'اس ریکارڈنگ میں کوئی گفتگو نہیں ملی۔',
  'Auto-record is off for this organization': 'اس ادارے کے لیے خودکار ریکارڈنگ بند ہے',
  '{{p0}} participant': '{{p0}} شریک',
  '{{p0}} participants': '{{p0}} شرکا',
  "Couldn't rename the meeting. Please try again.": 'میٹنگ کا نام نہیں بدل سکا۔ دوبارہ کوشش کریں۔',
  'Chat: {{p0}}': 'چیٹ: {{p0}}',
  'Show more': 'مزید دکھائیں',
  'Show less': 'کم دکھائیں',
  'View all {{p0}}': 'تمام {{p0}} دیکھیں',
  '{{p0}} action: {{p1}}': '{{p0}} کام: {{p1}}',
  Completed: 'مکمل',
  Incomplete: 'نامکمل',
  'Due {{p0}}': 'آخری تاریخ {{p0}}',
  'Jump to transcript at {{p0}}': 'ٹرانسکرپٹ میں {{p0}} پر جائیں',
  Transcript: 'ٹرانسکرپٹ',
  'Evidence ·': 'ثبوت ·',
  'Failed to update the action item.': 'کام اپ ڈیٹ نہیں ہو سکا۔',
  All: 'سب',
  'All speakers': 'تمام مقررین',
  Unknown: 'نامعلوم',
  'Filter by speaker, currently {{p0}}': 'مقرر کے لحاظ سے فلٹر کریں، فی الحال {{p0}}',
  'No lines match this search.': 'کوئی سطر اس تلاش سے نہیں ملتی۔',
  'Clear filters': 'فلٹرز صاف کریں',
  'Tap a speaker name to rename or identify them.': 'نام بدلنے یا شناخت کرنے کے لیے مقرر کے نام پر ٹیپ کریں۔',
} satisfies Translation<typeof meetingTexts>;
