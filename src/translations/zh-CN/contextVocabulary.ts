/*
 * Names context categories, source types, sync targets and schedules in Simplified Chinese, keyed
 * by their codes.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Translate the values, not the keys. Two codes may share a word, as folder and mailfolder do.
 * Schedules carry a short and a full form: '24h' is "每天" or "每 24 小时一次".
 */
export default {
  categories: {
    development: '开发',
    marketing: '营销',
    design: '设计',
    legal: '法律',
    finance: '财务',
    education: '教育',
    science: '科学',
    health: '健康',
    business: '商业',
    writing: '写作',
    data: '数据与分析',
    other: '其他',
    general: '通用',
  },
  sourceTypes: { page: '网页', sitemap: '站点地图', webhook: '推送来源' },
  targetKinds: {
    folder: '文件夹',
    file: '文件',
    repo: '仓库',
    database: '数据库',
    page: '页面',
    team: '团队',
    channel: '频道',
    label: '标签',
    mailfolder: '文件夹',
  },
  schedules: {
    '1h': { short: '每小时', full: '每小时一次' },
    '6h': { short: '每 6 小时', full: '每 6 小时一次' },
    '24h': { short: '每天', full: '每 24 小时一次' },
    '7d': { short: '每周', full: '每 7 天一次' },
  },
} satisfies Translation<typeof getContextVocabulary>;
