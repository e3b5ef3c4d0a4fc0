/*
 * Provides the Spanish tab names, visibility levels and sharing label for a detail view, plus a
 * function for the last-updated text.
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

export default {
  sections: 'Secciones del contexto',
  tabs: {
    overview: 'Resumen',
    documents: 'Documentos',
    instructions: 'Instrucciones',
    live: 'Datos activos',
    updates: 'Novedades',
    brandkit: 'Kit de marca',
    discussion: 'Debate',
  },
  manageSharing: 'Gestionar el acceso',
  // The date is inserted without formatting, so it should arrive as display text: "3 de mayo"
  // gives "Actualizado: 3 de mayo".
  updated: (date) => `Actualizado: ${date}`,
  visibility: {
    private: 'Privado',
    unlisted: 'No listado',
    public: 'Público',
    team: 'Equipo',
    organization: 'Organización',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
