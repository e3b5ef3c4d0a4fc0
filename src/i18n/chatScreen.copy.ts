/*
 * Holds the English texts of the "chatScreen" table and builds the getter that serves them. A
 * caller passes a locale to the getter, then asks the result for a text by its dotted key, with
 * values for the placeholders. The English object also decides which keys exist: gaps in a
 * translation are filled from it, and keys that only a translation has are dropped.
 */
import { defineKeyedCopy } from './keyedCopy';

/**
 * Nothing here picks between singular and plural, so the caller chooses the key: `save.savedOne`
 * with `saved: 1` gives "Saved to 1 context." A placeholder without a passed value stays visible
 * as written. In `save.partialSummary`, `{{details}}` directly follows the number, so its value
 * must bring its own separator.
 */
const english = {
  'action.goHome': 'Go home',
  'action.notNow': 'Not now',
  'activity.thinking': 'Thinking…',
  'activity.reconnecting': 'Waiting for a connection…',
  'activity.notSent': 'Not sent.',
  'chat.invalidLink': 'This chat link isn’t valid.',
  'chat.new': 'New Chat',
  'chat.voice': 'Voice conversation',
  'enhance.failedTitle': 'Couldn’t enhance the prompt',
  'error.title': 'Error',
  'error.createChat': 'Couldn’t create the chat. Please try again.',
  'error.generic': 'Something went wrong. Please try again or switch to a different model.',
  'error.genericResearch': 'Something went wrong. Please try again.',
  'folderDefaults.appliedOne': 'Applied {{count}} folder default context',
  'folderDefaults.applied': 'Applied {{count}} folder default contexts',
  'folderDefaults.clear': 'Clear',
  'history.loadMore': 'Load more',
  'history.loadingMore': 'Loading…',
  'history.loading': 'Loading chats',
  'media.generatingImage': 'Generating image…',
  'media.generatingVideo': 'Generating video…',
  'message.tapRetry': 'Tap to retry',
  'prompt.additionalContext': 'Additional context:',
  'recipe.liveVoiceTitle': 'Live voice recipe',
  'recipe.attachmentsTextFallback':
    'This recipe has attachments, so it opened in the text chat instead of live voice.',
  'recipe.sessionActiveTextFallback':
    'A voice session is already running, so this recipe opened in the text chat.',
  'save.savedTitle': 'Saved',
  'save.saved': 'Saved to {{saved}} contexts.',
  'save.savedWithDuplicates': 'Saved to {{saved}} contexts. {{duplicates}} already had it.',
  'save.savedOne': 'Saved to {{saved}} context.',
  'save.savedOneWithDuplicates': 'Saved to {{saved}} context. {{duplicates}} already had it.',
  'save.alreadyTitle': 'Already saved',
  'save.alreadyBody': 'This reply is already saved in the chosen contexts.',
  'save.partialTitle': 'Partly saved',
  'save.partialSummary': 'Saved: {{saved}}\nAlready saved: {{duplicates}}\nFailed: {{failed}}{{details}}',
  'save.failed': 'Couldn’t save the reply. Please try again.',
  'speaker.assistant': 'Assistant',
  'speaker.user': 'You',
  'stream.finished': 'The answer is complete.',
  'stream.stopped': 'The answer was stopped.',
  'stream.stopTitle': 'Stop the response?',
  'stream.stopBody': 'Going back cancels the response that is being generated.',
  'stream.keep': 'Keep generating',
  'stream.stopExit': 'Stop and exit',
};

export type ChatScreenTexts = typeof english;

/**
 * The name is also the key under which a language pack holds the translation, so both must change
 * together.
 */
export const getChatScreenCopy = defineKeyedCopy('chatScreen', english);
