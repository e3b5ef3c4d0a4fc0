/*
 * Gives German texts for video and audio controls, service health notices and a required app
 * update, one group for each area. Values that vary are marked inside plain strings, so this
 * object contains no functions.
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * Markers here use single braces, as in {count} and {message}, and must keep that exact form;
 * filled with 2, the outage text reads "2 ausgefallen".
 */
export default {
  video: {
    pause: 'Video anhalten',
    play: 'Video abspielen',
    unmute: 'Videoton einschalten',
    mute: 'Video stummschalten',
  },
  audio: { failedToLoad: 'Das Audio konnte nicht geladen werden', response: 'Audioantwort' },
  serviceHealth: {
    featuresAffected: '{count} Funktionen betroffen',
    someFeaturesMayHaveIssues: 'Bei einigen Funktionen kann es Probleme geben',
    down: '{count} ausgefallen',
    degraded: '{count} eingeschränkt',
    more: 'Mehr',
    less: 'Weniger',
    unavailable: 'nicht verfügbar',
    slower: 'langsamer',
    dismissAlert: 'Hinweis schließen',
    alertLabel: 'Hinweis zum Dienststatus: {message}',
  },
  update: {
    required: 'Update erforderlich',
    description: 'Eine neue Version von Marrowtide ist verfügbar. Aktualisiere die App, um fortzufahren.',
    updateApp: 'App aktualisieren',
  },
} satisfies MediaSystemCopy;
