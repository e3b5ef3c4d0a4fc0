/*
 * French texts for meeting details, transcripts, participants, action items and the notetaker,
 * keyed by the English wording. Markers are filled outside the table, and a few entries are only
 * fragments of a longer line. Singular and plural participant counts are separate entries, so the
 * choice between them is made before the lookup.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * Keys containing a straight apostrophe are in double quotes, and that character must not be
 * turned into a curly one. The double spaces around the dot in the file-format key also count. In
 * '{{p0}} action: {{p1}}' both markers are needed and keep their order. "Tout voir ({{p0}})" sets
 * the number in brackets so nothing has to agree with it: 12 gives "Tout voir (12)".
 */
export default {
  'Room {{p0}}': 'Salle {{p0}}',
  'Meeting {{p0}}': 'Réunion {{p0}}',
  'Transcript – {{p0}}': 'Transcription – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A, MP3, WAV ou AAC  ·  jusqu’à {{p0}}',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'Vous pouvez fermer : l’importation continue et la réunion apparaîtra dans Réunions une fois prête.',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Saisissez un lien de réunion Zoom, Google Meet ou Microsoft Teams.',
  "Couldn't add the notetaker. Please try again.":
    'Impossible d’ajouter le preneur de notes. Veuillez réessayer.',
  "Couldn't remove the notetaker. Please try again.":
    'Impossible de retirer le preneur de notes. Veuillez réessayer.',
  'No speech was detected in this recording.': 'Aucune parole n’a été détectée dans cet enregistrement.',
  'Auto-record is off for this organization':
    'L’enregistrement automatique est désactivé pour cette organisation',
  '{{p0}} participant': '{{p0}} participant',
  '{{p0}} participants': '{{p0}} participants',
  "Couldn't rename the meeting. Please try again.": 'Impossible de renommer la réunion. Veuillez réessayer.',
  'Chat: {{p0}}': 'Discussion : {{p0}}',
  'Show more': 'Afficher plus',
  'Show less': 'Afficher moins',
  'View all {{p0}}': 'Tout voir ({{p0}})',
  '{{p0}} action: {{p1}}': '{{p0}}, action : {{p1}}',
  Completed: 'Terminé',
  Incomplete: 'Non terminé',
  'Due {{p0}}': 'Échéance : {{p0}}',
  'Jump to transcript at {{p0}}': 'Aller à la transcription à {{p0}}',
  Transcript: 'Transcription',
  'Evidence ·': 'Référence ·',
  'Failed to update the action item.': 'Impossible de mettre à jour l’action.',
  All: 'Tout',
  'All speakers': 'Tous les intervenants',
  Unknown: 'Inconnu',
  'Filter by speaker, currently {{p0}}': 'Filtrer par intervenant, actuellement {{p0}}',
  'No lines match this search.': 'Aucune ligne ne correspond à cette recherche.',
  'Clear filters': 'Effacer les filtres',
  'Tap a speaker name to rename or identify them.':
    'Touchez le nom d’un intervenant pour le renommer ou l’identifier.',
} satisfies Translation<typeof meetingTexts>;
