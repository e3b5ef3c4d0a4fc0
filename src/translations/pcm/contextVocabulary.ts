/*
 * Nigerian Pidgin names for the fixed vocabulary around contexts: subject categories, source
 * types, kinds of target and refresh intervals.
 */
import type { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Outer and inner keys are identifiers. folder and mailfolder deliberately share no entry even
 * though both read “Folder”, so either can be reworded alone. Each schedule needs a short and a
 * full form, as in “Every 6h” and “Every 6 hours” for 6h.
 */
export default {
  categories: {
    development: 'Development',
    marketing: 'Marketing',
    design: 'Design',
    legal: 'Law',
    finance: 'Money matter',
    education: 'Education',
    science: 'Science',
    health: 'Health',
    business: 'Business',
    writing: 'Writing',
    data: 'Data and analytics',
    other: 'Others',
    general: 'General',
  },
  sourceTypes: { page: 'Web page', sitemap: 'Sitemap', webhook: 'Push source' },
  targetKinds: {
    folder: 'Folder',
    file: 'File',
    repo: 'Repo',
    database: 'Database',
    page: 'Page',
    team: 'Team',
    channel: 'Channel',
    label: 'Label',
    mailfolder: 'Folder',
  },
  schedules: {
    '1h': { short: 'Every hour', full: 'Every hour' },
    '6h': { short: 'Every 6h', full: 'Every 6 hours' },
    '24h': { short: 'Every day', full: 'Every 24 hours' },
    '7d': { short: 'Every week', full: 'Every 7 days' },
  },
} satisfies Translation<typeof getContextVocabulary>;
