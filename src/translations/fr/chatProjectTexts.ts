/*
 * French text for the projects attached to a chat, keyed by English. The middle dot in 'Primary
 * project · tap to open' belongs to the key and must be kept.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

export default {
  'Projects in this chat': 'Projets de cette discussion',
  Primary: 'Principal',
  'Untitled project': 'Projet sans titre',
  'Primary project · tap to open': 'Projet principal · touchez pour ouvrir',
  'Tap to open': 'Touchez pour ouvrir',
  'Visit site': 'Voir le site',
  'Attach a project': 'Joindre un projet',
  'Manage projects': 'Gérer les projets',
  'Primary, detach, files': 'Principal, détacher, fichiers',
} satisfies Translation<typeof chatProjectTexts>;
