/*
 * Translates the status and error texts of a live voice call, keyed by the English sentence. The
 * long GPT-Live notice explains two ways out, updating the app or picking Gemini Live.
 */
import type { Translation } from '@/i18n/copy';
import type { liveVoiceTexts } from '@/voice/engine/liveVoiceTexts.copy';

/**
 * That notice also says that choosing Gemini Live hides the message; the Russian keeps this as
 * «чтобы скрыть это сообщение», since otherwise the reason for the choice would be lost.
 */
export default {
  'End the active voice call first.': 'Сначала завершите текущий голосовой звонок.',
  'GPT-Live needs a rebuilt app — this call is using Gemini Live. Update from TestFlight, or pick Gemini Live in Settings to hide this.':
    'Для GPT-Live нужна новая сборка приложения — этот звонок идёт через Gemini Live. Обновитесь через TestFlight или выберите Gemini Live в настройках, чтобы скрыть это сообщение.',
  'Responding…': 'Отвечает…',
  'Session lost': 'Сеанс прерван',
  'The live session dropped. Tap to reconnect.':
    'Голосовой сеанс прервался. Нажмите, чтобы подключиться снова.',
  'Voice Conversation': 'Голосовой разговор',
} satisfies Translation<typeof liveVoiceTexts>;
