/*
 * Translates the labels for projects attached to a chat into Russian, keyed by English text. The
 * middle dot in "Primary project · tap to open" belongs to the key and must be kept there.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

export default {
  'Projects in this chat': 'Проекты в этом чате',
  Primary: 'Основной',
  'Untitled project': 'Проект без названия',
  'Primary project · tap to open': 'Основной проект · нажмите, чтобы открыть',
  'Tap to open': 'Нажмите, чтобы открыть',
  'Visit site': 'Открыть сайт',
  'Attach a project': 'Прикрепить проект',
  'Manage projects': 'Управление проектами',
  'Primary, detach, files': 'Основной, открепление, файлы',
} satisfies Translation<typeof chatProjectTexts>;
