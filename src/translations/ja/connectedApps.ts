/*
 * Supplies the Japanese copy for connecting, disconnecting and browsing apps. Fixed labels are
 * plain strings, while phrases that contain a name, count or search term are functions returning
 * the finished text.
 */
import type { Translation } from '@/i18n/copy';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

/**
 * The satisfies check also gives the arrow functions below their parameter types, which is why
 * none are annotated. Hyphenated category keys need quotes and act as lookup ids, so translate
 * their values only.
 */
export default {
  connectApp: (name) => `${name}に接続`,
  disconnectApp: (name) => `${name}の接続を解除`,
  cancelConnection: (name) => `${name}への接続を中止`,
  disconnect: '接続を解除',
  pending: '保留中',
  refresh: '更新',
  marketplace: {
    title: '接続済みツール',
    close: '接続済みツールを閉じる',
    searchPlaceholder: 'アプリを検索',
    integrations: 'アプリのカテゴリ',
    filters: { connected: '接続済み', clear: '検索をクリア' },
    categoryLabels: {
      all: 'すべてのカテゴリ',
      productivity: '仕事効率化',
      communication: 'コミュニケーション',
      'developer-tools': '開発ツール',
      'project-management': 'プロジェクト管理',
      storage: 'ストレージ',
      crm: '顧客管理',
      social: 'SNS',
      design: 'デザイン',
      support: 'カスタマーサポート',
      finance: '財務',
    },
    // Japanese has no plural form, so the raw count goes unused and only the preformatted string
    // is shown: '1,234' gives 1,234件のアプリ.
    results: (_count, formatted) => `${formatted}件のアプリ`,
    failedToLoad: 'アプリを読み込めませんでした。',
    noToolsFound: 'アプリが見つかりません',
    noResultsFor: (search) => `「${search}」に一致するものはありません。`,
    noToolsInCategory: 'このカテゴリにはまだアプリがありません。',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
