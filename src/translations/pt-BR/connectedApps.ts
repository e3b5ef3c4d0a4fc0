/*
 * Brazilian Portuguese texts for connecting apps and browsing them by category. The top level
 * holds actions on one app, and the marketplace group holds the search, filters, category names
 * and empty results.
 */
import type { Translation } from '@/i18n/copy';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

/**
 * Category keys with a hyphen, such as developer-tools, need quotes and are identifiers, so just
 * their labels may be reworded.
 */
export default {
  connectApp: (name) => `Conectar ${name}`,
  disconnectApp: (name) => `Desconectar ${name}`,
  // Refers to a connection still in progress, unlike disconnectApp, which names one already made.
  cancelConnection: (name) => `Parar de conectar ${name}`,
  disconnect: 'Desconectar',
  pending: 'Pendente',
  refresh: 'Atualizar',
  marketplace: {
    title: 'Ferramentas conectadas',
    close: 'Fechar as ferramentas conectadas',
    searchPlaceholder: 'Buscar apps',
    integrations: 'Categorias de apps',
    filters: { connected: 'Conectados', clear: 'Limpar a busca' },
    categoryLabels: {
      all: 'Todas as categorias',
      productivity: 'Produtividade',
      communication: 'Comunicação',
      'developer-tools': 'Ferramentas de desenvolvimento',
      'project-management': 'Gestão de projetos',
      storage: 'Armazenamento',
      crm: 'Relacionamento com clientes',
      social: 'Redes sociais',
      design: 'Design',
      support: 'Atendimento ao cliente',
      finance: 'Finanças',
    },
    // count picks the noun and formatted is printed, so 1 with "1" gives "1 app" and 0 with "0"
    // gives "0 apps".
    results: (count, formatted) => `${formatted} ${count === 1 ? 'app' : 'apps'}`,
    failedToLoad: 'Não foi possível carregar os apps.',
    noToolsFound: 'Nenhum app encontrado',
    // The period belongs to the sentence and stays outside the closing quote.
    noResultsFor: (search) => `Nada corresponde a “${search}”.`,
    noToolsInCategory: 'Esta categoria ainda não tem apps.',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
