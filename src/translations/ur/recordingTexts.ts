/*
 * Holds the Urdu text for recording a meeting, from microphone permission through pausing and
 * resuming to saving. Each key is the full English phrase, including its curly quotes, dashes and
 * ellipsis characters, so a key typed with plain punctuation is a different key. Numbered tokens
 * such as {{p0}} mark where runtime values go.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * Some entries are fragments that surround a value, so they must be translated together. 'Records
 * up to' becomes "at most" and the verb moves into the 'minutes, then stops…' entry, because Urdu
 * puts the verb last; with 60 between them the line still reads as one sentence. The two messages
 * about a lost meeting both use {{p0}}, but it stands for a quoted recording name in the first and
 * a number of recordings in the second.
 */
export default {
  'Microphone Permission': 'مائیک کی اجازت',
  'Microphone access is required to record audio.': 'آڈیو ریکارڈ کرنے کے لیے مائیک تک رسائی درکار ہے۔',
  'Open Settings': 'ترتیبات کھولیں',
  'Recording kept on this device': 'ریکارڈنگ اسی آلے پر رکھی گئی ہے',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    '”{{p0}}“ پوری طرح محفوظ نہیں ہو سکی کیونکہ اس کی میٹنگ اب موجود نہیں۔ آڈیو یہیں موجود ہے اور مزید کوشش نہیں کی جائے گی۔',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    '{{p0}} ریکارڈنگز پوری طرح محفوظ نہیں ہو سکیں کیونکہ ان کی میٹنگز اب موجود نہیں۔ آڈیو یہیں موجود ہے اور مزید کوشش نہیں کی جائے گی۔',
  'Summary ready · tap to open': 'خلاصہ تیار · کھولنے کے لیے ٹیپ کریں',
  'Device microphone': 'آلے کا مائیک',
  'Your level appears here once recording starts': 'ریکارڈنگ شروع ہونے پر آپ کی آواز کی سطح یہاں نظر آئے گی',
  'Records up to': 'زیادہ سے زیادہ',
  'minutes, then stops and saves on its own.': 'منٹ ریکارڈ کرتا ہے، پھر خود رک کر محفوظ کر لیتا ہے۔',
  'WHEN YOU STOP': 'جب آپ روکیں گے',
  'A transcript with every speaker separated': 'ٹرانسکرپٹ جس میں ہر مقرر الگ ہو',
  'A summary and the action items people agreed to': 'خلاصہ اور طے پانے والے کام',
  'Saved straight to Meetings — nothing to file': 'سیدھا ”میٹنگز“ میں محفوظ، کچھ سنبھالنا نہیں پڑتا',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'Expo Go میں ایپ چھوڑنے سے ریکارڈنگ رک جاتی ہے۔ تب تک کی ریکارڈنگ محفوظ رہتی ہے۔',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'ساتھ ساتھ اسی فون پر محفوظ ہوتی ہے۔ Expo Go میں ایپ چھوڑنے پر ریکارڈنگ رک جاتی ہے؛ جو ریکارڈ ہو چکا وہ باقی رہتا ہے۔',
  Saving: 'محفوظ ہو رہا ہے',
  Paused: 'موقوف',
  Recording: 'ریکارڈنگ جاری',
  'Started {{p0}}': 'آغاز {{p0}}',
  'left of your': 'باقی، کل وقت',
  Pause: 'وقفہ کریں',
  Resume: 'جاری رکھیں',
  'Pause recording': 'ریکارڈنگ میں وقفہ کریں',
  'Resume recording': 'ریکارڈنگ جاری رکھیں',
  'Reopens the microphone and continues this meeting.': 'مائیک دوبارہ کھول کر یہ میٹنگ جاری رکھتا ہے۔',
  'Closes and saves the current segment. Time paused is not counted.':
    'موجودہ حصہ بند کر کے محفوظ کرتا ہے۔ وقفے کا وقت شمار نہیں ہوتا۔',
  'Saving final segments…': 'آخری حصے محفوظ ہو رہے ہیں…',
  'Stop & save': 'روک کر محفوظ کریں',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'موقوف۔ اب تک کا سب کچھ محفوظ ہے اور اپ لوڈ ہو رہا ہے۔ ”جاری رکھیں“ پر ٹیپ کرنے تک کچھ ریکارڈ نہیں ہو گا۔',
} satisfies Translation<typeof recordingTexts>;
