/*
 * Supplies the Indonesian wording for the chat library, the folder picker and the folder defaults.
 * Fixed labels are strings; phrases that carry a search, name, limit or count are functions that
 * return finished text.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  library: {
    loadMore: 'Muat lagi',
    loadingMore: 'Memuat…',
    searchChats: 'Cari obrolan…',
    searchFolder: 'Cari di folder ini…',
    clearSearch: 'Hapus pencarian',
    // The search is quoted as given; an empty one would leave bare quotes, “”.
    noResults: (search) => `Tidak ada hasil untuk “${search}”`,
    noChats: 'Belum ada obrolan',
    startHint: 'Mulai percakapan baru di bawah agar muncul di sini.',
    newChat: 'Obrolan baru',
    starred: 'Berbintang',
    // Indonesian nouns keep one form after a number, so the raw count is ignored and shown is
    // inserted as given: 1 reads “1 hasil” and 12 reads “12 hasil”.
    results: (_count, shown) => `${shown} hasil`,
    contextCount: (_count, shown) => `${shown} konteks`,
    dateGroups: {
      today: 'Hari ini',
      yesterday: 'Kemarin',
      previous7Days: '7 hari terakhir',
      older: 'Lebih lama',
    },
  },
  folderPicker: {
    moveTitle: 'Pindahkan ke folder',
    noFolder: 'Tanpa folder',
    currentlyIn: (name) => `Sekarang di ${name}`,
    folders: 'Folder',
    folderCount: (_count, shown) => `${shown} folder`,
    chats: (_count, shown) => `${shown} obrolan`,
    noFolders: 'Belum ada folder',
    namePlaceholder: 'Ide kampanye',
    create: 'Buat',
    failedCreate: 'Gagal membuat folder',
  },
  folderDefaults: {
    defaultContexts: 'Konteks bawaan',
    addContext: 'Tambah konteks',
    failedLoad: 'Gagal memuat bawaan folder',
    failedSave: 'Gagal menyimpan bawaan folder',
    loadingContexts: 'Memuat konteks…',
    limitReached: (limit) => `Anda dapat menambah hingga ${limit} konteks bawaan per folder.`,
    folderFallback: 'folder',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
