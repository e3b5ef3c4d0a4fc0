/*
 * Groups Pidgin text for video controls, audio playback, service-health alerts and a required app
 * update.
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * The {count} and {message} markers use single braces inside ordinary quotes, so they stay literal
 * until other code replaces them. Turning them into ${} or {{}} would change what that code has to
 * match.
 */
export default {
  video: { pause: 'Pause video', play: 'Play video', unmute: 'Unmute video', mute: 'Mute video' },
  audio: { failedToLoad: 'We no fit load the audio', response: 'Audio answer' },
  serviceHealth: {
    featuresAffected: 'E affect {count} features',
    someFeaturesMayHaveIssues: 'Some features fit get problem now',
    down: '{count} no dey work',
    degraded: '{count} no dey work well',
    more: 'More',
    less: 'Show small',
    unavailable: 'no dey available',
    slower: 'dey slow',
    dismissAlert: 'Close alert',
    alertLabel: 'Alert about the service: {message}',
  },
  update: {
    required: 'You need update',
    description: 'New version of Marrowtide don come out. Update the app make you continue.',
    updateApp: 'Update app',
  },
} satisfies MediaSystemCopy;
