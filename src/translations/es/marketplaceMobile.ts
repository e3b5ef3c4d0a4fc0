/*
 * Supplies the Spanish filter labels and load failure text for the mobile marketplace.
 */
import type { Translation } from '@/i18n/copy';
import type { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

/**
 * "scope" is worded as whose content it is, which keeps it distinct from "type" and "category".
 */
export default {
  filters: 'Filtros',
  type: 'Tipo',
  category: 'Categoría',
  allTypes: 'Todos los tipos',
  prompts: 'Prompts',
  agents: 'Agentes',
  public: 'Público',
  scope: 'De quién es el contenido',
  loadFailed: 'No se pudo cargar el Mercado.',
} satisfies Translation<typeof getMarketplaceMobileCopy>;
