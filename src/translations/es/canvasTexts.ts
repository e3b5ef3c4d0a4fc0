/*
 * Spanish texts for projects and their files in the canvas, keyed by the English source.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * 'Untitled project' also appears in chatProjectTexts.ts with the same wording; change both
 * together so that an unnamed project reads alike in both places.
 */
export default {
  Project: 'Proyecto',
  More: 'Más',
  View: 'Vista',
  'Back to document': 'Volver al documento',
  'Project files & assets': 'Archivos y recursos del proyecto',
  'Local edits are not saved. Review changes': 'Los cambios locales no están guardados. Revísalos',
  'No projects attached yet.': 'Aún no hay proyectos adjuntos.',
  'Untitled project': 'Proyecto sin título',
  'Project files could not be loaded. Please retry.':
    'No se pudieron cargar los archivos del proyecto. Inténtalo de nuevo.',
  'Network error': 'Error de red',
} satisfies Translation<typeof canvasTexts>;
