/*
 * Collects Malay text for video and audio controls, service status alerts and the required-update
 * screen.
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * Tokens here use single braces, {count} and {message}, and must stay spelled that way. With a
 * count of 3, "{count} ciri terjejas" is meant to read "3 ciri terjejas".
 */
export default {
  video: { pause: 'Jeda video', play: 'Mainkan video', unmute: 'Nyahsenyap video', mute: 'Senyapkan video' },
  audio: { failedToLoad: 'Gagal memuatkan audio', response: 'Respons audio' },
  serviceHealth: {
    featuresAffected: '{count} ciri terjejas',
    someFeaturesMayHaveIssues: 'Sesetengah ciri mungkin mengalami masalah',
    down: '{count} tergendala',
    degraded: '{count} merosot',
    more: 'Lagi',
    less: 'Kurang',
    unavailable: 'tidak tersedia',
    slower: 'lebih perlahan',
    dismissAlert: 'Tutup makluman',
    alertLabel: 'Makluman status perkhidmatan: {message}',
  },
  update: {
    required: 'Kemas kini diperlukan',
    description: 'Versi baharu Marrowtide tersedia. Kemas kini aplikasi untuk meneruskan.',
    updateApp: 'Kemas kini aplikasi',
  },
} satisfies MediaSystemCopy;
