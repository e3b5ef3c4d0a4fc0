/*
 * German wording for attaching things to a message: photos, images, files, apps and recipes, along
 * with the notices about free and used slots. Entries are keyed by English text, and numbers enter
 * through numbered tokens.
 */
import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * {{p0}} and {{p1}} have to appear in the value as they do in the key; in "{{p0}} von {{p1}}
 * angehängt" the first is the used number and the second the total. "Freie Plätze: {{p0}}" puts
 * the number last so that 1 and 3 both read correctly.
 */
export default {
  'Choose a source': 'Wähle eine Quelle',
  'Every slot is full': 'Alle Plätze sind belegt',
  '1 photo': '1 Foto',
  'Up to {{p0}}': 'Bis zu {{p0}}',
  'No slots left': 'Kein Platz mehr',
  '{{p0}} MB max': 'max. {{p0}} MB',
  'Take a photo now, crop before it attaches': 'Jetzt ein Foto machen und vor dem Anhängen zuschneiden',
  'Pick images already on this device': 'Bilder von diesem Gerät auswählen',
  'Paste a copied image straight into the message': 'Ein kopiertes Bild direkt in die Nachricht einfügen',
  '{{p0}} of {{p1}} attached': '{{p0}} von {{p1}} angehängt',
  '{{p0}} slots left': 'Freie Plätze: {{p0}}',
  'Remove one to add another': 'Entferne einen Anhang, um einen weiteren hinzuzufügen',
  'Library image': 'Bild aus der Medienbibliothek',
  'Library file': 'Datei aus der Medienbibliothek',
  'No recipes found': 'Keine Rezepte gefunden',
  'Try a different search or browse all recipes': 'Versuche eine andere Suche oder durchstöbere alle Rezepte',
  General: 'Allgemein',
  Projects: 'Projekte',
  'Attach existing files and apps': 'Vorhandene Dateien und Apps anhängen',
  ', {{p0}} meetings': ', {{p0}} Meetings',
} satisfies Translation<typeof composerTexts>;
