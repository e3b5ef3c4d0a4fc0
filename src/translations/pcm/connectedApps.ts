/*
 * Nigerian Pidgin text for connecting apps and browsing them by category. Button texts at the top
 * level name the app through functions, while the marketplace group covers searching, filtering
 * and empty results.
 */
import type { Translation } from '@/i18n/copy';
import type { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';

/**
 * The keys under categoryLabels are category identifiers, hence the quoted hyphenated ones; only
 * their values are wording.
 */
export default {
  // The app name goes in unchanged and is not translated.
  connectApp: (name) => `Connect ${name}`,
  disconnectApp: (name) => `Disconnect ${name}`,
  // Concerns a connection still being made, unlike disconnectApp, which ends an existing one.
  cancelConnection: (name) => `Stop to connect ${name}`,
  disconnect: 'Disconnect',
  pending: 'E dey wait',
  refresh: 'Refresh',
  marketplace: {
    title: 'Tools wey don connect',
    close: 'Close tools wey don connect',
    searchPlaceholder: 'Find apps',
    integrations: 'App categories',
    filters: { connected: 'Wey don connect', clear: 'Clear search' },
    categoryLabels: {
      all: 'All categories',
      productivity: 'Productivity',
      communication: 'Communication',
      'developer-tools': 'Developer tools',
      'project-management': 'Project management',
      storage: 'Storage',
      crm: 'Customer relations',
      social: 'Social media',
      design: 'Design',
      support: 'Customer support',
      finance: 'Money matter',
    },
    // count picks the noun and formatted is printed: 1 with “1” gives “1 app”.
    results: (count, formatted) => `${formatted} ${count === 1 ? 'app' : 'apps'}`,
    failedToLoad: 'We no fit load the apps.',
    noToolsFound: 'We no see any app',
    // For a search without matches; an empty category has its own message below.
    noResultsFor: (search) => `Nothing match “${search}”.`,
    noToolsInCategory: 'This category never get apps.',
  },
} satisfies Translation<typeof getConnectedAppsCopy>;
