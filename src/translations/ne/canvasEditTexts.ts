/*
 * Translates canvas edit results and warnings into Nepali, keyed by the full English sentence. A
 * lookup succeeds only on an exact match, so punctuation and the long dash belong to the key.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Patch, update and document update each have two outcomes: already applied before, or applied
 * with no effect on the document. Keep those wordings distinct. The rejection text explains that
 * double escaping would have put escape characters where line breaks belong.
 */
export default {
  'Canvas patch was already applied.': 'क्यानभास प्याच पहिले नै लागू भइसकेको छ।',
  'Canvas patch did not change the document.': 'क्यानभास प्याचले कागजातमा केही परिवर्तन गरेन।',
  'Canvas update was already applied.': 'क्यानभास अपडेट पहिले नै लागू भइसकेको छ।',
  'Canvas update did not change the document.': 'क्यानभास अपडेटले कागजातमा केही परिवर्तन गरेन।',
  'Canvas document update was already applied.': 'क्यानभास कागजातको अपडेट पहिले नै लागू भइसकेको छ।',
  'Canvas document update did not change the document.': 'क्यानभास कागजातको अपडेटले केही परिवर्तन गरेन।',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'क्यानभास कागजातको अपडेट लागू गरिएन — डेटा दुई पटक एस्केप भएकाले नयाँ लाइनको सट्टा एस्केप अक्षर लेखिने थिए।',
  'Full rewrite applied.': 'पूरै पुनर्लेखन लागू भयो।',
  'Your manuscript has overlapping unsaved edits. Review this suggestion before applying it.':
    'तपाईंको कागजातका यिनै भागमा तपाईंले गरेका, अझै सेभ नभएका परिवर्तन छन्। लागू गर्नुअघि यो सुझाव जाँच्नुहोस्।',
} satisfies Translation<typeof canvasEditTexts>;
