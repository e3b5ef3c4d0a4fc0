/*
 * Brazilian Portuguese texts for canvas navigation and for the project files attached to it,
 * looked up by English wording.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Single words need no quotes as keys, but phrases do; in both cases the key is the English text
 * and must match it exactly.
 */
export default {
  Project: 'Projeto',
  More: 'Mais',
  View: 'Exibição',
  'Back to document': 'Voltar ao documento',
  'Project files & assets': 'Arquivos e recursos do projeto',
  'Local edits are not saved. Review changes': 'As edições locais não estão salvas. Revise as alterações',
  'No projects attached yet.': 'Ainda não há projetos anexados.',
  'Untitled project': 'Projeto sem título',
  'Project files could not be loaded. Please retry.':
    'Não foi possível carregar os arquivos do projeto. Tente novamente.',
  'Network error': 'Erro de rede',
} satisfies Translation<typeof canvasTexts>;
