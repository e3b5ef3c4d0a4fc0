/*
 * Gives the labels for the codes of categories, source types, target kinds and schedules. The keys
 * tell entries apart, not the labels: `folder` and `mailfolder` both read "Folder". A schedule has
 * two lengths, so `6h` is "Every 6h" or "Every 6 hours".
 */
import { defineCopy } from '@/i18n/copy';

export const getContextVocabulary = defineCopy('contextVocabulary', {
  categories: {
    development: 'Development',
    marketing: 'Marketing',
    design: 'Design',
    legal: 'Legal',
    finance: 'Finance',
    education: 'Education',
    science: 'Science',
    health: 'Health',
    business: 'Business',
    writing: 'Writing',
    data: 'Data & Analytics',
    other: 'Other',
    general: 'General',
  },
  sourceTypes: {
    page: 'Web page',
    sitemap: 'Sitemap',
    webhook: 'Push source',
  },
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
    '1h': {
      short: 'Hourly',
      full: 'Every hour',
    },
    '6h': {
      short: 'Every 6h',
      full: 'Every 6 hours',
    },
    '24h': {
      short: 'Daily',
      full: 'Every 24 hours',
    },
    '7d': {
      short: 'Weekly',
      full: 'Every 7 days',
    },
  },
});
