/*
 * Translates the messages of a GPT-Live voice call, mostly failures in connecting, sending or
 * updating, keyed by their full English text. Each failure has its own sentence, so the wording
 * tells the user which step went wrong.
 */
import type { Translation } from '@/i18n/copy';
import type { gptLiveTexts } from '@/voice/gpt/gptLiveTexts.copy';

/**
 * Product names such as GPT-Live, Gemini Live and TestFlight stay in Latin script so that users
 * can match them with what they see elsewhere. Where the English message tells the user what to do
 * next, such as checking the chat, updating the app or starting a new call, the Russian has to
 * keep that instruction and not just the failure.
 */
export default {
  'A voice command was rejected. Check the chat before relying on the answer.':
    'Голосовая команда отклонена. Проверьте чат, прежде чем полагаться на ответ.',
  'Camera input is available with Gemini Live.': 'Камера доступна в Gemini Live.',
  'Could not establish an audio connection.': 'Не удалось установить аудиосоединение.',
  'Could not negotiate the voice connection.': 'Не удалось согласовать голосовое соединение.',
  'Could not send text to voice.': 'Не удалось отправить текст в голосовой сеанс.',
  'Could not send the voice update.': 'Не удалось отправить обновление в голосовой сеанс.',
  'Could not start GPT-Live.': 'Не удалось запустить GPT-Live.',
  'Could not update voice sources.': 'Не удалось обновить источники голосового сеанса.',
  'GPT-Live needs a newer version of the app. Update from TestFlight, or switch to Gemini Live in Settings.':
    'Для GPT-Live нужна более новая версия приложения. Обновитесь через TestFlight или выберите Gemini Live в настройках.',
  'Lookup sources': 'Найденные источники',
  'Screen sharing is available with Gemini Live.': 'Показ экрана доступен в Gemini Live.',
  'Voice connection lost. Start a new call to continue.':
    'Голосовое соединение потеряно. Начните новый звонок, чтобы продолжить.',
  'Voice failed.': 'Сбой голосового режима.',
} satisfies Translation<typeof gptLiveTexts>;
