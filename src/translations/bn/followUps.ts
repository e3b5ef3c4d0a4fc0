import type { FollowUpCopy } from '@/chat/messages/components/rows/followUps.copy';

const texts: FollowUpCopy = {
  suggestions: 'পরামর্শ',
  suggestion: 'পরামর্শ',
};

export default texts;
