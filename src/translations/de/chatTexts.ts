/*
 * Collects general German wording for the chat: sending errors, message actions, source labels and
 * progress while media is generated. Entries are found by their English text, so this object works
 * as a dictionary and not as a set of named fields.
 */
import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Rewording an English key here breaks its link with the source text; change the German value
 * instead. Keys with an apostrophe are in double quotes, and single words such as Queued need no
 * quotes at all. The three progress entries end in a single ellipsis character, which is part of
 * the key and differs from three dots.
 */
export default {
  Attachment: 'Anhang',
  'Please review the attached files.': 'Bitte sieh dir die angehängten Dateien an.',
  "I'll choose": 'Ich wähle selbst',
  'The turn could not finish.': 'Die Runde konnte nicht abgeschlossen werden.',
  "That didn't go through. Please try again.": 'Das hat nicht geklappt. Bitte versuche es erneut.',
  "Couldn't reach the server.": 'Der Server ist nicht erreichbar.',
  'New Chat': 'Neuer Chat',
  'Failed to create chat': 'Der Chat konnte nicht erstellt werden',
  Unknown: 'Unbekannt',
  'Something went wrong. Please try again or switch to a different model.':
    'Etwas ist schiefgelaufen. Versuche es erneut oder wechsle das Modell.',
  'Generated image — open fullscreen': 'Erzeugtes Bild – im Vollbild öffnen',
  'Copy message': 'Nachricht kopieren',
  Queued: 'In der Warteschlange',
  'In context': 'Im Kontext',
  Source: 'Quelle',
  Document: 'Dokument',
  Meeting: 'Meeting',
  'Your Documents': 'Deine Dokumente',
  'Generating image…': 'Bild wird erzeugt…',
  'Generating video…': 'Video wird erzeugt…',
  'Generating music…': 'Musik wird erzeugt…',
} satisfies Translation<typeof chatTexts>;
