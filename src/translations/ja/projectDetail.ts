/*
 * Names the tabs, visibility levels and update date of a context in Japanese.
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

/**
 * unlisted is 限定公開, which keeps it distinct from both 非公開 (private) and 公開 (public).
 */
export default {
  sections: 'コンテキストのセクション',
  tabs: {
    overview: '概要',
    documents: 'ドキュメント',
    instructions: '指示',
    live: 'ライブデータ',
    updates: '更新情報',
    brandkit: 'ブランドキット',
    discussion: 'ディスカッション',
  },
  manageSharing: '共有を管理',
  updated: (date) => `更新：${date}`,
  visibility: {
    private: '非公開',
    unlisted: '限定公開',
    public: '公開',
    team: 'チーム',
    organization: '組織',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
