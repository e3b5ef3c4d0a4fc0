/*
 * Words the Hindi summary of activity steps: what failed, what was made and how many steps ran.
 */
import type { getNarrationCopy } from '@/chat/activity/data/steps/narration.copy';
import type { Translation } from '@/i18n/copy';

/**
 * `failed` swaps a final "रहा है" for "नहीं सका". The pattern is anchored at the end, so a text
 * ending in "रही है" or "…" falls back to the label plus "नहीं हो सका".
 */
export default {
  // "पेज पढ़ रहा है" → "पेज पढ़ नहीं सका"
  failed: (label, whileRunning) =>
    / रहा है$/.test(whileRunning) ? whileRunning.replace(/रहा है$/, 'नहीं सका') : `${label} — नहीं हो सका`,
  failures: {
    image_moderation: 'इमेज बनाने वाली सेवा ने अनुरोध ठुकरा दिया',
    invalid_arguments: 'टूल को दी गई जानकारी में सुधार चाहिए',
    program_failed: 'प्रोग्राम गड़बड़ी के साथ बंद हुआ',
    timed_out: 'कोड चलाने की समय-सीमा खत्म हो गई',
    runtime_unavailable: 'कोड चलाने की सुविधा उपलब्ध नहीं है',
  },
  needsPermission: 'रुक गया — एक चरण के लिए आपकी अनुमति चाहिए',
  made: (things) => `बनाया: ${things}`,
  both: (first, second) => `${first} और ${second}`,
  andMore: (things, count) => `${things}, साथ में ${count} और`,
  unfinished: 'काम पूरा नहीं हो सका',
  // One step needs singular wording, "एक चरण चलाया"; 3 gives "3 चरण चलाए", and 0 also takes the
  // plural.
  ran: (count) => (count === 1 ? 'एक चरण चलाया' : `${count} चरण चलाए`),
} satisfies Translation<typeof getNarrationCopy>;
