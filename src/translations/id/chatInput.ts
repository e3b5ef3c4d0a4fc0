/*
 * Supplies the Indonesian prompts for the chat input: lists of hints for regular, automatic, agent
 * and mode-specific composing, plus short status and tool labels. The imports are type-only and
 * erased at build time, so the object holds plain strings and lists with one function among them.
 */
import type { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import type { Translation } from '@/i18n/copy';

export default {
  regular: ['Jelaskan kebutuhan Anda…', 'Ketik @ untuk menambah konteks', 'Ketik / untuk memakai resep'],
  auto: [
    'Tanyakan apa saja…',
    'Ketik @ untuk menambah konteks',
    'Susun dokumen atau presentasi…',
    'Ketik / untuk memakai resep',
  ],
  autoMeeting: 'Siapkan saya untuk rapat berikutnya…',
  agent: ['Serahkan sebuah tugas…', 'Bereskan pekerjaan di aplikasi Anda…'],
  // Builds both hints on each call because the first names the voice: “Kore” gives “Apa yang harus
  // diucapkan Kore?”, while the second hint is fixed.
  googleAudio: (voice) => [
    `Apa yang harus diucapkan ${voice}?`,
    'Tambahkan nada, misalnya “ucapkan dengan hangat”…',
  ],
  music: ['Jelaskan sebuah lagu…', 'Sebutkan genre, suasana, dan tempo…'],
  modes: {
    deep_think: ['Tanyakan hal yang sulit…', 'Pikirkan keputusan masak-masak…'],
    code: ['Jelaskan yang ingin dibuat…', 'Tempel galat untuk diperbaiki…'],
    creative: ['Mulai cerita, puisi, atau postingan…'],
    images: ['Jelaskan sebuah gambar…', 'Lampirkan foto untuk diubah…'],
    video: ['Jelaskan sebuah adegan…', 'Jelaskan gerakan kameranya…'],
    audio: ['Tulis yang harus diucapkan…'],
    research: ['Apa yang perlu saya telusuri?', 'Bandingkan pilihan, dengan sumbernya…'],
    plan: ['Jelaskan tujuan Anda…'],
  },
  status: { connecting: 'Menghubungkan…' },
  tools: { promptEnhance: 'Sempurnakan prompt' },
} satisfies Translation<typeof getChatInputCopy>;
