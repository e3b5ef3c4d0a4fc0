import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

const texts: ToolLabelsCopy = {
  readingPage: 'वेब पेज पढ्दै',
  findingActions: 'उपयुक्त कार्य खोज्दै',
  checkingAction: 'यो कार्य कसरी हुन्छ हेर्दै',
  checkingConnections: 'एप जडानहरू जाँच्दै',
  runningActions: 'कार्यहरू गर्दै',
  runningCode: 'कोड चलाउँदै',
};

export default texts;
