/*
 * Builds Nepali labels and a ready-made meeting prompt for an empty chat. Some wording is borrowed
 * from uiMessages, so those labels follow that module's text.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import { fillPlaceholders, type Translation } from '@/i18n/copy';
import messages from './uiMessages';

export default {
  word: { upcoming: 'आगामी', inProgress: 'चलिरहेको छ', join: 'जोडिनुहोस्' },
  noun: { sources: messages['quickStart.knowledgeEyebrow'] },
  label: { nextMeeting: messages['sidebar.meeting'] },
  action: {
    prepFor: (title) => `अब आउने: ${title}`,
    // The shared template receives the title by name, so its placeholder must stay called title.
    resume: (title) => fillPlaceholders(messages['quickStart.resumeTitle'], { title }),
    browse: (noun) => `${messages['quickStart.exploreTab']} ${noun}`,
  },
  prompt: {
    // An empty when leaves out the bracketed part; "10:00" adds " (10:00)" after the quoted title.
    prepareMeeting: (title, when) =>
      `मेरो आगामी मिटिङ “${title}”${when && ` (${when})`} को तयारीमा मद्दत गर्नुहोस्। एजेन्डा र सहभागीहरू हेर्नुहोस्, अनि मुख्य बुँदा, सोध्नुपर्ने प्रश्न र मैले गर्नुपर्ने तयारी बताउनुहोस्।`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
