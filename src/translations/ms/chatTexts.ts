import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Attachment: 'Lampiran',
  'Please review the attached files.': 'Sila semak fail yang dilampirkan.',
  "I'll choose": 'Saya akan pilih',
  'The turn could not finish.': 'Giliran ini tidak dapat diselesaikan.',
  "That didn't go through. Please try again.": 'Tidak berjaya dihantar. Sila cuba lagi.',
  "Couldn't reach the server.": 'Tidak dapat menghubungi pelayan.',
  'New Chat': 'Sembang baharu',
  'Failed to create chat': 'Gagal mencipta sembang',
  Unknown: 'Tidak diketahui',
  'Something went wrong. Please try again or switch to a different model.':
    'Berlaku masalah. Sila cuba lagi atau tukar kepada model lain.',
  'Generated image — open fullscreen': 'Imej dijana — buka skrin penuh',
  'Copy message': 'Salin mesej',
  Queued: 'Dalam giliran',
  'In context': 'Dalam konteks',
  Source: 'Sumber',
  Document: 'Dokumen',
  Meeting: 'Mesyuarat',
  'Your Documents': 'Dokumen anda',
  'Generating image…': 'Menjana imej…',
  'Generating video…': 'Menjana video…',
  'Generating music…': 'Menjana muzik…',
} satisfies Translation<typeof chatTexts>;
