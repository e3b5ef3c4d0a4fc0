/*
 * Spanish names for the fixed vocabulary of contexts: categories, source types, target kinds and
 * schedules.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * folder and mailfolder both read 'Carpeta', so a displayed name cannot be mapped back to its key.
 * Schedules have a short and a full form: '24h' gives 'Diaria' and 'Cada 24 horas', while '1h'
 * uses the same text for both. Their keys begin with a digit and therefore need quotes.
 */
export default {
  categories: {
    development: 'Desarrollo',
    marketing: 'Marketing',
    design: 'Diseño',
    legal: 'Jurídico',
    finance: 'Finanzas',
    education: 'Educación',
    science: 'Ciencia',
    health: 'Salud',
    business: 'Negocios',
    writing: 'Escritura',
    data: 'Datos y análisis',
    other: 'Otros',
    general: 'General',
  },
  sourceTypes: { page: 'Página web', sitemap: 'Mapa del sitio', webhook: 'Fuente push' },
  targetKinds: {
    folder: 'Carpeta',
    file: 'Archivo',
    repo: 'Repositorio',
    database: 'Base de datos',
    page: 'Página',
    team: 'Equipo',
    channel: 'Canal',
    label: 'Etiqueta',
    mailfolder: 'Carpeta',
  },
  schedules: {
    '1h': { short: 'Cada hora', full: 'Cada hora' },
    '6h': { short: 'Cada 6 h', full: 'Cada 6 horas' },
    '24h': { short: 'Diaria', full: 'Cada 24 horas' },
    '7d': { short: 'Semanal', full: 'Cada 7 días' },
  },
} satisfies Translation<typeof getContextVocabulary>;
