/*
 * Gives the Malay text of the marketplace screen: content types, scopes, sort orders, search and
 * empty states. Fixed wording is plain strings, while wording that depends on a type label or
 * query is built by small functions.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceCopy } from '@/marketplace/marketplace.copy';

export default {
  title: 'Pasaran',
  types: { recipes: 'Resipi', contexts: 'Konteks', artifacts: 'Aset' },
  scopes: { mine: 'Milik saya', favorites: 'Kegemaran', enterprise: 'Perusahaan' },
  all: 'Semua',
  // The label keeps its capital here: "Resipi" gives "Cari Resipi…".
  search: (label) => `Cari ${label}…`,
  clearSearch: 'Kosongkan carian',
  sort: { popular: 'Popular', newest: 'Terbaharu', trending: 'Sohor kini', rating: 'Penilaian tertinggi' },
  enterpriseEmpty: 'Belum ada apa-apa dikongsi dengan perusahaan anda.',
  loading: 'Memuatkan…',
  // Lowercases the label because it falls mid-sentence, but quotes the query as typed: ("Resipi",
  // "Kopi") gives "Tiada resipi sepadan dengan “Kopi”".
  emptySearch: (label, query) => `Tiada ${label.toLowerCase()} sepadan dengan “${query}”`,
  emptyType: (label) => `Belum ada ${label.toLowerCase()}`,
  emptyDescription: 'Kandungan pasaran awam akan dipaparkan di sini setelah pentadbir menerbitkannya.',
  emptyFavorites: (label) => `Belum ada ${label.toLowerCase()} kegemaran`,
  // The label opens this sentence, so its capital is kept.
  emptyFavoritesDescription: (label) => `${label} kegemaran anda akan dipaparkan di sini.`,
  artifact: {
    retry: 'Cuba lagi',
    noPublic: 'Belum ada aset awam',
    noPublicDescription:
      'Aset ialah ciptaan HTML, React, SVG atau Mermaid interaktif yang dihasilkan oleh sembang anda.',
  },
} satisfies Translation<typeof getMarketplaceCopy>;
