/*
 * Describes running tool steps in Nepali. Each label ends in दै, the ending that failed in
 * narration.ts can turn into a “could not” sentence; keep it when rewording.
 */
import type { Translation } from '@/i18n/copy';
import type { getToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'वेब पेज पढ्दै',
  findingActions: 'उपयुक्त कार्य खोज्दै',
  checkingAction: 'यो कार्य कसरी हुन्छ हेर्दै',
  checkingConnections: 'एप जडानहरू जाँच्दै',
  runningActions: 'कार्यहरू गर्दै',
  runningCode: 'कोड चलाउँदै',
} satisfies Translation<typeof getToolLabelsCopy>;
