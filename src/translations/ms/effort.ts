import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

export default {
  title: 'Usaha',
  subtitle: 'Berapa banyak usaha untuk setiap balasan?',
  labels: { savings: 'Jimat', balanced: 'Seimbang', quality: 'Kualiti', custom: 'Tersuai' },
  hints: {
    savings: 'Model ringan dan pantas yang paling jimat',
    balanced: 'Model berkebolehan untuk kerja harian',
    quality: 'Model paling berkuasa untuk tugasan paling sukar',
    custom: 'Model yang anda pilih sendiri',
  },
  notice: {
    quality: {
      title: 'Usaha Kualiti dihidupkan',
      body: 'Balasan datang daripada model paling berkuasa. Ia mengambil masa lebih lama dan menggunakan lebih banyak kuota anda.',
    },
    balanced: {
      title: 'Usaha Seimbang dihidupkan',
      body: 'Model harian menjawab, dan model yang lebih berkuasa mengambil alih apabila diperlukan.',
    },
    gotIt: 'Faham',
    dismiss: 'Tutup notis',
  },
  routes: { count: (count) => `${count} model` },
} satisfies Translation<typeof getEffortCopy>;
