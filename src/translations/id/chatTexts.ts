/*
 * Maps English chat phrases to Indonesian: message and source labels, sending and creation
 * failures, and progress text for generated media. The English phrase is the key, so its
 * punctuation and apostrophes belong to it.
 */
import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keys with spaces or punctuation need quotes, and those with an apostrophe use double quotes;
 * single words such as Queued stay bare.
 */
export default {
  Attachment: 'Lampiran',
  'Please review the attached files.': 'Tolong tinjau berkas terlampir.',
  "I'll choose": 'Saya pilih sendiri',
  'The turn could not finish.': 'Giliran ini tidak dapat diselesaikan.',
  "That didn't go through. Please try again.": 'Belum berhasil. Silakan coba lagi.',
  "Couldn't reach the server.": 'Tidak dapat menjangkau server.',
  'New Chat': 'Obrolan baru',
  'Failed to create chat': 'Gagal membuat obrolan',
  Unknown: 'Tidak diketahui',
  'Something went wrong. Please try again or switch to a different model.':
    'Terjadi kesalahan. Coba lagi atau ganti model.',
  'Generated image — open fullscreen': 'Gambar yang dibuat: buka layar penuh',
  'Copy message': 'Salin pesan',
  Queued: 'Dalam antrean',
  'In context': 'Dalam konteks',
  Source: 'Sumber',
  Document: 'Dokumen',
  Meeting: 'Rapat',
  'Your Documents': 'Dokumen Anda',
  'Generating image…': 'Membuat gambar…',
  'Generating video…': 'Membuat video…',
  'Generating music…': 'Membuat musik…',
} satisfies Translation<typeof chatTexts>;
