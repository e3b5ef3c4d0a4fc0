/*
 * Holds the Russian system texts for video and audio controls, service health alerts and a
 * required app update. Everything is a plain string, with no functions; the changing parts are
 * marked by name in single braces.
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * {count} and {message} sit in ordinary quotes, so they are literal text and must keep their names
 * for a later substitution to find them. Lower-case entries such as «не работает: {count}» are
 * fragments rather than full sentences.
 */
export default {
  video: {
    pause: 'Приостановить видео',
    play: 'Воспроизвести видео',
    unmute: 'Включить звук видео',
    mute: 'Выключить звук видео',
  },
  audio: { failedToLoad: 'Не удалось загрузить аудио', response: 'Аудиоответ' },
  serviceHealth: {
    featuresAffected: 'Затронуто функций: {count}',
    someFeaturesMayHaveIssues: 'Некоторые функции могут работать со сбоями',
    down: 'не работает: {count}',
    degraded: 'со сбоями: {count}',
    more: 'Ещё',
    less: 'Меньше',
    unavailable: 'недоступно',
    slower: 'медленнее',
    dismissAlert: 'Закрыть предупреждение',
    alertLabel: 'Предупреждение о работе сервиса: {message}',
  },
  update: {
    required: 'Требуется обновление',
    description: 'Доступна новая версия Marrowtide. Обновите приложение, чтобы продолжить.',
    updateApp: 'Обновить приложение',
  },
} satisfies MediaSystemCopy;
