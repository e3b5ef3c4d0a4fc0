/*
 * Maps English meeting texts to German, covering uploads, the notetaker, action items and
 * transcript filtering. The English text serves as the key, and values that vary are carried by
 * numbered markers. A marker belongs to its position in the English key, so German may move it
 * within the sentence but must not renumber it.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * Singular and plural are separate keys, so the caller picks one by count: 1 belongs with "{{p0}}
 * Person" and 4 with "{{p0}} Personen". Spacing and punctuation are part of a key too, such as the
 * double spaces around the dot in the file format text, the closing dot of "Evidence ·" and the
 * straight apostrophe in "Couldn't".
 */
export default {
  'Room {{p0}}': 'Raum {{p0}}',
  'Meeting {{p0}}': 'Meeting {{p0}}',
  'Transcript – {{p0}}': 'Transkript – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A, MP3, WAV oder AAC  ·  bis zu {{p0}}',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'Du kannst das schließen – das Hochladen läuft weiter, und das Meeting erscheint unter „Meetings“, sobald es fertig ist.',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Gib einen Meeting-Link von Zoom, Google Meet oder Microsoft Teams ein.',
  "Couldn't add the notetaker. Please try again.":
    'Der Notizassistent konnte nicht hinzugefügt werden. Bitte versuche es erneut.',
  "Couldn't remove the notetaker. Please try again.":
    'Der Notizassistent konnte nicht entfernt werden. Bitte versuche es erneut.',
  'No speech was detected in this recording.': 'In dieser Aufnahme wurde keine Sprache erkannt.',
  'Auto-record is off for this organization': 'Die automatische Aufnahme ist für diese Organisation aus',
  '{{p0}} participant': '{{p0}} Person',
  '{{p0}} participants': '{{p0}} Personen',
  "Couldn't rename the meeting. Please try again.":
    'Das Meeting konnte nicht umbenannt werden. Bitte versuche es erneut.',
  'Chat: {{p0}}': 'Chat: {{p0}}',
  'Show more': 'Mehr anzeigen',
  'Show less': 'Weniger anzeigen',
  'View all {{p0}}': 'Alle {{p0}} anzeigen',
  '{{p0}} action: {{p1}}': '{{p0}}, Aufgabe: {{p1}}',
  Completed: 'Erledigt',
  Incomplete: 'Offen',
  'Due {{p0}}': 'Fällig: {{p0}}',
  'Jump to transcript at {{p0}}': 'Im Transkript zu {{p0}} springen',
  Transcript: 'Transkript',
  'Evidence ·': 'Beleg ·',
  'Failed to update the action item.': 'Die Aufgabe konnte nicht aktualisiert werden.',
  All: 'Alle',
  'All speakers': 'Alle Sprecher',
  Unknown: 'Unbekannt',
  'Filter by speaker, currently {{p0}}': 'Nach Sprecher filtern, derzeit {{p0}}',
  'No lines match this search.': 'Keine Zeile passt zu dieser Suche.',
  'Clear filters': 'Filter entfernen',
  'Tap a speaker name to rename or identify them.':
    'Tippe auf einen Sprechernamen, um ihn umzubenennen oder zuzuordnen.',
} satisfies Translation<typeof meetingTexts>;
