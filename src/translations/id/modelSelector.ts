/*
 * Supplies Indonesian wording for choosing a model: searching and filtering the list, telling
 * whether attachments can be read, marking favourites and reading a model's details. Text that
 * carries a name or number is a function returning a finished phrase; the rest is fixed. Names and
 * counts pass through as given.
 */
import type { Translation } from '@/i18n/copy';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * Keys under useCases and capabilityDetails are identifiers, some in snake case such as image_gen,
 * and stay untranslated. Each of those entries pairs a label with a longer text, named description
 * in the first group and supported in the second.
 */
export default {
  selector: {
    title: 'Panel model',
    close: 'Tutup panel model',
    search: 'Cari model…',
    searchAll: (count) => `Cari di semua ${count} model`,
    noFilterResults: 'Tidak ada model yang cocok dengan filter terpilih',
    noMatches: 'Tidak ada model yang cocok dengan filter Anda',
    noModels: 'Tidak ada model yang tersedia',
    info: 'info',
  },
  sections: {
    best: 'TERBAIK UNTUK OBROLAN INI',
    favorites: 'Favorit',
    recent: 'Baru dipakai',
    other: 'Lainnya',
  },
  categories: {
    chat: 'Obrolan',
    image: 'Gambar',
    video: 'Video',
    audio: 'Audio',
    music: 'Musik',
  },
  menus: {
    category: (name) => `Kategori model: ${name}`,
    // “Model” needs no plural, so 1 and 40 read “1 model” and “40 model”.
    modelCount: (count) => `${count} model`,
    filters: 'Filter kemampuan',
    // A count of 0 still reads “Filter kemampuan, 0 aktif”; this function has no separate wording
    // for none.
    activeFilters: (count) => `Filter kemampuan, ${count} aktif`,
    noProviders: 'Tidak ada penyedia dalam kategori ini',
  },
  attachments: {
    unnamed: 'Lampiran',
    several: (count) => `${count} lampiran`,
    // The count is of those that cannot read, not of attachments: 3 gives “3 tidak dapat
    // membacanya”.
    cannotReadIt: (count) => `${count} tidak dapat membacanya`,
    // Same text as cannotReadIt, since the suffix “-nya” stands for both “it” and “them”.
    cannotReadThem: (count) => `${count} tidak dapat membacanya`,
    cannotReadNote: 'Tidak dapat membaca lampiran, hanya teks',
  },
  badges: { default: 'Bawaan', active: 'Aktif' },
  actions: {
    addFavorite: (name) => `Tambahkan ${name} ke favorit`,
    // Removing takes “dari” where adding takes “ke”, so swapping the verb alone would not turn one
    // phrase into the other.
    removeFavorite: (name) => `Hapus ${name} dari favorit`,
    chooseModel: (name) => `Pilih ${name}`,
  },
  detail: {
    back: 'Kembali',
    more: 'selengkapnya',
    less: 'ringkas',
    bestFor: 'Cocok untuk',
    capabilities: 'Kemampuan',
    technicalDetails: 'Detail teknis',
    contextWindow: 'Jendela konteks',
    maxOutput: 'Keluaran maks.',
    inputTypes: 'Jenis masukan',
    outputTypes: 'Jenis keluaran',
    // The size is printed unchanged, so any shortening must happen before the call: “128K” gives
    // “128K token”.
    tokenCount: (size) => `${size} token`,
    // Same wording as chooseModel under actions, but a separate entry, so changing one leaves the
    // other as it is.
    selectModel: (name) => `Pilih ${name}`,
    defaultModel: 'Model bawaan',
  },
  modalities: {
    text: 'Teks',
    image: 'Gambar',
    audio: 'Audio',
    video: 'Video',
    file: 'Berkas',
  },
  useCases: {
    complexAnalysis: {
      label: 'Analisis rumit',
      description: 'Pemecahan masalah bertahap, riset, dan penalaran mendalam',
    },
    imageUnderstanding: {
      label: 'Pemahaman gambar',
      description: 'Analisis foto, diagram, tangkapan layar, dan dokumen visual',
    },
    creativeImagery: {
      label: 'Gambar kreatif',
      description: 'Buat karya seni, ilustrasi, dan konsep visual',
    },
    research: { label: 'Riset terkini', description: 'Akses informasi dan peristiwa terkini' },
    longDocuments: {
      label: 'Dokumen panjang',
      description: 'Olah dokumen panjang, tinjauan kode, dan makalah riset',
    },
    coding: { label: 'Pemrograman', description: 'Pembuatan kode, debugging, dan pemecahan masalah teknis' },
    generalChat: { label: 'Obrolan umum', description: 'Percakapan sehari-hari dan pertanyaan singkat' },
    writing: { label: 'Penulisan', description: 'Penulisan kreatif, penyuntingan, dan pembuatan konten' },
    toolUse: {
      label: 'Integrasi alat',
      description: 'Jalankan fungsi, gunakan API, dan operasi terstruktur',
    },
  },
  capabilityDetails: {
    vision: {
      label: 'Penglihatan',
      supported: 'Dapat memahami dan menganalisis gambar, tangkapan layar, diagram, dan dokumen',
    },
    reasoning: {
      label: 'Berpikir panjang',
      supported: 'Menalar langkah demi langkah untuk memecahkan masalah rumit',
    },
    image_gen: {
      label: 'Pembuatan gambar',
      supported: 'Dapat membuat gambar, karya seni, dan konten visual dari deskripsi',
    },
    video_gen: { label: 'Video', supported: 'Pembuatan video' },
    audio_output: { label: 'Audio', supported: 'Keluaran audio: dapat menghasilkan ucapan' },
    web_search: { label: 'Pencarian web', supported: 'Dapat mengakses informasi terkini dari internet' },
    function_calling: {
      label: 'Alat & fungsi',
      supported: 'Dapat memakai alat luar, API, dan operasi terstruktur',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
