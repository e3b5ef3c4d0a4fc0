import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

export default {
  versionHistory: 'Sejarah versi',
  close: 'Tutup sejarah',
  noSnapshots: 'Belum ada versi tersimpan. Sunting dokumen dan tunggu sehingga Disimpan dipaparkan.',
  restore: 'Pulihkan',
  restoreVersionA11y: 'Pulihkan versi ini',
  restoreVersionTitle: 'Pulihkan versi ini?',
  restoreBackupDescription: 'Draf semasa anda akan disimpan sebagai sandaran yang boleh dipulihkan.',
  unsavedTitle: 'Suntingan terkini anda belum disimpan',
  unsavedDescription: 'Suntingan itu tidak dapat disandarkan dan akan hilang jika anda memulihkan versi ini.',
  restoreAnyway: 'Pulihkan juga',
  draftOutOfDateTitle: 'Draf sudah lapuk',
  draftOutOfDateDescription:
    'Sesi lain telah menyunting kanvas ini. Versi semasa anda telah dimuatkan semula — cuba pulihkan sekali lagi.',
  today: 'Hari ini',
  yesterday: 'Semalam',
  reasons: {
    draft_created: 'Kanvas dicipta',
    assistant_update: 'Cadangan AI',
    manual_edit: 'Suntingan manual',
    artifact_published: 'Diterbitkan',
    restore_backup: 'Sandaran sebelum pemulihan',
    restore_applied: 'Dipulihkan',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
