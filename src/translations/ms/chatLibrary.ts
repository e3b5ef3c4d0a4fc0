import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  library: {
    loadMore: 'Muatkan lagi',
    loadingMore: 'Memuatkan…',
    searchChats: 'Cari sembang…',
    searchFolder: 'Cari dalam folder ini…',
    clearSearch: 'Kosongkan carian',
    noResults: (search) => `Tiada hasil untuk “${search}”`,
    noChats: 'Belum ada sembang',
    startHint: 'Mulakan perbualan baharu di bawah untuk melihatnya di sini.',
    newChat: 'Sembang baharu',
    starred: 'Berbintang',
    results: (_count, shown) => `${shown} hasil`,
    contextCount: (_count, shown) => `${shown} konteks`,
    dateGroups: {
      today: 'Hari ini',
      yesterday: 'Semalam',
      previous7Days: '7 hari lalu',
      older: 'Lebih lama',
    },
  },
  folderPicker: {
    moveTitle: 'Alih ke folder',
    noFolder: 'Tiada folder',
    currentlyIn: (name) => `Kini dalam ${name}`,
    folders: 'Folder',
    folderCount: (_count, shown) => `${shown} folder`,
    chats: (_count, shown) => `${shown} sembang`,
    noFolders: 'Belum ada folder',
    namePlaceholder: 'Idea kempen',
    create: 'Cipta',
    failedCreate: 'Gagal mencipta folder',
  },
  folderDefaults: {
    defaultContexts: 'Konteks lalai',
    addContext: 'Tambah konteks',
    failedLoad: 'Gagal memuatkan tetapan lalai folder',
    failedSave: 'Gagal menyimpan tetapan lalai folder',
    loadingContexts: 'Memuatkan konteks…',
    limitReached: (limit) => `Anda boleh menambah sehingga ${limit} konteks lalai bagi setiap folder.`,
    folderFallback: 'folder',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
