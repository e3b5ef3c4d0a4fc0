/*
 * Holds the Simplified Chinese text for the chat library, the folder picker and folder defaults.
 * Its counting functions receive both a raw count and a display form, and use only the latter.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  library: {
    loadMore: '加载更多',
    loadingMore: '正在加载…',
    searchChats: '搜索对话…',
    searchFolder: '搜索此文件夹…',
    clearSearch: '清除搜索',
    noResults: (search) => `没有“${search}”的相关结果`,
    noChats: '暂无对话',
    startHint: '在下方发起新对话，它就会显示在这里。',
    newChat: '新对话',
    starred: '已加星标',
    // The raw count is ignored because Chinese needs no plural choice; results(1234, '1,234')
    // gives '1,234 个结果'.
    results: (_count, shown) => `${shown} 个结果`,
    contextCount: (_count, shown) => `${shown} 个上下文`,
    dateGroups: { today: '今天', yesterday: '昨天', previous7Days: '过去 7 天', older: '更早' },
  },
  folderPicker: {
    moveTitle: '移至文件夹',
    noFolder: '无文件夹',
    // Wraps the folder name in Chinese quotation marks, so the name should arrive without its own.
    currentlyIn: (name) => `当前位于“${name}”`,
    folders: '文件夹',
    folderCount: (_count, shown) => `${shown} 个文件夹`,
    chats: (_count, shown) => `${shown} 个对话`,
    noFolders: '暂无文件夹',
    namePlaceholder: '活动创意',
    create: '创建',
    failedCreate: '创建文件夹失败',
  },
  folderDefaults: {
    defaultContexts: '默认上下文',
    addContext: '添加上下文',
    failedLoad: '加载文件夹默认设置失败',
    failedSave: '保存文件夹默认设置失败',
    loadingContexts: '正在加载上下文…',
    // The limit comes from the caller, so this text follows any change to it.
    limitReached: (limit) => `每个文件夹最多可添加 ${limit} 个默认上下文。`,
    folderFallback: '文件夹',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
