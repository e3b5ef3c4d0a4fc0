/*
 * Hindi text for attachments, recipes and sources in the composer, keyed by English text.
 * Placeholders such as {{p0}} are literal here and must survive translation unchanged, though they
 * may move within the sentence. The library name is a real runtime import, so its two labels are
 * built once, when the module loads.
 */
import type { composerTexts } from '@/i18n/composerTexts.copy';
import type { Translation } from '@/i18n/copy';
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';

/**
 * Hindi states the total first: with p0 as 2 and p1 as 5, the attached label reads "5 में से 2
 * अटैच". The meetings entry begins with a comma and a space because it continues other text;
 * dropping them would run the two together.
 */
export default {
  'Pasted text': 'पेस्ट किया गया टेक्स्ट',
  'Choose a source': 'स्रोत चुनें',
  'Every slot is full': 'और जगह नहीं है',
  '1 photo': '1 फ़ोटो',
  'Up to {{p0}}': '{{p0}} तक',
  'No slots left': 'जगह नहीं बची',
  '{{p0}} MB max': 'अधिकतम {{p0}} MB',
  'Take a photo now, crop before it attaches': 'अभी फ़ोटो लें, जोड़ने से पहले क्रॉप करें',
  'Pick images already on this device': 'इस डिवाइस की इमेज चुनें',
  'Paste a copied image straight into the message': 'कॉपी की गई इमेज सीधे मैसेज में पेस्ट करें',
  '{{p0}} of {{p1}} attached': '{{p1}} में से {{p0}} अटैच',
  '{{p0}} slots left': '{{p0}} की जगह बाकी',
  'Remove one to add another': 'नई जोड़ने के लिए एक हटाएँ',
  'Library image': `${MEDIA_LIBRARY_NAMES.hi} की इमेज`,
  'Library file': `${MEDIA_LIBRARY_NAMES.hi} की फ़ाइल`,
  'No recipes found': 'कोई रेसिपी नहीं मिली',
  'Try a different search or browse all recipes': 'कुछ और खोजें या सभी रेसिपी देखें',
  'A “/” at the start looks for a recipe. To send this as text, put a space before it.':
    'शुरुआत में “/” रेसिपी खोजता है। इसे टेक्स्ट के रूप में भेजने के लिए उसके पहले एक स्पेस डालें।',
  General: 'सामान्य',
  Projects: 'प्रोजेक्ट',
  'Attach existing files and apps': 'मौजूदा फ़ाइलें और ऐप जोड़ें',
  ', {{p0}} meetings': ', {{p0}} मीटिंग',
} satisfies Translation<typeof composerTexts>;
