import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  'Canvas patch was already applied.': 'Tampalan kanvas sudah diterapkan.',
  'Canvas patch did not change the document.': 'Tampalan kanvas tidak mengubah dokumen.',
  'Canvas update was already applied.': 'Kemas kini kanvas sudah diterapkan.',
  'Canvas update did not change the document.': 'Kemas kini kanvas tidak mengubah dokumen.',
  'Canvas document update was already applied.': 'Kemas kini dokumen kanvas sudah diterapkan.',
  'Canvas document update did not change the document.': 'Kemas kini dokumen kanvas tidak mengubah dokumen.',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'Kemas kini dokumen kanvas ditolak — datanya dikodkan dua kali dan akan menulis aksara lepasan ke dalam dokumen, bukannya pemisah baris.',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    'Penulisan semula kanvas nampaknya tidak lengkap — versi sebelumnya dikekalkan. Minta semula untuk mencuba lagi.',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    'Penulisan semula kanvas nampaknya terputus (strim tamat separuh jalan) — versi sebelumnya dikekalkan. Minta semula untuk mencuba lagi.',
  'Full rewrite applied.': 'Penulisan semula penuh diterapkan.',
} satisfies Translation<typeof canvasEditTexts>;
