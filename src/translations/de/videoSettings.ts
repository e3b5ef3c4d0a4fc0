/*
 * German wording for the video settings, from duration and resolution to the generate button.
 * Fixed labels are strings, and the texts that contain a value are functions.
 */
import type { Translation } from '@/i18n/copy';
import type { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';

export default {
  title: 'Videoeinstellungen',
  close: 'Videoeinstellungen schließen',
  duration: 'Dauer',
  // The number goes in as given, so 8 becomes '8 Sekunden'.
  seconds: (count) => `${count} Sekunden`,
  resolution: 'Auflösung',
  fullHd: 'Full HD',
  nativeTier: 'Native Stufe',
  ultraHd: 'Ultra HD',
  aspectRatio: 'Seitenverhältnis',
  generateAudio: 'Audio erzeugen',
  includeAudio: 'Video mit Ton',
  // The template adds no unit, so time must arrive already formatted with one.
  estimatedTime: (time) => `Geschätzte Dauer der Erzeugung: ${time}`,
  generate: 'Video erzeugen',
  disabledByPolicy: 'Die Videoerzeugung ist durch die Richtlinie deines Unternehmens deaktiviert.',
} satisfies Translation<typeof getVideoSettingsCopy>;
