/*
 * Supplies Indonesian wording for video and audio playback, service health alerts and the required
 * app update.
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * In serviceHealth, {count} and {message} sit in quoted strings, not template literals, so
 * JavaScript leaves them untouched. They must keep their exact names and single braces to be
 * replaceable later.
 */
export default {
  video: { pause: 'Jeda video', play: 'Putar video', unmute: 'Bunyikan video', mute: 'Bisukan video' },
  audio: { failedToLoad: 'Gagal memuat audio', response: 'Jawaban audio' },
  serviceHealth: {
    featuresAffected: '{count} fitur terdampak',
    someFeaturesMayHaveIssues: 'Beberapa fitur mungkin sedang bermasalah',
    down: '{count} mati',
    degraded: '{count} terganggu',
    more: 'Lainnya',
    less: 'Lebih sedikit',
    unavailable: 'tidak tersedia',
    slower: 'lebih lambat',
    dismissAlert: 'Tutup peringatan',
    alertLabel: 'Peringatan status layanan: {message}',
  },
  update: {
    required: 'Perlu pembaruan',
    description: 'Versi baru Marrowtide tersedia. Perbarui aplikasi untuk melanjutkan.',
    updateApp: 'Perbarui aplikasi',
  },
} satisfies MediaSystemCopy;
