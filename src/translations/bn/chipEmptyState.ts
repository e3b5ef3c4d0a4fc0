/*
 * Builds the Bengali suggestions shown when there is little to list, partly from existing
 * interface messages so that shared words stay identical.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import { fillPlaceholders, type Translation } from '@/i18n/copy';
import messages from './uiMessages';

export default {
  word: { upcoming: 'আসন্ন', inProgress: 'চলছে', join: 'যোগ দিন' },
  noun: { sources: messages['quickStart.knowledgeEyebrow'] },
  label: { nextMeeting: messages['sidebar.meeting'] },
  action: {
    prepFor: (title) => `এরপর: ${title}`,
    // The template is read from the shared messages and its title placeholder is filled on each
    // call.
    resume: (title) => fillPlaceholders(messages['quickStart.resumeTitle'], { title }),
    browse: (noun) => `${messages['quickStart.exploreTab']} ${noun}`,
  },
  prompt: {
    // An empty time adds nothing, while "10:00" inserts " (10:00)" before the suffix that attaches
    // to the meeting.
    prepareMeeting: (title, when) =>
      `আমার আসন্ন মিটিং “${title}”${when && ` (${when})`}-এর প্রস্তুতিতে সাহায্য করুন। আলোচ্যসূচি ও অংশগ্রহণকারীদের দেখে নিন, তারপর মূল আলোচনার বিষয়, জিজ্ঞেস করার মতো প্রশ্ন আর আমার কী প্রস্তুতি নেওয়া উচিত তা বলুন।`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
