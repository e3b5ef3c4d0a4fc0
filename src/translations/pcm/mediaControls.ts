/*
 * Pidgin labels for an audio player's controls, with messages for saving, download and speed
 * failures.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'Music',
  play: 'Play audio',
  pause: 'Pause audio',
  replay: 'Play am again',
  seek: 'Move go front or back',
  download: 'Download',
  normalRate: 'Normal',
  // The rate is inserted unrounded: 1.5 gives "Playback speed, e dey 1.5× now".
  playbackSpeed: (rate) => `Playback speed, e dey ${rate}× now`,
  savedToMusic: 'E don save to your Music folder.',
  saveUnavailable: 'You no fit save for this device.',
  downloadFailed: 'The audio download no work.',
  speedFailed: 'We no fit change the playback speed.',
} satisfies MediaControlsCopy;
