/*
 * Brazilian Portuguese names for context categories, source types, sync targets and refresh
 * schedules, each group keyed by identifier.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Two keys may share a label: folder and mailfolder both read "Pasta". Schedule keys start with a
 * digit and so need quotes; each has a short and a full form, which coincide for 1h but differ for
 * 24h, "Diário" against "A cada 24 horas".
 */
export default {
  categories: {
    development: 'Desenvolvimento',
    marketing: 'Marketing',
    design: 'Design',
    legal: 'Jurídico',
    finance: 'Finanças',
    education: 'Educação',
    science: 'Ciência',
    health: 'Saúde',
    business: 'Negócios',
    writing: 'Escrita',
    data: 'Dados e análise',
    other: 'Outros',
    general: 'Geral',
  },
  sourceTypes: { page: 'Página da web', sitemap: 'Mapa do site', webhook: 'Fonte push' },
  targetKinds: {
    folder: 'Pasta',
    file: 'Arquivo',
    repo: 'Repositório',
    database: 'Banco de dados',
    page: 'Página',
    team: 'Equipe',
    channel: 'Canal',
    label: 'Marcador',
    mailfolder: 'Pasta',
  },
  schedules: {
    '1h': { short: 'A cada hora', full: 'A cada hora' },
    '6h': { short: 'A cada 6 h', full: 'A cada 6 horas' },
    '24h': { short: 'Diário', full: 'A cada 24 horas' },
    '7d': { short: 'Semanal', full: 'A cada 7 dias' },
  },
} satisfies Translation<typeof getContextVocabulary>;
