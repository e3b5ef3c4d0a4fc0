/*
 * Maps English canvas edit results to Indonesian. They cover edits already applied, edits without
 * effect, rejected or incomplete rewrites, and a full rewrite that succeeded.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Patch, update and document update have separate keys although their messages look alike, so a
 * change to one usually needs the others too. Two rewrite messages differ by cause, one looking
 * incomplete and one cut off mid-stream; both say that the previous version was kept. The long
 * dash belongs to the English key, while the Indonesian text uses a colon or semicolon.
 */
export default {
  'Canvas patch was already applied.': 'Perubahan kanvas sudah diterapkan.',
  'Canvas patch did not change the document.': 'Perubahan kanvas tidak mengubah dokumen.',
  'Canvas update was already applied.': 'Pembaruan kanvas sudah diterapkan.',
  'Canvas update did not change the document.': 'Pembaruan kanvas tidak mengubah dokumen.',
  'Canvas document update was already applied.': 'Pembaruan dokumen kanvas sudah diterapkan.',
  'Canvas document update did not change the document.': 'Pembaruan dokumen kanvas tidak mengubah apa pun.',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'Pembaruan dokumen kanvas ditolak: isinya di-escape dua kali dan akan menulis karakter escape, bukan baris baru.',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    'Penulisan ulang kanvas tampak tidak lengkap; versi sebelumnya dipertahankan. Minta lagi untuk mengulang.',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    'Penulisan ulang kanvas tampak terpotong (aliran berhenti di tengah); versi sebelumnya dipertahankan. Minta lagi untuk mengulang.',
  'Full rewrite applied.': 'Penulisan ulang penuh diterapkan.',
} satisfies Translation<typeof canvasEditTexts>;
