/*
 * Japanese copy for the chat library, folder picker and folder defaults.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  library: {
    loadMore: 'さらに読み込む',
    loadingMore: '読み込み中…',
    searchChats: 'チャットを検索…',
    searchFolder: 'このフォルダを検索…',
    clearSearch: '検索をクリア',
    // Wraps the search text in Japanese quotation marks: '会議' gives '「会議」の検索結果はありません'.
    noResults: (search) => `「${search}」の検索結果はありません`,
    noChats: 'チャットはまだありません',
    startHint: '下から新しい会話を始めると、ここに表示されます。',
    newChat: '新しいチャット',
    starred: 'スター付き',
    // Uses only the second argument, since Japanese needs no plural choice based on the raw count:
    // (1200, '1,200') gives '1,200件の結果'. The first parameter must stay to keep the positions
    // right.
    results: (_count, shown) => `${shown}件の結果`,
    contextCount: (_count, shown) => `${shown}件のコンテキスト`,
    dateGroups: { today: '今日', yesterday: '昨日', previous7Days: '過去7日間', older: 'それ以前' },
  },
  folderPicker: {
    moveTitle: 'フォルダに移動',
    noFolder: 'フォルダなし',
    // Expects the folder's display name and inserts it unaltered.
    currentlyIn: (name) => `現在の場所：${name}`,
    folders: 'フォルダ',
    folderCount: (_count, shown) => `${shown}件のフォルダ`,
    chats: (_count, shown) => `${shown}件のチャット`,
    noFolders: 'フォルダはまだありません',
    namePlaceholder: 'キャンペーン案',
    create: '作成',
    failedCreate: 'フォルダを作成できませんでした',
  },
  folderDefaults: {
    defaultContexts: 'デフォルトのコンテキスト',
    addContext: 'コンテキストを追加',
    failedLoad: 'フォルダのデフォルト設定を読み込めませんでした',
    failedSave: 'フォルダのデフォルト設定を保存できませんでした',
    loadingContexts: 'コンテキストを読み込み中…',
    // The limit is a parameter, so this wording follows whatever maximum the caller passes.
    limitReached: (limit) => `デフォルトのコンテキストは、フォルダごとに${limit}件まで追加できます。`,
    folderFallback: 'フォルダ',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
