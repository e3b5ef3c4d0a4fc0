import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

const texts: FollowUpCopy = {
  suggestions: 'सुझाव',
  suggestion: 'सुझाव',
};

export default texts;
