/*
 * Holds the English wording of the consent screen for AI processing and exports one getter for it.
 * The texts are looked up by dotted key, where the first part names the area of the screen and
 * "a11y" marks labels for screen readers. Entries that describe data come as a label with a
 * detail, while those for providers have a detail and a purpose but no name. Some texts name the
 * companies that receive data, so a change of provider has to be carried over here.
 */
import { defineKeyedCopy } from '@/i18n/keyedCopy';

/**
 * Treat the keys as an interface, since components may build them from parts. ConsentLinks joins
 * "legal." and "a11y." with "privacy" or "terms", so each page needs both entries, and a search
 * for the full key won't find that use. Several texts also make promises to the user about
 * storage, training and sale, so an edit can change what the user agrees to and not merely how it
 * reads.
 */
export const getAIConsentCopy = defineKeyedCopy('aiConsent', {
  'header.title': 'Before you start',
  'header.subtitle':
    'Marrowtide sends your data to AI models to power features like chat, transcription, and search. Your data is processed in real-time and never stored by AI providers.',
  'section.processed': 'What gets processed by AI',
  'section.providers': 'Who processes your data',
  'section.safe': 'Your data is safe',

  'data.messages.label': 'Messages & conversations',
  'data.messages.detail': 'Sent via OpenRouter to AI models (OpenAI, Anthropic, Google)',
  'data.documents.label': 'Documents & images',
  'data.documents.detail': 'Processed via OpenRouter AI models to analyze your files',
  'data.audio.label': 'Audio recordings',
  'data.audio.detail': 'Sent to Deepgram for transcription, then discarded',
  'data.knowledge.label': 'Knowledge base content',
  'data.knowledge.detail': 'Processed via OpenRouter AI to answer your questions',
  'data.meetings.label': 'Meeting transcripts',
  'data.meetings.detail': 'Processed via OpenRouter AI to create summaries',

  'provider.openrouter.detail': 'Routes to OpenAI, Anthropic, Google, Meta',
  'provider.openrouter.purpose': 'AI chat responses',
  'provider.deepgram.detail': 'Receives audio recordings',
  'provider.deepgram.purpose': 'Speech-to-text transcription',
  'provider.fal.detail': 'Receives prompts & reference images',
  'provider.fal.purpose': 'Image & video generation',
  'provider.exa.detail': 'Receives search queries',
  'provider.exa.purpose': 'Web search & research',
  'provider.composio.detail': 'Receives task instructions',
  'provider.composio.purpose': 'Third-party integrations',

  'safe.notStored': 'Never stored by AI providers',
  'safe.encrypted': 'Encrypted in transit',
  'safe.noTraining': 'Never used to train AI models',
  'safe.noSale': 'Never sold to third parties',

  'legal.intro': 'Learn more about how we handle your data:',
  'legal.privacy': 'Privacy Policy',
  'a11y.privacy': 'Open Privacy Policy',
  'legal.terms': 'Terms of Service',
  'a11y.terms': 'Open Terms of Service',

  'cta.accept': 'I Understand, Continue',
  'a11y.accept': 'Accept AI processing and continue',
  'a11y.submitting': 'Saving your choice',
  'cta.decline': 'No thanks, sign me out',
  'a11y.decline': 'Decline and sign out',
  'status.signingOut': 'Signing you out…',

  'decline.title': 'Are you sure?',
  'decline.message':
    "Marrowtide needs AI services to work — it's how we power your chats, image generation, and more. If you decline, we'll sign you out.",
  'decline.goBack': 'Go Back',
  'decline.signOut': 'Sign Out',

  'error.save': 'Could not save your consent. Please try again.',
  'error.signOut': 'Could not sign you out. Please try again.',
  'error.retry': 'Retry',
  'a11y.retry': 'Retry submitting your choice',
});
