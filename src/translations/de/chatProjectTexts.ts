/*
 * German wording for the projects attached to a chat: opening, attaching and managing them.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

/**
 * "Primary" alone becomes the full noun "Hauptprojekt", since a bare German adjective would need
 * an ending that fits its noun.
 */
export default {
  'Projects in this chat': 'Projekte in diesem Chat',
  Primary: 'Hauptprojekt',
  'Untitled project': 'Unbenanntes Projekt',
  'Primary project · tap to open': 'Hauptprojekt · zum Öffnen tippen',
  'Tap to open': 'Zum Öffnen tippen',
  'Visit site': 'Website besuchen',
  'Attach a project': 'Projekt anhängen',
  'Manage projects': 'Projekte verwalten',
  'Primary, detach, files': 'Hauptprojekt, lösen, Dateien',
} satisfies Translation<typeof chatProjectTexts>;
