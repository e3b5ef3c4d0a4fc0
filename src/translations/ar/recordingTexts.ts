/*
 * Maps English recording text to Arabic, from microphone permission through capture, pausing and
 * saving to the finished summary. The English text is the key, and some entries are only pieces of
 * a sentence that a number completes.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * 'Records up to' and 'minutes, then stops and saves on its own.' form one sentence around a
 * number, so the Arabic pieces must read on in the same order: 90 gives «يسجّل حتى 90 دقيقة، ثم
 * يتوقف ويحفظ تلقائيًا.» 'left of your' is likewise a middle piece that makes no sense alone. The
 * message about a deleted meeting has one key for a named recording and one for a count; the
 * latter says «{{p0}} من التسجيلات», which avoids choosing a plural form. These two keys contain
 * curly quotes or apostrophes that must be kept.
 */
export default {
  'Microphone Permission': 'إذن الميكروفون',
  'Microphone access is required to record audio.': 'يلزم الوصول إلى الميكروفون لتسجيل الصوت.',
  'Open Settings': 'فتح الإعدادات',
  'Recording kept on this device': 'بقي التسجيل على هذا الجهاز',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    'تعذّر إكمال حفظ «{{p0}}» لأن اجتماعه لم يعد موجودًا. ما زال الصوت هنا ولن تُعاد المحاولة.',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    'تعذّر إكمال حفظ {{p0}} من التسجيلات لأن اجتماعاتها لم تعد موجودة. ما زال الصوت هنا ولن تُعاد المحاولة.',
  'Summary ready · tap to open': 'الملخص جاهز · اضغط للفتح',
  'Device microphone': 'ميكروفون الجهاز',
  'Your level appears here once recording starts': 'يظهر مستوى صوتك هنا عند بدء التسجيل',
  'Records up to': 'يسجّل حتى',
  'minutes, then stops and saves on its own.': 'دقيقة، ثم يتوقف ويحفظ تلقائيًا.',
  'WHEN YOU STOP': 'عند الإيقاف',
  'A transcript with every speaker separated': 'نص مفرّغ يميّز كل متحدث',
  'A summary and the action items people agreed to': 'ملخص وبنود العمل المتفق عليها',
  'Saved straight to Meetings — nothing to file': 'يُحفظ مباشرة في الاجتماعات، دون أي ترتيب منك',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'في Expo Go، تتوقف عملية التسجيل عند مغادرة التطبيق. ويبقى ما سُجّل حتى حينها محفوظًا.',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'يُحفظ على هذا الهاتف أولًا بأول. في Expo Go، يتوقف التسجيل عند مغادرة التطبيق ويبقى ما سُجّل.',
  Saving: 'جارٍ الحفظ',
  Paused: 'متوقف مؤقتًا',
  Recording: 'جارٍ التسجيل',
  'Started {{p0}}': 'بدأ {{p0}}',
  'left of your': 'متبقية من أصل',
  Pause: 'إيقاف مؤقت',
  Resume: 'استئناف',
  'Pause recording': 'إيقاف التسجيل مؤقتًا',
  'Resume recording': 'استئناف التسجيل',
  'Reopens the microphone and continues this meeting.': 'يعيد فتح الميكروفون ويتابع هذا الاجتماع.',
  'Closes and saves the current segment. Time paused is not counted.':
    'يغلق المقطع الحالي ويحفظه. لا يُحتسب وقت التوقف.',
  'Saving final segments…': 'جارٍ حفظ المقاطع الأخيرة…',
  'Stop & save': 'إيقاف وحفظ',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'متوقف مؤقتًا. كل ما سبق محفوظ ويجري رفعه. لن يُسجّل شيء حتى تضغط «استئناف».',
} satisfies Translation<typeof recordingTexts>;
