/*
 * French labels and messages for audio playback, speed selection and saving, with one function for
 * the current speed.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'Musique',
  play: 'Lire l’audio',
  pause: 'Mettre l’audio en pause',
  replay: 'Réécouter',
  seek: 'Position',
  download: 'Télécharger',
  normalRate: 'Normale',
  // The × sign is added here, so rate is passed without it: 1.5 gives "Vitesse de lecture,
  // actuellement 1.5×".
  playbackSpeed: (rate) => `Vitesse de lecture, actuellement ${rate}×`,
  savedToMusic: 'Enregistré dans votre dossier Musique.',
  saveUnavailable: 'L’enregistrement n’est pas disponible sur cet appareil.',
  downloadFailed: 'Échec du téléchargement de l’audio.',
  speedFailed: 'Impossible de changer la vitesse de lecture.',
} satisfies MediaControlsCopy;
