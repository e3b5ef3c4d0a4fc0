/*
 * German wording for contexts: errors when saving, deleting or publishing, and the instruction
 * templates with their example sentences. Entries are looked up by their English text.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The template sentences are complete instructions, so they are translated as commands and not as
 * labels. "TEMPLATES" is already in capitals in the key, and its value follows suit. {{p0}} must
 * remain in the last entry, where the instruction's name is inserted.
 */
export default {
  'Failed to publish project': 'Das Projekt konnte nicht veröffentlicht werden',
  'Failed to reprocess document': 'Das Dokument konnte nicht erneut verarbeitet werden',
  'Failed to delete context': 'Der Kontext konnte nicht gelöscht werden',
  'Failed to save output to context': 'Das Ergebnis konnte nicht im Kontext gespeichert werden',
  'Failed to add chat to context': 'Der Chat konnte dem Kontext nicht hinzugefügt werden',
  TEMPLATES: 'VORLAGEN',
  'Define abbreviations': 'Abkürzungen erklären',
  'Units & currency': 'Einheiten und Währung',
  'Tone & audience': 'Ton und Zielgruppe',
  'Report every price in USD.': 'Gib alle Preise in USD an.',
  'Write for a technical audience; keep sentences short.': 'Schreib für ein Fachpublikum, in kurzen Sätzen.',
  'Add instruction: {{p0}}': 'Anweisung hinzufügen: {{p0}}',
} satisfies Translation<typeof contextTexts>;
