/*
 * Brazilian Portuguese filter labels and a load failure message for the mobile marketplace,
 * complementing the wider marketplace copy with short headings.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export default {
  filters: 'Filtros',
  type: 'Tipo',
  category: 'Categoria',
  allTypes: 'Todos os tipos',
  prompts: 'Prompts',
  agents: 'Agentes',
  public: 'Público',
  scope: 'De quem é o conteúdo',
  loadFailed: 'Não foi possível carregar o Mercado.',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
