/*
 * Pidgin progress labels for tool activity, all phrased as ongoing so they suit a step still
 * running.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'E dey read web page',
  findingActions: 'E dey find the correct actions',
  checkingAction: 'E dey check how the action dey work',
  checkingConnections: 'E dey check app connections',
  runningActions: 'E dey run actions',
  runningCode: 'E dey run code',
} satisfies ToolLabelsCopy;
