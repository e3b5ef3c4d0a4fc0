/*
 * Gives Japanese names to fixed sets of ids: context categories, source types, sync targets and
 * refresh schedules. Each group is a nested table indexed by id.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Ids such as '24h' must stay as they are; '24h' yields 毎日 in short form and 24時間ごと in full.
 * Different ids may share a label, as folder and mailfolder do, so a label cannot be mapped back
 * to its id.
 */
export default {
  categories: {
    development: '開発',
    marketing: 'マーケティング',
    design: 'デザイン',
    legal: '法務',
    finance: '財務',
    education: '教育',
    science: '科学',
    health: '健康',
    business: 'ビジネス',
    writing: '文章作成',
    data: 'データと分析',
    other: 'その他',
    general: '一般',
  },
  sourceTypes: { page: 'ウェブページ', sitemap: 'サイトマップ', webhook: 'プッシュソース' },
  targetKinds: {
    folder: 'フォルダ',
    file: 'ファイル',
    repo: 'リポジトリ',
    database: 'データベース',
    page: 'ページ',
    team: 'チーム',
    channel: 'チャンネル',
    label: 'ラベル',
    mailfolder: 'フォルダ',
  },
  schedules: {
    '1h': { short: '毎時', full: '1時間ごと' },
    '6h': { short: '6時間ごと', full: '6時間ごと' },
    '24h': { short: '毎日', full: '24時間ごと' },
    '7d': { short: '毎週', full: '7日ごと' },
  },
} satisfies Translation<typeof getContextVocabulary>;
