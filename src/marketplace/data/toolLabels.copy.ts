import { defineCopy } from '@/i18n/copy';

/** Says what an agent is doing when it uses one of the tools that every agent has. */
export const getToolLabelsCopy = defineCopy('toolLabels', {
  readingPage: 'Reading a web page',
  findingActions: 'Finding the right actions',
  checkingAction: 'Checking how the action works',
  checkingConnections: 'Checking app connections',
  runningActions: 'Running actions',
  runningCode: 'Running code',
});

export type ToolLabelsCopy = ReturnType<typeof getToolLabelsCopy>;
