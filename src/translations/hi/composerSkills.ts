/*
 * Hindi text for choosing, drafting and saving skills in the message composer. स्किल is treated as
 * feminine throughout, so verbs and participles in new strings must agree with it.
 */
import type { getComposerSkillsCopy } from '@/chat/composer/skills/composerSkills.copy';
import type { Translation } from '@/i18n/copy';

export default {
  title: 'स्किल',
  // The maximum is passed in, so 3 reads as "choose at most 3 for the next message".
  hint: (count) => `अगले मैसेज के लिए ज़्यादा से ज़्यादा ${count} चुनें। भेजने के बाद ये हट जाती हैं।`,
  empty: 'अभी कोई स्किल सेव नहीं है। नीचे बनाएँ — असिस्टेंट आपके ब्योरे से उसे लिख देगा।',
  create: 'स्किल बनाएँ',
  createHint: 'जो काम बार-बार करते हैं, वह बताएँ और असिस्टेंट उसे लिख देगा',
  // The feminine plural differs just by nasalisation: 1 gives "1 चुनी गई", 2 gives "2 चुनी गईं".
  armed: (count) => `${count} ${count === 1 ? 'चुनी गई' : 'चुनी गईं'}`,
  waiting: 'आपके फ़ैसले का इंतज़ार',
  save: 'स्किल सेव करें',
  discard: 'हटाएँ',
  saveFailed: 'स्किल सेव नहीं हो सकी',
  discardFailed: 'स्किल हटाई नहीं जा सकी',
  review: 'जाँचें',
  notInUse: 'अभी इस्तेमाल में नहीं — सेव करने तक असिस्टेंट इसे इस्तेमाल नहीं कर सकता।',
  revises: (name) => `यह ${name} को बदलेगी। इसे सेव करने तक वह पहले की तरह काम करती रहेगी।`,
  draftBadge: 'ड्राफ़्ट',
  editBadge: 'बदलाव',
  back: 'वापस',
} satisfies Translation<typeof getComposerSkillsCopy>;
