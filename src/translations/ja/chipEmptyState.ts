/*
 * Japanese text for suggested actions and prompts in an empty chat.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: '予定', inProgress: '進行中', join: '参加' },
  noun: { sources: 'ソース' },
  label: { nextMeeting: '次の会議' },
  action: {
    // Trimming removes stray space before the title.
    prepFor: (title) => `${title}の準備`.trim(),
    resume: (title) => `「${title}」を再開`,
    // Takes an already translated noun: 'ソース' gives 'ソースを見る'.
    browse: (noun) => `${noun}を見る`,
  },
  prompt: {
    // An empty `when` drops the brackets too; '15:00' adds '（15:00）' after the title.
    prepareMeeting: (title, when) =>
      `次の会議「${title}」${when && `（${when}）`}の準備を手伝ってください。議題と参加者を確認し、話すべき要点、的確な質問、準備すべきものを教えてください。`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
