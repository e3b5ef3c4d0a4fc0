/*
 * Indonesian messages for answering a questionnaire in a chat turn, including rejected, late and
 * duplicate answers. Keys are whole English sentences.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Some keys begin with the full text of another, as 'Could not answer the turn.' does with its
 * 'Please try again.' variant, so matching has to be on the entire string. The 2,000-character
 * limit is typed into both key and translation, where Indonesian writes it as 2.000; changing the
 * limit means editing both.
 */
export default {
  'Complete your other answer before continuing.': 'Lengkapi jawaban Anda yang lain sebelum melanjutkan.',
  'Continue the task using my answers.': 'Lanjutkan tugas dengan jawaban saya.',
  'Could not answer the turn.': 'Gagal menjawab giliran ini.',
  'Could not answer the turn. Please try again.': 'Gagal menjawab giliran ini. Silakan coba lagi.',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'Tidak dapat memastikan tugas sudah berhenti. Periksa statusnya sebelum mencoba lagi.',
  'Could not confirm your answer. Please try again.': 'Gagal mengonfirmasi jawaban Anda. Silakan coba lagi.',
  'Please shorten your additional instructions to 2,000 characters.':
    'Persingkat instruksi tambahan Anda menjadi 2.000 karakter.',
  Task: 'Tugas',
  'The turn is still finishing. Please try again.': 'Giliran ini belum selesai. Silakan coba lagi.',
  'This questionnaire is no longer current.': 'Kuesioner ini sudah tidak berlaku.',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'Kuesioner ini sudah tidak berlaku. Muat ulang percakapan untuk melihat keadaan terbarunya.',
  'Waiting for the question. Please try again.': 'Menunggu pertanyaan. Silakan coba lagi.',
  'Your answer is already being submitted.': 'Jawaban Anda sedang dikirim.',
} satisfies Translation<typeof turnTexts>;
