/*
 * Provides the Malay text of a model picker, from searching and filtering through to the details
 * of a single model. Text is grouped by the part of the picker it belongs to, and callers reach it
 * by property path. Entries that include a count or a name are functions, while the rest are plain
 * strings. No state is kept, so the output of a function depends only on its argument.
 */
import type { Translation } from '@/i18n/copy';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * Property names are lookup keys and must keep their exact form, including the mix of styles:
 * useCases has names like imageUnderstanding, while capabilityDetails has names like image_gen.
 * Turning a function entry into a plain string would make any call to it throw at run time. The
 * capitals in sections.best are part of the stored text.
 */
export default {
  selector: {
    title: 'Panel model',
    close: 'Tutup panel model',
    search: 'Cari model…',
    // "Kesemua" means all of them, so count should be the full number being searched: 40 gives
    // "Cari dalam kesemua 40 model".
    searchAll: (count) => `Cari dalam kesemua ${count} model`,
    noFilterResults: 'Tiada model sepadan dengan penapis yang dipilih',
    noMatches: 'Tiada model sepadan dengan penapis anda',
    noModels: 'Tiada model tersedia',
    info: 'maklumat',
  },
  sections: {
    best: 'TERBAIK UNTUK SEMBANG INI',
    favorites: 'Kegemaran',
    recent: 'Baru digunakan',
    other: 'Lain-lain',
  },
  categories: {
    chat: 'Sembang',
    image: 'Imej',
    video: 'Video',
    audio: 'Audio',
    music: 'Muzik',
  },
  menus: {
    category: (name) => `Kategori model: ${name}`,
    // One form serves every number, because "model" takes no plural ending: 1 gives "1 model" and
    // 12 gives "12 model".
    modelCount: (count) => `${count} model`,
    filters: 'Penapis keupayaan',
    // Starts with the same words as menus.filters and adds the number in use, so a wording change
    // belongs in both; 2 gives "Penapis keupayaan, 2 aktif".
    activeFilters: (count) => `Penapis keupayaan, ${count} aktif`,
    noProviders: 'Tiada penyedia dalam kategori ini',
  },
  attachments: {
    unnamed: 'Lampiran',
    // Covers the case of more than one attachment, though the Malay wording would read correctly
    // for one as well.
    several: (count) => `${count} lampiran`,
    // Here count is the number that can't read the attachment, not the number of attachments: 3
    // gives "3 tidak dapat membacanya".
    cannotReadIt: (count) => `${count} tidak dapat membacanya`,
    // Same text as cannotReadIt, because "-nya" stands for both "it" and "them"; the separate
    // entry keeps the singular and plural names available to callers.
    cannotReadThem: (count) => `${count} tidak dapat membacanya`,
    cannotReadNote: 'Tidak dapat membaca lampiran — teks sahaja',
  },
  badges: { default: 'Lalai', active: 'Aktif' },
  actions: {
    addFavorite: (name) => `Tambah ${name} ke kegemaran`,
    // Uses "daripada" for removal where addFavorite uses "ke", so the two sentences aren't
    // interchangeable apart from the verb.
    removeFavorite: (name) => `Alih keluar ${name} daripada kegemaran`,
    chooseModel: (name) => `Pilih ${name}`,
  },
  detail: {
    back: 'Kembali',
    more: 'lagi',
    less: 'kurang',
    bestFor: 'Terbaik untuk',
    capabilities: 'Keupayaan',
    technicalDetails: 'Butiran teknikal',
    contextWindow: 'Tetingkap konteks',
    maxOutput: 'Output maksimum',
    inputTypes: 'Jenis input',
    outputTypes: 'Jenis output',
    // Inserts size unchanged, so any shortening or digit grouping must be done beforehand: "128K"
    // gives "128K token".
    tokenCount: (size) => `${size} token`,
    selectModel: (name) => `Pilih ${name}`,
    defaultModel: 'Model lalai',
  },
  modalities: {
    text: 'Teks',
    image: 'Imej',
    audio: 'Audio',
    video: 'Video',
    file: 'Fail',
  },
  useCases: {
    complexAnalysis: {
      label: 'Analisis kompleks',
      description: 'Penyelesaian masalah berbilang langkah, penyelidikan dan penaakulan mendalam',
    },
    imageUnderstanding: {
      label: 'Pemahaman imej',
      description: 'Analisis foto, rajah, tangkapan skrin dan dokumen visual',
    },
    creativeImagery: { label: 'Imej kreatif', description: 'Jana karya seni, ilustrasi dan konsep visual' },
    research: {
      label: 'Penyelidikan langsung',
      description: 'Akses maklumat masa nyata dan peristiwa semasa',
    },
    longDocuments: {
      label: 'Dokumen panjang',
      description: 'Proses dokumen panjang, semakan kod dan kertas penyelidikan',
    },
    coding: {
      label: 'Pengekodan',
      description: 'Penjanaan kod, penyahpepijatan dan penyelesaian masalah teknikal',
    },
    generalChat: { label: 'Sembang umum', description: 'Perbualan harian dan soalan ringkas' },
    writing: { label: 'Penulisan', description: 'Penulisan kreatif, penyuntingan dan penghasilan kandungan' },
    toolUse: {
      label: 'Integrasi alat',
      description: 'Laksanakan fungsi, gunakan API dan operasi berstruktur',
    },
  },
  capabilityDetails: {
    vision: {
      label: 'Penglihatan',
      supported: 'Boleh memahami dan menganalisis imej, tangkapan skrin, rajah dan dokumen',
    },
    reasoning: {
      label: 'Pemikiran lanjutan',
      supported: 'Menaakul langkah demi langkah untuk menyelesaikan masalah kompleks berbilang langkah',
    },
    image_gen: {
      label: 'Penjanaan imej',
      supported: 'Boleh mencipta imej, karya seni dan kandungan visual daripada penerangan',
    },
    video_gen: { label: 'Video', supported: 'Penjanaan video' },
    audio_output: { label: 'Audio', supported: 'Output audio — boleh menjana pertuturan' },
    web_search: { label: 'Carian web', supported: 'Boleh mengakses maklumat masa nyata daripada Internet' },
    function_calling: {
      label: 'Alat & fungsi',
      supported: 'Boleh menggunakan alat luaran, API dan operasi berstruktur',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
