/*
 * Gives Nepali status words and controls for a plan that runs in steps and can be paused or
 * edited.
 */
import type { getHarnessPlanCopy } from '@/chat/activity/harnessPlan.copy';
import type { Translation } from '@/i18n/copy';

export default {
  working: 'चल्दै छ',
  paused: 'रोकिएको',
  pausing: 'रोकिँदै छ…',
  done: 'पूरा भयो',
  ended: 'समाप्त',
  // Nepali names the total first, reversing the argument order: (2, 5) gives “5 मध्ये चरण 2”.
  stepOf: (position, count) => `${count} मध्ये चरण ${position}`,
  // The total leads here too: (3, 7) gives “7 मध्ये 3”.
  ofSteps: (completed, total) => `${total} मध्ये ${completed}`,
  finishingStep: 'यो चरण सकिएपछि तपाईं सम्पादन गर्न सक्नुहुन्छ',
  pause: 'रोक्नुहोस्',
  continue: 'जारी राख्नुहोस्',
  addStep: 'चरण थप्नुहोस्',
  needOneStep: 'कम्तीमा एउटा चरण राख्नुहोस्।',
  cantPause: 'यो काम अहिले रोक्न मिल्दैन।',
  failed: 'तपाईंका परिवर्तन पठाउन सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
} satisfies Translation<typeof getHarnessPlanCopy>;
