/*
 * Builds short Nepali sentences about what a task did, what it made and why a step failed. The
 * small functions return fragments that can be nested, such as a joined pair of things inside
 * made.
 */
import type { getNarrationCopy } from '@/chat/activity/data/steps/narration.copy';
import type { Translation } from '@/i18n/copy';

/**
 * In failed, the optional ँ is removed together with दै so that न can attach to the bare verb
 * stem. A running text with any other ending cannot be turned this way, and only then is label
 * used, followed by “— हुन सकेन”.
 */
export default {
  // "पेज पढ्दै" → "पेज पढ्न सकेन", "बनाउँदै" → "बनाउन सकेन"
  failed: (label, whileRunning) =>
    /दै$/.test(whileRunning) ? whileRunning.replace(/ँ?दै$/, 'न सकेन') : `${label} — हुन सकेन`,
  failures: {
    image_moderation: 'तस्बिर बनाउने सेवाले अनुरोध अस्वीकार गर्‍यो',
    invalid_arguments: 'टुललाई दिइएको विवरण सच्याउनुपर्छ',
    program_failed: 'प्रोग्राम त्रुटिसहित बन्द भयो',
    timed_out: 'कोड चलाउने समयसीमा सकियो',
    runtime_unavailable: 'कोड चलाउने सुविधा उपलब्ध छैन',
  },
  needsPermission: 'रोकियो — एउटा चरणलाई तपाईंको अनुमति चाहिन्छ',
  made: (things) => `${things} बनायो`,
  both: (first, second) => `${first} र ${second}`,
  // The count covers only the things left out of the list: “चार्ट” and 2 give “चार्ट तथा थप 2”.
  andMore: (things, count) => `${things} तथा थप ${count}`,
  unfinished: 'काम पूरा हुन सकेन',
  // One is written as a word, other counts as digits: 1 gives “एउटा चरण चलायो”, 3 gives “3 चरण
  // चलायो”.
  ran: (count) => (count === 1 ? 'एउटा चरण चलायो' : `${count} चरण चलायो`),
} satisfies Translation<typeof getNarrationCopy>;
