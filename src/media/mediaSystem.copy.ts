/*
 * Defines texts for video, audio, service health and required updates, grouped by these uses.
 * Placeholders such as {count} are ordinary characters in these strings, so the code that shows
 * them has to fill them in.
 */
import { defineCopy } from '@/i18n/copy';

export const getMediaSystemCopy = defineCopy('mediaSystem', {
  video: {
    pause: 'Pause video',
    play: 'Play video',
    unmute: 'Unmute video',
    mute: 'Mute video',
  },
  audio: {
    failedToLoad: 'Failed to load audio',
    response: 'Audio response',
  },
  serviceHealth: {
    featuresAffected: '{count} features affected',
    someFeaturesMayHaveIssues: 'Some features may be experiencing issues',
    down: '{count} down',
    degraded: '{count} degraded',
    more: 'More',
    less: 'Less',
    unavailable: 'unavailable',
    slower: 'slower',
    dismissAlert: 'Dismiss alert',
    alertLabel: 'Service health alert: {message}',
  },
  update: {
    required: 'Update required',
    description: 'A new version of Marrowtide is available. Update the app to continue.',
    updateApp: 'Update app',
  },
});

/**
 * Derived from the function's result, so the type follows the texts.
 */
export type MediaSystemCopy = ReturnType<typeof getMediaSystemCopy>;
