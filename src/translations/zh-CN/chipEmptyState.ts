/*
 * Holds Simplified Chinese text for suggestions on an empty chat, including a function that writes
 * a complete meeting preparation prompt.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: '即将开始', inProgress: '进行中', join: '加入' },
  noun: { sources: '来源' },
  label: { nextMeeting: '你的下一场会议' },
  action: {
    // Trimming drops trailing spaces from the title; an empty title leaves just the label and
    // colon.
    prepFor: (title) => `准备：${title}`.trim(),
    resume: (title) => `继续“${title}”`,
    browse: (noun) => `浏览${noun}`,
  },
  prompt: {
    // An empty when drops the brackets entirely, while '15:00' adds '（15:00）'. It must be a
    // string, since undefined would be printed as text.
    prepareMeeting: (title, when) =>
      `帮我准备即将举行的会议“${title}”${when && `（${when}）`}。请查看议程和参会人，然后给出发言要点、值得提出的问题，以及我需要准备的内容。`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
