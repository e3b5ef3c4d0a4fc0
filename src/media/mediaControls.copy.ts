/*
 * Defines the texts of the audio controls, from which the type `MediaControlsCopy` is derived.
 */
import { defineCopy } from '@/i18n/copy';

export const getMediaControlsCopy = defineCopy('mediaControls', {
  music: 'Music',
  play: 'Play audio',
  pause: 'Pause audio',
  replay: 'Replay',
  seek: 'Seek',
  download: 'Download',
  normalRate: 'Normal',
  // The rate is inserted as it is given: 1.5 gives "Playback speed, currently 1.5×".
  playbackSpeed: (rate: string | number) => `Playback speed, currently ${rate}×`,
  savedToMusic: 'Saved to your Music folder.',
  saveUnavailable: 'Saving isn’t available on this device.',
  downloadFailed: 'Audio download failed.',
  speedFailed: 'Could not change playback speed.',
});

export type MediaControlsCopy = ReturnType<typeof getMediaControlsCopy>;
