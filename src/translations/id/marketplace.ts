/*
 * Supplies Indonesian wording for the marketplace: item types, scopes, sorting and its empty
 * states. Several functions take an item label, so one phrase serves recipes, contexts and
 * artifacts alike.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: 'Pasar',
  types: { recipes: 'Resep', contexts: 'Konteks', artifacts: 'Aset' },
  scopes: { mine: 'Milik saya', favorites: 'Favorit', enterprise: 'Perusahaan' },
  all: 'Semua',
  // Lowercased because the label falls mid-sentence: “Resep” gives “Cari resep…”.
  search: (label) => `Cari ${label.toLowerCase()}…`,
  clearSearch: 'Hapus pencarian',
  sort: { popular: 'Populer', newest: 'Terbaru', trending: 'Sedang tren', rating: 'Nilai tertinggi' },
  enterpriseEmpty: 'Belum ada yang dibagikan kepada perusahaan Anda.',
  loading: 'Memuat…',
  emptySearch: (label, query) => `Tidak ada ${label.toLowerCase()} yang cocok dengan “${query}”`,
  emptyType: (label) => `Belum ada ${label.toLowerCase()}`,
  emptyDescription: 'Konten publik Pasar akan muncul di sini setelah diterbitkan admin.',
  emptyFavorites: (label) => `Belum ada ${label.toLowerCase()} favorit`,
  // Here the label opens the sentence, so its capital is kept, unlike in the other label
  // functions: “Resep yang Anda favoritkan akan muncul di sini.”
  emptyFavoritesDescription: (label) => `${label} yang Anda favoritkan akan muncul di sini.`,
  artifact: {
    retry: 'Coba lagi',
    noPublic: 'Belum ada aset publik',
    noPublicDescription:
      'Aset adalah karya interaktif HTML, React, SVG, atau Mermaid yang dihasilkan obrolan Anda.',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
