/*
 * Supplies Indonesian labels for picking contexts and meetings to add to a chat, along with their
 * search, empty and selection texts.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';

export default {
  addContext: 'Tambah konteks',
  addToChat: 'Tambahkan ke obrolan',
  clearAll: 'Hapus semua',
  contexts: 'Konteks',
  meetings: 'Rapat',
  searchContexts: 'Cari konteks…',
  searchMeetings: 'Cari rapat…',
  noContexts: 'Belum ada konteks',
  noIndexedMeetings: 'Belum ada rapat yang diindeks',
  allMeetings: 'Semua rapat',
  searchAllMeetings: 'Cari di semua rapat Anda',
  community: 'Komunitas',
  done: 'Selesai',
  // The label is lowercased because it sits mid-sentence, while the query keeps its case: “Rapat”
  // and “Q3” give “Tidak ada rapat untuk “Q3””.
  noResults: (label, query) => `Tidak ada ${label.toLowerCase()} untuk “${query}”`,
  selectedCount: (count) => `Dipilih (${count})`,
  documentCount: (_count, shown) => `${shown} dokumen`,
} satisfies Translation<typeof getContextSelectorCopy>;
