/*
 * Spanish texts for the projects attached to a chat, keyed by the English source.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

/**
 * The middle dot in 'Primary project · tap to open' is part of the key, so replacing it with
 * another character would break the match.
 */
export default {
  'Projects in this chat': 'Proyectos de este chat',
  Primary: 'Principal',
  'Untitled project': 'Proyecto sin título',
  'Primary project · tap to open': 'Proyecto principal · toca para abrir',
  'Tap to open': 'Toca para abrir',
  'Visit site': 'Visitar el sitio',
  'Attach a project': 'Adjuntar un proyecto',
  'Manage projects': 'Gestionar proyectos',
  'Primary, detach, files': 'Principal, desvincular, archivos',
} satisfies Translation<typeof chatProjectTexts>;
