/*
 * Holds the Urdu text for upload failures, camera failures and request errors, in three groups.
 * Most upload errors pair a title with a message, and the fixed strings carry single-brace tokens,
 * {maximum}, {file} and {formats}, for values filled in later. The object is checked directly
 * against UploadMediaCopy.
 */
import type { UploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * In these messages {file} touches the word before it, so a value must bring its own leading space
 * or bracket, and an empty value leaves the sentence intact. Tokens here use single braces, and
 * writing them with double braces would change the text to be matched. The two size messages also
 * differ in meaning: SVG files must be below {maximum} MB, while other files may be up to
 * {maximum} MB. Keep the unit in the text, since {maximum} stands for the number alone.
 */
export default {
  upload: {
    signInExpiredTitle: 'سائن ان کی میعاد ختم ہو گئی',
    signInExpiredMessage: 'فائلیں اپ لوڈ کرنے کے لیے دوبارہ سائن ان کریں۔',
    rateLimitedTitle: 'بہت زیادہ اپ لوڈز',
    rateLimitedMessage: 'چند سیکنڈ رک کر دوبارہ کوشش کریں۔',
    svgTooLargeTitle: 'SVG بہت بڑی ہے',
    svgTooLargeMessage: 'SVG فائلیں {maximum} MB سے کم ہونی چاہئیں{file}۔',
    tooLargeTitle: 'فائل بہت بڑی ہے',
    tooLargeMessage: 'فائلیں {maximum} MB تک ہو سکتی ہیں{file}۔ پہلے اسے کمپریس یا مختصر کر کے دیکھیں۔',
    unsupportedTitle: 'فائل کی قسم قابلِ قبول نہیں',
    unsupportedMessage: 'اس فائل{file} کا فارمیٹ ہم ابھی قبول نہیں کرتے۔ {formats} آزمائیں۔',
    svgUnreadableTitle: 'SVG پڑھی نہیں جا سکی',
    invalidSvgMessage:
      'یہ فائل SVG لگتی ہے، مگر اس کا مواد درست نہیں{file}۔ اسے دوبارہ برآمد کریں یا PNG استعمال کریں۔',
    unreadableSvgMessage: 'SVG نہیں کھل سکی{file}۔ اسے دوبارہ برآمد کریں یا PNG استعمال کریں۔',
    corruptedTitle: 'فائل خراب لگتی ہے',
    corruptedMessage: 'فائل کا مواد اس کی ایکسٹینشن سے میل نہیں کھاتا{file}۔ اسے دوبارہ برآمد یا محفوظ کریں۔',
    incompleteTitle: 'اپ لوڈ نامکمل',
    incompleteMessage: 'فائل موصول ہو گئی مگر تصدیقی لنک نہیں ملا۔ دوبارہ کوشش کریں۔',
    noConnectionTitle: 'کوئی کنکشن نہیں',
    noConnectionMessage: 'اپنا انٹرنیٹ کنکشن جانچ کر دوبارہ کوشش کریں۔',
    failedTitle: 'اپ لوڈ ناکام رہا',
    serverFailureMessage: 'ہماری طرف کوئی خرابی ہو گئی۔ تھوڑی دیر بعد دوبارہ کوشش کریں۔',
    retryMessage: 'دوبارہ کوشش کریں۔ اگر ایسا ہوتا رہے تو ایپ دوبارہ شروع کریں۔',
  },
  camera: {
    frameFailed: 'کیمرے کا ایک فریم پروسیس نہیں ہو سکا۔',
    unavailable: 'کیمرا دستیاب نہیں۔',
    mountFailed: 'کیمرا شروع نہیں ہو سکا۔',
  },
  api: {
    sessionExpired: 'آپ کا سیشن ختم ہو گیا ہے۔ دوبارہ سائن ان کریں۔',
    permissionDenied:
      'آپ کو اس عمل کی اجازت نہیں۔ اگر آپ کے ادارے نے حال ہی میں پالیسیاں بدلی ہیں تو اپنے منتظم سے پوچھیں۔',
    rateLimited: 'بہت زیادہ درخواستیں۔ ذرا رک کر دوبارہ کوشش کریں۔',
    serverFailure: 'ہماری طرف کوئی خرابی ہو گئی۔ دوبارہ کوشش کریں۔',
    requestFailed: 'درخواست مکمل نہیں ہو سکی۔ دوبارہ کوشش کریں۔',
    enterprisePolicyBlocked: 'آپ کے ادارے کی پالیسی اس عمل کی اجازت نہیں دیتی۔',
    ssoRequired: 'آپ کے ادارے میں سنگل سائن آن لازمی ہے۔ SSO سے دوبارہ سائن ان کریں۔',
    publicSharingBlocked: 'آپ کا ادارہ عوامی شیئرنگ کی اجازت نہیں دیتا۔',
    unlistedSharingBlocked: 'آپ کا ادارہ غیر مندرج شیئرنگ کی اجازت نہیں دیتا۔',
    tenantRateLimited: 'آپ کے ادارے کی درخواستوں کی حد پوری ہو گئی ہے۔ بعد میں دوبارہ کوشش کریں۔',
  },
} satisfies UploadMediaCopy;
