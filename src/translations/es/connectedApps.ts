/*
 * Spanish wording for connecting apps and for browsing them by category or search. Labels that
 * name an app are functions, while headings, filters and category names are fixed strings.
 */
import type { Translation } from '@/i18n/copy';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

/**
 * Category keys such as 'developer-tools' are identifiers, quoted because of their hyphens, and
 * stay in English.
 */
export default {
  connectApp: (name) => `Conectar ${name}`,
  disconnectApp: (name) => `Desconectar ${name}`,
  // Worded as stopping an attempt, which keeps it distinct from disconnectApp, the label for
  // ending a connection.
  cancelConnection: (name) => `Dejar de conectar ${name}`,
  disconnect: 'Desconectar',
  pending: 'Pendiente',
  refresh: 'Actualizar',
  marketplace: {
    title: 'Herramientas conectadas',
    close: 'Cerrar las herramientas conectadas',
    searchPlaceholder: 'Buscar apps',
    integrations: 'Categorías de apps',
    filters: { connected: 'Conectadas', clear: 'Borrar la búsqueda' },
    categoryLabels: {
      all: 'Todas las categorías',
      productivity: 'Productividad',
      communication: 'Comunicación',
      'developer-tools': 'Herramientas de desarrollo',
      'project-management': 'Gestión de proyectos',
      storage: 'Almacenamiento',
      crm: 'Relación con clientes',
      social: 'Redes sociales',
      design: 'Diseño',
      support: 'Atención al cliente',
      finance: 'Finanzas',
    },
    // count chooses between app and apps, and formatted is what appears: 0 with '0' gives '0
    // apps'.
    results: (count, formatted) => `${formatted} ${count === 1 ? 'app' : 'apps'}`,
    failedToLoad: 'No se pudieron cargar las apps.',
    noToolsFound: 'No se encontraron apps',
    // The search text is inserted unchanged between the quotation marks.
    noResultsFor: (search) => `Nada coincide con “${search}”.`,
    noToolsInCategory: 'Esta categoría aún no tiene apps.',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
