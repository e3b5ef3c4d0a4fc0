/*
 * Holds Indonesian text for browsing and restoring canvas versions, with reason labels that
 * explain how a version came about.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * noSnapshots quotes “Tersimpan”, the saved label in canvasToolbar.ts, so the two must match. The
 * two restore descriptions make opposite promises: one says the current draft is kept as a backup,
 * the other that edits will be lost because the backup failed.
 */
export default {
  versionHistory: 'Riwayat versi',
  close: 'Tutup riwayat',
  noSnapshots: 'Belum ada versi tersimpan. Edit dokumen dan tunggu hingga muncul “Tersimpan”.',
  restore: 'Pulihkan',
  restoreVersionA11y: 'Pulihkan versi ini',
  restoreVersionTitle: 'Pulihkan versi ini?',
  restoreBackupDescription: 'Draf Anda saat ini akan disimpan sebagai cadangan yang bisa dipulihkan.',
  unsavedTitle: 'Editan terakhir Anda belum tersimpan',
  unsavedDescription: 'Editan itu gagal dicadangkan dan akan hilang jika Anda memulihkan versi ini.',
  restoreAnyway: 'Tetap pulihkan',
  draftOutOfDateTitle: 'Draf usang',
  draftOutOfDateDescription:
    'Sesi lain mengedit kanvas ini. Versi Anda telah dimuat ulang; coba pulihkan lagi.',
  today: 'Hari ini',
  yesterday: 'Kemarin',
  reasons: {
    draft_created: 'Kanvas dibuat',
    assistant_update: 'Saran AI',
    manual_edit: 'Editan manual',
    artifact_published: 'Diterbitkan',
    restore_backup: 'Cadangan sebelum pemulihan',
    restore_applied: 'Dipulihkan',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
