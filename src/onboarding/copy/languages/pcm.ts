/*
 * Holds the Nigerian Pidgin texts of the app cards and the audio controls, without those of the
 * flow.
 */
import type { OnboardingTranslation } from '../english';

/**
 * With `flow` absent, `continue` stays 'Continue' while `connectApp` becomes 'Connect am'. The
 * typed opener also takes its `setupBody` and `firstQuestion` from English.
 */
export default {
  cards: {
    contextSetupTitle: 'Your knowledge base',
    contextSetupBody:
      'Add file, note or web source. Once processing finish, Marrowtide go make this context ready.',
    addContextSource: 'Add source',
    connectedAppsTitle: 'Apps wey you don connect',
    connectApp: 'Connect am',
    connectionReady: 'E ready to connect',
    connectionOpening: 'We dey open secure sign-in…',
    connectionConnected: 'E don connect',
    connectionFailed: 'We no fit connect am — abeg try again',
    connectionSkipped: 'You skip am',
  },
  controls: {
    muteSpeaker: 'Off the speaker',
    unmuteSpeaker: 'On the speaker',
    muteMicrophone: 'Mute microphone',
    unmuteMicrophone: 'Unmute microphone',
    errorMessage: 'We no fit finish this action. Abeg try again.',
  },
} satisfies OnboardingTranslation;
