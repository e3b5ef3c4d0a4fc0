import type { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import type { Translation } from '@/i18n/copy';

export default {
  regular: ['Terangkan keperluan anda…', 'Taip @ untuk menambah konteks', 'Taip / untuk menggunakan resipi'],
  auto: [
    'Tanya apa sahaja…',
    'Taip @ untuk menambah konteks',
    'Draf dokumen atau slaid…',
    'Taip / untuk menggunakan resipi',
  ],
  autoMeeting: 'Bantu saya bersedia untuk mesyuarat seterusnya…',
  agent: ['Serahkan tugasan…', 'Selesaikan kerja dalam aplikasi anda…'],
  googleAudio: (voice) => [
    `Apakah yang perlu ${voice} katakan?`,
    'Tambah nada, seperti “sebut dengan mesra”…',
  ],
  music: ['Gambarkan sebuah lagu…', 'Nyatakan genre, suasana dan tempo…'],
  modes: {
    deep_think: ['Tanya sesuatu yang sukar…', 'Pertimbangkan sesuatu keputusan…'],
    code: ['Terangkan apa yang hendak dibina…', 'Tampal ralat untuk dibaiki…'],
    creative: ['Mulakan cerita, puisi atau siaran…'],
    images: ['Gambarkan sebuah imej…', 'Lampirkan foto untuk mengubahnya…'],
    video: ['Gambarkan satu babak…', 'Nyatakan pergerakan kamera…'],
    audio: ['Tulis apa yang perlu disebut…'],
    research: ['Apakah yang perlu saya selidik?', 'Bandingkan pilihan, berserta sumber…'],
    plan: ['Terangkan matlamat anda…'],
  },
  status: { connecting: 'Menyambung…' },
  tools: { promptEnhance: 'Perbaik prom' },
} satisfies Translation<typeof getChatInputCopy>;
