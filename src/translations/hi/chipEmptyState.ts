/*
 * Builds Hindi labels and a meeting prompt for the chat's empty state, partly from strings in
 * uiMessages. Those borrowed strings stay in step with the messages table, so reword them there.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import { fillPlaceholders, type Translation } from '@/i18n/copy';
import messages from './uiMessages';

export default {
  word: { upcoming: 'आगामी', inProgress: 'जारी है', join: 'जुड़ें' },
  noun: { sources: messages['quickStart.knowledgeEyebrow'] },
  label: { nextMeeting: messages['sidebar.meeting'] },
  action: {
    prepFor: (title) => `आगे: ${title}`,
    // The resume wording lives in uiMessages; its placeholder has to be called title to match the
    // object passed here.
    resume: (title) => fillPlaceholders(messages['quickStart.resumeTitle'], { title }),
    browse: (noun) => `${messages['quickStart.exploreTab']} ${noun}`,
  },
  prompt: {
    // when must be a string. An empty one adds nothing after the title, while "कल" adds " (कल)"
    // with its own leading space.
    prepareMeeting: (title, when) =>
      `मेरी आने वाली मीटिंग “${title}”${when && ` (${when})`} की तैयारी में मदद करें। एजेंडा और प्रतिभागियों को देखें, फिर बताएँ कि मुख्य बातें क्या हों, कौन-से सवाल पूछूँ और क्या तैयारी करूँ।`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
