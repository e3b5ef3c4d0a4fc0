/*
 * French wording for the music generation settings, where one text, the duration limit, is built
 * first and then slotted into the longer hint.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // The leading space and the parentheses belong to this fragment because hint joins it straight
  // onto "La durée".
  limit: (seconds) => ` (jusqu’à ~${seconds} s pour ce modèle)`,
  hint: (limit) =>
    `La durée${limit}, le tempo, la tonalité, le genre et le choix entre instrumental et chanté se précisent dans le prompt (p. ex. «\u00a0une boucle lo-fi instrumentale et entraînante, 90 BPM\u00a0»). Lyria n’a pas de paramètres pour cela : il renvoie un MP3. Pour faire chanter des paroles précises, placez-les sous les balises [Verse] / [Chorus]. Ne citez pas de chanson, d’artiste ou de groupe réels : Google les refuse.`,
  generate: 'Générer la musique',
  disabledByPolicy: 'La génération de musique est désactivée par la politique de votre entreprise.',
} satisfies Translation<typeof getMusicSettingsCopy>;
