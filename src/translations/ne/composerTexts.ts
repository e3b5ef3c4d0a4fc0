/*
 * Translates composer phrases into Nepali, keyed by English text, for attachments, slots and
 * recipes. Numbered tokens such as {{p0}} stay in the values for later substitution, and the
 * library name comes from a shared constant.
 */
import type { composerTexts } from '@/i18n/composerTexts.copy';
import type { Translation } from '@/i18n/copy';
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';

/**
 * Tokens are matched by name, so their order may change: '{{p0}} of {{p1}} attached' with 2 and 5
 * reads "5 मध्ये 2 राखियो". The library name is joined directly to को, since the Nepali suffix
 * takes no space. The meetings entry begins with a comma because it continues a longer phrase.
 */
export default {
  'Pasted text': 'पेस्ट गरिएको पाठ',
  'Choose a source': 'स्रोत छान्नुहोस्',
  'Every slot is full': 'सबै ठाउँ भरिए',
  '1 photo': '1 फोटो',
  'Up to {{p0}}': '{{p0}} सम्म',
  'No slots left': 'ठाउँ बाँकी छैन',
  '{{p0}} MB max': 'बढीमा {{p0}} MB',
  'Take a photo now, crop before it attaches': 'फोटो खिच्नुहोस्, राख्नुअघि क्रप गर्नुहोस्',
  'Pick images already on this device': 'यो डिभाइसका तस्बिर छान्नुहोस्',
  'Paste a copied image straight into the message': 'कपी गरेको तस्बिर सन्देशमा पेस्ट गर्नुहोस्',
  '{{p0}} of {{p1}} attached': '{{p1}} मध्ये {{p0}} राखियो',
  '{{p0}} slots left': '{{p0}} ठाउँ बाँकी',
  'Remove one to add another': 'अर्को थप्न एउटा हटाउनुहोस्',
  'Library image': `${MEDIA_LIBRARY_NAMES.ne}को तस्बिर`,
  'Library file': `${MEDIA_LIBRARY_NAMES.ne}को फाइल`,
  'No recipes found': 'कुनै रेसिपी भेटिएन',
  'Try a different search or browse all recipes': 'अरू केही खोज्नुहोस् वा सबै रेसिपी हेर्नुहोस्',
  'A “/” at the start looks for a recipe. To send this as text, put a space before it.':
    'सुरुमा “/” ले रेसिपी खोज्छ। यसलाई टेक्स्टका रूपमा पठाउन त्यसअघि एउटा स्पेस राख्नुहोस्।',
  General: 'सामान्य',
  Projects: 'प्रोजेक्ट',
  'Attach existing files and apps': 'भइरहेका फाइल र एप राख्नुहोस्',
  ', {{p0}} meetings': ', {{p0}} मिटिङ',
} satisfies Translation<typeof composerTexts>;
