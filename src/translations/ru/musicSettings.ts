/*
 * Provides the Russian texts for music generation, chiefly a long hint on what to write in the
 * prompt. limit and hint work as a pair: the first builds a fragment that the second embeds in its
 * opening sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

export default {
  // The leading space is needed because hint attaches the fragment straight to a word: 30 gives
  // «Длительность (до ~30 с для этой модели), темп…».
  limit: (seconds) => ` (до ~${seconds} с для этой модели)`,
  // limit here is a finished text fragment, not a number of seconds. The tags [Verse] and [Chorus]
  // stay in English because they are to be typed literally.
  hint: (limit) =>
    `Длительность${limit}, темп, тональность, жанр и наличие вокала задаются в промпте (например, «бодрый инструментальный лоу-фай-луп, 90 BPM»). Отдельных параметров для этого у Lyria нет — она возвращает MP3. Чтобы прозвучали конкретные слова, поместите их под тегами [Verse] / [Chorus]. Не называйте реальные песни, исполнителей или группы: Google отклоняет такие запросы.`,
  generate: 'Создать музыку',
  disabledByPolicy: 'Генерация музыки отключена политикой вашей организации.',
} satisfies Translation<typeof getMusicSettingsCopy>;
