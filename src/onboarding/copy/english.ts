/**
 * The English texts, which also define the shape of every translation. The groups aren't declared
 * `as const`, so their types ask for the same keys but accept any string as a value. A key added
 * to a group must therefore be added to each language that has that group, or its type check
 * fails. Some texts serve twice: `voice` is the start card's title and also the status while the
 * model speaks.
 */
export const FLOW = {
  chooseLanguageTitle: 'Choose your language',
  chooseLanguageBody:
    'Marrowtide will use this language for onboarding, your interface, AI replies, and starter Recipes.',
  searchLanguage: 'Search languages',
  noLanguages: 'No languages found',
  setupTitle: 'How would you like to set things up?',
  setupBody:
    'Have a short conversation with Marrowtide. Voice and typing create the same personalized workspace.',
  voice: 'Talk with Marrowtide',
  voiceBody: 'A natural voice conversation, about two minutes.',
  typing: 'Type with Marrowtide',
  typingBody: 'The same conversation in a familiar chat.',
  continue: 'Continue',
  skip: 'Skip for now',
  back: 'Back',
  startVoice: 'Start voice conversation',
  startTyping: 'Start typing',
  inputPlaceholder: 'Type your reply…',
  send: 'Send',
  listening: 'Listening…',
  generatingTitle: 'Building your workspace',
  generatingBody: 'Creating personalized Contexts and Recipes in your language.',
  readyTitle: 'Your workspace is ready',
  readyBody: 'Your starter Contexts and Recipes were created in your preferred language.',
  openWorkspace: 'Open Marrowtide',
  errorTitle: "We couldn't finish setup",
  retry: 'Try again',
  firstQuestion: 'To begin, what do you spend most of your time doing?',
};

/**
 * Texts for the cards that connect apps and add sources. A language can include this group and
 * still leave out the others.
 */
export const CARDS = {
  contextSetupTitle: 'Your knowledge base',
  contextSetupBody:
    'Add a file, note, or web source. Marrowtide makes this Context ready once processing finishes.',
  addContextSource: 'Add a source',
  connectedAppsTitle: 'Connected apps',
  connectApp: 'Connect',
  connectionReady: 'Ready to connect',
  connectionOpening: 'Opening secure sign-in…',
  connectionConnected: 'Connected',
  connectionFailed: "Couldn't connect — try again",
  connectionSkipped: 'Skipped',
};

/**
 * Besides the labels for the call's sound controls, this holds `errorMessage`, which the typing
 * page shows when a reply fails.
 */
export const CONTROLS = {
  muteSpeaker: 'Mute speaker',
  unmuteSpeaker: 'Unmute speaker',
  muteMicrophone: 'Mute microphone',
  unmuteMicrophone: 'Unmute microphone',
  errorMessage: "We couldn't complete this action. Please try again.",
};

/** If a language lacks one of these groups, its texts are shown in English. */
export type OnboardingTranslation = { flow?: typeof FLOW; cards?: typeof CARDS; controls?: typeof CONTROLS };

/**
 * Not part of `OnboardingTranslation`, so a language file that adds these steps fails its type
 * check.
 */
export const WEB_VOICE_GENERATION_STEPS = [
  'Reading your conversation…',
  'Creating your Contexts…',
  'Drafting Recipes for your workflow…',
  'Lining up your first win…',
];
