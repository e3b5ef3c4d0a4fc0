/*
 * Russian labels for the video settings: duration, resolution, aspect ratio, audio, and the notice
 * shown when policy turns generation off.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'Настройки видео',
  close: 'Закрыть настройки видео',
  duration: 'Длительность',
  // The abbreviation 'с' does not inflect, so 1 and 5 need no plural choice.
  seconds: (count) => `${count} с`,
  resolution: 'Разрешение',
  fullHd: 'Full HD',
  nativeTier: 'Исходное качество',
  ultraHd: 'Ultra HD',
  aspectRatio: 'Соотношение сторон',
  generateAudio: 'Создать аудио',
  includeAudio: 'Добавить звук в видео',
  // No unit is added here, so time must already carry one.
  estimatedTime: (time) => `Примерное время генерации: ${time}`,
  generate: 'Создать видео',
  disabledByPolicy: 'Генерация видео отключена политикой вашей организации.',
} satisfies Translation<typeof getVideoSettingsCopy>;
