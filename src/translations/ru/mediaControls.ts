/*
 * Provides the Russian labels and result messages of an audio player, covering playback, seeking,
 * speed and downloads.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

/**
 * normalRate is feminine because it describes «скорость».
 */
export default {
  music: 'Музыка',
  play: 'Воспроизвести аудио',
  pause: 'Приостановить аудио',
  replay: 'Сначала',
  seek: 'Перемотка',
  download: 'Скачать',
  normalRate: 'Обычная',
  // The rate is inserted unformatted and the × sign is added here, so callers pass the bare value:
  // 2 ends in «сейчас 2×».
  playbackSpeed: (rate) => `Скорость воспроизведения, сейчас ${rate}×`,
  savedToMusic: 'Сохранено в папку «Музыка».',
  saveUnavailable: 'На этом устройстве сохранение недоступно.',
  downloadFailed: 'Не удалось скачать аудио.',
  speedFailed: 'Не удалось изменить скорость воспроизведения.',
} satisfies MediaControlsCopy;
