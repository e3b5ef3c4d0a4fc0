/*
 * Supplies the German text for managing brand kits: the empty state, creating, updating and
 * deleting, and short summaries of what a kit contains. It holds plain strings and no logic, so
 * numbers and names reach the text through tokens. The type import disappears at build time and
 * serves to check the object's shape.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * {{name}} and {{count}} must stay spelled exactly like this, because they mark where a value
 * goes. Colours and tone traits put the number after a colon, so no plural form is needed: 1 gives
 * "Festgelegte Farben: 1" and 4 gives "Festgelegte Farben: 4". The 5 in slotsFilled is fixed text
 * and does not follow the data.
 */
export default {
  title: 'Markenkit',
  loadFailed: 'Das Markenkit konnte nicht geladen werden',
  emptyTitle: 'Noch kein Markenkit',
  emptyBody: 'Füge Logos, Farben, Schriften und eine Tonalität hinzu, an die sich die KI hält.',
  create: 'Markenkit erstellen',
  defaultName: 'Marke {{name}}',
  createFailed: 'Das Markenkit konnte nicht erstellt werden',
  updateFailed: 'Das Markenkit konnte nicht aktualisiert werden',
  deleteQuestion: 'Dieses Markenkit löschen?',
  deleteBody: 'Seine Logos und Einstellungen sind dann endgültig weg.',
  delete: 'Löschen',
  deleteFailed: 'Das Markenkit konnte nicht gelöscht werden',
  primaryLogo: 'Hauptlogo',
  overviewApplyHelp: 'Verwendet deine Logos und Farben.',
  identitySummary: 'Name und Beschreibung',
  slotsFilled: '{{count}} von 5 hinzugefügt',
  noColors: 'Noch keine Farben',
  colorsConfigured: 'Festgelegte Farben: {{count}}',
  typographySummary: 'Schriften für Überschrift und Fließtext',
  noTone: 'Noch kein Ton',
  toneTraits: 'Merkmale des Tons: {{count}}',
  deleteBrandKit: 'Markenkit löschen',
} satisfies Translation<typeof getBrandKitScreenCopy>;
