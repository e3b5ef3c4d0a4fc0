/*
 * Holds the Malay texts of the app cards and the audio controls; the texts of the flow come from
 * English.
 */
import type { OnboardingTranslation } from '../english';

/**
 * The groups are found in different ways: `cards` by the code from `getOnboardingLanguage`,
 * `controls` by the one from `resolveUiLocale`. The controls below show only if the latter is 'ms'
 * too.
 */
export default {
  cards: {
    contextSetupTitle: 'Pangkalan pengetahuan anda',
    contextSetupBody:
      'Tambah fail, nota atau sumber web. Marrowtide menyediakan konteks ini sebaik sahaja pemprosesan selesai.',
    addContextSource: 'Tambah sumber',
    connectedAppsTitle: 'Aplikasi yang disambungkan',
    connectApp: 'Sambung',
    connectionReady: 'Sedia untuk disambungkan',
    connectionOpening: 'Membuka log masuk selamat…',
    connectionConnected: 'Disambungkan',
    connectionFailed: 'Tidak dapat menyambung — cuba lagi',
    connectionSkipped: 'Dilangkau',
  },
  controls: {
    muteSpeaker: 'Redam pembesar suara',
    unmuteSpeaker: 'Nyahredam pembesar suara',
    muteMicrophone: 'Senyapkan mikrofon',
    unmuteMicrophone: 'Nyahsenyap mikrofon',
    errorMessage: 'Kami tidak dapat menyelesaikan tindakan ini. Sila cuba lagi.',
  },
} satisfies OnboardingTranslation;
