import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'Satu arahan suara ditolak. Semak sembang sebelum bergantung pada jawapannya.',
  'Camera input is available with Gemini Live.': 'Input kamera tersedia dengan Gemini Live.',
  'Could not establish an audio connection.': 'Tidak dapat mewujudkan sambungan audio.',
  'Could not negotiate the voice connection.': 'Tidak dapat menyediakan sambungan suara.',
  'Could not send text to voice.': 'Tidak dapat menghantar teks ke sesi suara.',
  'Could not send the voice update.': 'Tidak dapat menghantar kemas kini suara.',
  'Could not start GPT-Live.': 'Tidak dapat memulakan GPT-Live.',
  'Could not update voice sources.': 'Tidak dapat mengemas kini sumber suara.',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'GPT-Live memerlukan versi aplikasi yang lebih baharu. Kemas kini melalui TestFlight, atau tukar kepada Gemini Live dalam Tetapan.',
  'Lookup sources': 'Sumber rujukan',
  'Screen sharing is available with Gemini Live.': 'Perkongsian skrin tersedia dengan Gemini Live.',
  'Voice connection lost. Start a new call to continue.':
    'Sambungan suara terputus. Mulakan panggilan baharu untuk meneruskan.',
  'Voice failed.': 'Suara gagal.',
} satisfies Translation<typeof gptLiveTexts>;
