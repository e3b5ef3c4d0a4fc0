/*
 * Provides Indonesian texts for the cards and controls only. Without a `flow` group, titles,
 * buttons and the first question appear in English, so the page that shows the new workspace mixes
 * both languages.
 */
import type { OnboardingTranslation } from '../english';

/**
 * If `flow` is added, it needs every key of the English group, as a partial group fails the type
 * check.
 */
export default {
  cards: {
    contextSetupTitle: 'Basis pengetahuan Anda',
    contextSetupBody:
      'Tambahkan berkas, catatan, atau sumber web. Marrowtide menyiapkan konteks ini setelah pemrosesan selesai.',
    addContextSource: 'Tambahkan sumber',
    connectedAppsTitle: 'Aplikasi terhubung',
    connectApp: 'Hubungkan',
    connectionReady: 'Siap dihubungkan',
    connectionOpening: 'Membuka halaman masuk yang aman…',
    connectionConnected: 'Terhubung',
    connectionFailed: 'Gagal menghubungkan — coba lagi',
    connectionSkipped: 'Dilewati',
  },
  controls: {
    muteSpeaker: 'Bisukan speaker',
    unmuteSpeaker: 'Bunyikan speaker',
    muteMicrophone: 'Bisukan mikrofon',
    unmuteMicrophone: 'Aktifkan mikrofon',
    errorMessage: 'Kami tidak dapat menyelesaikan tindakan ini. Silakan coba lagi.',
  },
} satisfies OnboardingTranslation;
