/*
 * Brazilian Portuguese texts for the projects attached to a chat, looked up by their English
 * wording.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/projects/chatProjectTexts.copy';

/**
 * The middle dot in "Primary project · tap to open" is part of the key, and so are the commas in
 * the last entry.
 */
export default {
  'Projects in this chat': 'Projetos deste chat',
  Primary: 'Principal',
  'Untitled project': 'Projeto sem título',
  'Primary project · tap to open': 'Projeto principal · toque para abrir',
  'Tap to open': 'Toque para abrir',
  'Visit site': 'Visitar o site',
  'Attach a project': 'Anexar um projeto',
  'Manage projects': 'Gerenciar projetos',
  'Primary, detach, files': 'Principal, desanexar, arquivos',
} satisfies Translation<typeof chatProjectTexts>;
