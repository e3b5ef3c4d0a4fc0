/*
 * Supplies Indonesian wording for choosing how much effort goes into an answer. Level keys such as
 * quality recur under labels, hints and notice, so renaming a level touches several places.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

/**
 * Notices exist for quality and balanced alone, and their titles repeat the level's label, so the
 * two must stay in step.
 */
export default {
  title: 'Upaya',
  subtitle: 'Seberapa besar upaya untuk tiap jawaban?',
  labels: { savings: 'Hemat', balanced: 'Seimbang', quality: 'Kualitas', custom: 'Khusus' },
  hints: {
    savings: 'Model ringan dan cepat yang paling irit',
    balanced: 'Model andal untuk pekerjaan sehari-hari',
    quality: 'Model terkuat, untuk tugas tersulit',
    custom: 'Model yang Anda pilih sendiri',
  },
  notice: {
    quality: {
      title: 'Upaya Kualitas aktif',
      body: 'Jawaban berasal dari model terkuat. Waktunya lebih lama dan kuota Anda lebih banyak terpakai.',
    },
    balanced: {
      title: 'Upaya Seimbang aktif',
      body: 'Model sehari-hari menjawab, dan model yang lebih kuat turun tangan bila diperlukan.',
    },
    gotIt: 'Mengerti',
    dismiss: 'Tutup pemberitahuan',
  },
  routes: { count: (count) => `${count} model` },
} satisfies Translation<typeof getEffortCopy>;
