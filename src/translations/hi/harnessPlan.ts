/*
 * Hindi text for a running plan: its state, its progress and the controls for pausing or editing
 * steps.
 */
import type { getHarnessPlanCopy } from '@/chat/activity/harnessPlan.copy';
import type { Translation } from '@/i18n/copy';

export default {
  working: 'जारी है',
  paused: 'रुका हुआ',
  pausing: 'रुक रहा है…',
  done: 'पूरा हुआ',
  ended: 'समाप्त',
  // Total first, then position: (2, 5) gives "5 में से चरण 2".
  stepOf: (position, count) => `${count} में से चरण ${position}`,
  // The order flips here as well: (3, 7) gives "7 में से 3".
  ofSteps: (completed, total) => `${total} में से ${completed}`,
  finishingStep: 'यह चरण पूरा होते ही आप बदलाव कर सकेंगे',
  pause: 'रोकें',
  continue: 'जारी रखें',
  addStep: 'चरण जोड़ें',
  needOneStep: 'कम से कम एक चरण रहने दें।',
  cantPause: 'इस काम को अभी रोका नहीं जा सकता।',
  failed: 'आपके बदलाव नहीं भेजे जा सके। कृपया फिर कोशिश करें।',
} satisfies Translation<typeof getHarnessPlanCopy>;
