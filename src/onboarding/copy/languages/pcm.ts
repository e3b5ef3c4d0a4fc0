import type { OnboardingTranslation } from '../english';

export default {
  cards: {
    contextSetupTitle: 'Wetin you sabi',
    contextSetupBody:
      'Add file, note or web source. Once processing finish, Marrowtide go make dis Context ready.',
    addContextSource: 'Add one source',
    connectedAppsTitle: 'Apps wey you don connect',
    connectApp: 'Connect am',
    connectionReady: 'E ready to connect',
    connectionOpening: 'We dey open secure sign-in…',
    connectionConnected: 'E don connect',
    connectionFailed: 'E no gree connect — try again',
    connectionSkipped: 'You skip am',
  },
  controls: {
    muteSpeaker: 'Off di speaker',
    unmuteSpeaker: 'On di speaker',
  },
} satisfies OnboardingTranslation;
