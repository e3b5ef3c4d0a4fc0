/*
 * German wording for the project side of the canvas: navigation labels, the notice about unsaved
 * local edits, and loading errors, keyed by the English text.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * "Untitled project" and the message about project files that could not be loaded are also
 * translated in the library project texts; keep the wording the same in both.
 */
export default {
  Project: 'Projekt',
  More: 'Mehr',
  View: 'Ansicht',
  'Back to document': 'Zurück zum Dokument',
  'Project files & assets': 'Dateien und Inhalte des Projekts',
  'Local edits are not saved. Review changes': 'Lokale Änderungen sind nicht gespeichert. Änderungen prüfen',
  'No projects attached yet.': 'Noch keine Projekte angehängt.',
  'Untitled project': 'Unbenanntes Projekt',
  'Project files could not be loaded. Please retry.':
    'Die Projektdateien konnten nicht geladen werden. Bitte versuche es erneut.',
  'Network error': 'Netzwerkfehler',
} satisfies Translation<typeof canvasTexts>;
