/*
 * Provides the Spanish labels, confirmations and failure messages for audio playback and saving.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'Música',
  play: 'Reproducir audio',
  pause: 'Pausar audio',
  replay: 'Repetir',
  seek: 'Posición',
  download: 'Descargar',
  normalRate: 'Normal',
  // The multiplication sign is added here, so the rate is passed without one: 1.5 gives "Velocidad
  // de reproducción, ahora 1.5×".
  playbackSpeed: (rate) => `Velocidad de reproducción, ahora ${rate}×`,
  savedToMusic: 'Guardado en tu carpeta Música.',
  saveUnavailable: 'No se puede guardar en este dispositivo.',
  downloadFailed: 'No se pudo descargar el audio.',
  speedFailed: 'No se pudo cambiar la velocidad de reproducción.',
} satisfies MediaControlsCopy;
