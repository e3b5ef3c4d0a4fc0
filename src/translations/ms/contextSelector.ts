import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';

export default {
  addContext: 'Tambah konteks',
  addToChat: 'Tambah ke sembang',
  clearAll: 'Kosongkan semua',
  contexts: 'Konteks',
  meetings: 'Mesyuarat',
  searchContexts: 'Cari konteks…',
  searchMeetings: 'Cari mesyuarat…',
  noContexts: 'Belum ada konteks',
  noIndexedMeetings: 'Belum ada mesyuarat diindeks',
  allMeetings: 'Semua mesyuarat',
  searchAllMeetings: 'Cari dalam semua mesyuarat anda',
  community: 'Komuniti',
  done: 'Selesai',
  noResults: (label, query) => `Tiada ${label} ditemui untuk “${query}”`,
  selectedCount: (count) => `Dipilih (${count})`,
  documentCount: (_count, shown) => `${shown} dokumen`,
} satisfies Translation<typeof getContextSelectorCopy>;
