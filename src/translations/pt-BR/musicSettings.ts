/*
 * Brazilian Portuguese copy for music generation, including a prompt-writing hint with a slot for
 * the model's length limit.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // The leading space matters: hint joins its argument directly to "Duração", so 30 yields
  // "Duração (até ~30 s neste modelo), andamento".
  limit: (seconds) => ` (até ~${seconds} s neste modelo)`,
  hint: (limit) =>
    `Duração${limit}, andamento, tom, gênero e se é instrumental ou cantada são indicados no prompt (ex.: “um loop lo-fi instrumental e animado, 90 BPM”). O Lyria não tem parâmetros para isso: ele devolve um MP3. Para que uma letra específica seja cantada, coloque-a sob as tags [Verse] / [Chorus]. Não cite músicas, artistas ou bandas reais: o Google recusa.`,
  generate: 'Gerar música',
  disabledByPolicy: 'A política da sua empresa desativou a geração de música.',
} satisfies Translation<typeof getMusicSettingsCopy>;
