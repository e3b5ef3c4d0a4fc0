/*
 * Brazilian Portuguese tab names, sharing label and visibility levels for a project's detail view,
 * which the visible text calls a "contexto".
 */
import type { Translation } from '@/i18n/copy';
import type { getProjectDetailCopy } from '@/projects/projectDetail.copy';

export default {
  sections: 'Seções do contexto',
  tabs: {
    overview: 'Visão geral',
    documents: 'Documentos',
    instructions: 'Instruções',
    live: 'Dados ativos',
    updates: 'Novidades',
    brandkit: 'Kit de marca',
    discussion: 'Discussão',
  },
  manageSharing: 'Gerenciar o compartilhamento',
  // Expects a date already formatted for display, since it is inserted after the colon without
  // conversion.
  updated: (date) => `Atualizado: ${date}`,
  visibility: {
    private: 'Privado',
    unlisted: 'Não listado',
    public: 'Público',
    team: 'Equipe',
    organization: 'Organização',
  },
} satisfies Translation<typeof getProjectDetailCopy>;
