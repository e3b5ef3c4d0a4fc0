/*
 * Maps English messages about answering a questionnaire and continuing or stopping a task to
 * Malay, keyed by the full English sentence.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Some keys begin with the whole text of another, such as "Could not answer the turn." with and
 * without "Please try again.", so lookups need the complete sentence. The 2,000-character limit is
 * written out in both key and value; changing the number means editing both.
 */
export default {
  'Complete your other answer before continuing.': 'Lengkapkan jawapan anda yang lain sebelum meneruskan.',
  'Continue the task using my answers.': 'Teruskan tugasan menggunakan jawapan saya.',
  'Could not answer the turn.': 'Tidak dapat menjawab giliran ini.',
  'Could not answer the turn. Please try again.': 'Tidak dapat menjawab giliran ini. Sila cuba lagi.',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'Tidak dapat mengesahkan bahawa tugasan telah berhenti. Sila semak statusnya sebelum mencuba lagi.',
  'Could not confirm your answer. Please try again.': 'Tidak dapat mengesahkan jawapan anda. Sila cuba lagi.',
  'Please shorten your additional instructions to 2,000 characters.':
    'Sila pendekkan arahan tambahan anda kepada 2,000 aksara.',
  Task: 'Tugasan',
  'The turn is still finishing. Please try again.': 'Giliran ini masih diselesaikan. Sila cuba lagi.',
  'This questionnaire is no longer current.': 'Soal selidik ini sudah tidak terpakai.',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'Soal selidik ini sudah tidak terpakai. Muat semula perbualan untuk melihat keadaan terkininya.',
  'Waiting for the question. Please try again.': 'Menunggu soalan. Sila cuba lagi.',
  'Your answer is already being submitted.': 'Jawapan anda sedang dihantar.',
} satisfies Translation<typeof turnTexts>;
