/*
 * Maps the English messages about a chat turn and its questionnaire to German. The English
 * sentence itself is the key, so there are no separate identifiers, and satisfies ties the object
 * to the type of turnTexts at compile time. Both imports are type-only and leave nothing behind at
 * run time.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * A key has to match its English source character for character: 'Could not answer the turn.' and
 * the longer variant ending in 'Please try again.' are separate entries. The limit reads 2.000
 * because German groups thousands with a full stop.
 */
export default {
  'Complete your other answer before continuing.':
    'Vervollständige deine andere Antwort, bevor du fortfährst.',
  'Continue the task using my answers.': 'Setze die Aufgabe mit meinen Antworten fort.',
  'Could not answer the turn.': 'Die Runde konnte nicht beantwortet werden.',
  'Could not answer the turn. Please try again.':
    'Die Runde konnte nicht beantwortet werden. Bitte versuche es erneut.',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'Es ließ sich nicht bestätigen, dass die Aufgabe gestoppt wurde. Bitte prüfe ihren Status, bevor du es erneut versuchst.',
  'Could not confirm your answer. Please try again.':
    'Deine Antwort konnte nicht bestätigt werden. Bitte versuche es erneut.',
  'Please shorten your additional instructions to 2,000 characters.':
    'Bitte kürze deine weiteren Anweisungen auf 2.000 Zeichen.',
  Task: 'Aufgabe',
  'The turn is still finishing. Please try again.':
    'Die Runde wird noch abgeschlossen. Bitte versuche es erneut.',
  'This questionnaire is no longer current.': 'Dieser Fragebogen ist nicht mehr aktuell.',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'Dieser Fragebogen ist nicht mehr aktuell. Lade die Unterhaltung neu, um den neuesten Stand zu sehen.',
  'Waiting for the question. Please try again.': 'Die Frage steht noch aus. Bitte versuche es erneut.',
  'Your answer is already being submitted.': 'Deine Antwort wird bereits gesendet.',
} satisfies Translation<typeof turnTexts>;
