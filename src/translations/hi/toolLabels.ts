/*
 * Holds Hindi progress labels for tool activity, from reading a page to running code.
 */
import type { Translation } from '@/i18n/copy';
import type { getToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

/**
 * The phrases describe work still under way, so they would read wrongly beside a step that has
 * finished.
 */
export default {
  readingPage: 'वेब पेज पढ़ा जा रहा है',
  findingActions: 'सही कार्रवाई ढूँढी जा रही है',
  checkingAction: 'देखा जा रहा है कि यह कार्रवाई कैसे काम करती है',
  checkingConnections: 'ऐप कनेक्शन जाँचे जा रहे हैं',
  runningActions: 'कार्रवाइयाँ की जा रही हैं',
  runningCode: 'कोड चलाया जा रहा है',
} satisfies Translation<typeof getToolLabelsCopy>;
