/*
 * Maps English canvas-edit messages to their Hindi wording, using the whole English sentence as
 * the key. The imported table is used just as a type, so satisfies compares the keys at compile
 * time and the import leaves nothing behind at run time.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keys must match the English text character for character, down to the em dash and the final full
 * stop. Patch, update and document update have separate sentences, so rewording one leaves the
 * others as they are.
 */
export default {
  'Canvas patch was already applied.': 'कैनवास पैच पहले से लागू है।',
  'Canvas patch did not change the document.': 'कैनवास पैच से दस्तावेज़ में कोई बदलाव नहीं हुआ।',
  'Canvas update was already applied.': 'कैनवास अपडेट पहले से लागू है।',
  'Canvas update did not change the document.': 'कैनवास अपडेट से दस्तावेज़ में कोई बदलाव नहीं हुआ।',
  'Canvas document update was already applied.': 'कैनवास दस्तावेज़ का अपडेट पहले से लागू है।',
  'Canvas document update did not change the document.': 'कैनवास दस्तावेज़ के अपडेट से कोई बदलाव नहीं हुआ।',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'कैनवास दस्तावेज़ का अपडेट लागू नहीं किया गया — डेटा दो बार एस्केप हुआ था, जिससे नई लाइनों की जगह एस्केप कैरेक्टर लिखे जाते।',
  'Full rewrite applied.': 'पूरा दस्तावेज़ दोबारा लिखा गया।',
  'Your manuscript has overlapping unsaved edits. Review this suggestion before applying it.':
    'आपके दस्तावेज़ के इन्हीं हिस्सों में आपके ऐसे बदलाव हैं जो अभी सेव नहीं हुए। लागू करने से पहले यह सुझाव जाँच लें।',
} satisfies Translation<typeof canvasEditTexts>;
