/*
 * Gives the Simplified Chinese texts for connecting, disconnecting and browsing apps. Texts with a
 * name or count are functions, so the value lands where Chinese word order wants it.
 */
import type { Translation } from '@/i18n/copy';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

export default {
  connectApp: (name) => `连接 ${name}`,
  disconnectApp: (name) => `断开 ${name}`,
  cancelConnection: (name) => `停止连接 ${name}`,
  disconnect: '断开连接',
  pending: '待处理',
  refresh: '刷新',
  marketplace: {
    title: '已连接的工具',
    close: '关闭已连接工具页面',
    searchPlaceholder: '搜索应用',
    integrations: '应用类别',
    filters: { connected: '已连接', clear: '清除搜索' },
    categoryLabels: {
      all: '全部类别',
      productivity: '效率',
      communication: '沟通',
      'developer-tools': '开发者工具',
      'project-management': '项目管理',
      storage: '存储',
      crm: '客户关系',
      social: '社交媒体',
      design: '设计',
      support: '客户支持',
      finance: '财务',
    },
    // Chinese nouns have no plural, so the raw count goes unused and the formatted one is shown:
    // (1200, '1,200') gives "1,200 个应用".
    results: (_count, formatted) => `${formatted} 个应用`,
    failedToLoad: '无法加载应用。',
    noToolsFound: '未找到应用',
    noResultsFor: (search) => `没有与“${search}”匹配的内容。`,
    noToolsInCategory: '此类别暂无应用。',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
