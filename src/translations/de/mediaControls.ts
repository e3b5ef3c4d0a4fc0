/*
 * Supplies German texts for an audio player and for the outcome of saving or downloading a track.
 * It is checked directly against MediaControlsCopy, not through the Translation helper.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'Musik',
  play: 'Audio abspielen',
  pause: 'Audio anhalten',
  replay: 'Noch einmal',
  seek: 'Position',
  download: 'Herunterladen',
  normalRate: 'Normal',
  // The template does no number formatting: a rate of 1.5 gives "Wiedergabetempo, derzeit 1.5×",
  // with a point and not a German comma.
  playbackSpeed: (rate) => `Wiedergabetempo, derzeit ${rate}×`,
  savedToMusic: 'In deinem Musikordner gespeichert.',
  saveUnavailable: 'Speichern ist auf diesem Gerät nicht verfügbar.',
  downloadFailed: 'Das Audio konnte nicht heruntergeladen werden.',
  speedFailed: 'Das Wiedergabetempo konnte nicht geändert werden.',
} satisfies MediaControlsCopy;
