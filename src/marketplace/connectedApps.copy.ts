/*
 * Defines the English texts for connecting apps and for browsing them by category, registered
 * under the key `connectedApps`. Fixed texts are strings, and texts that contain a name, a count
 * or a search are functions that insert their arguments unchanged.
 */
import { defineCopy } from '@/i18n/copy';

export const getConnectedAppsCopy = defineCopy('connectedApps', {
  connectApp: (name: string) => `Connect ${name}`,
  disconnectApp: (name: string) => `Disconnect ${name}`,
  cancelConnection: (name: string) => `Stop connecting ${name}`,
  closePage: 'Connected? Close this page to return to Marrowtide.',
  disconnect: 'Disconnect',
  pending: 'Pending',
  refresh: 'Refresh',
  marketplace: {
    title: 'Connected tools',
    close: 'Close connected tools',
    searchPlaceholder: 'Search apps',
    integrations: 'App categories',
    filters: {
      connected: 'Connected',
      clear: 'Clear search',
    },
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
      finance: 'Finance',
    },
    // `count` only picks singular or plural, and `formatted` is what appears: 1 with "1" gives "1
    // app", 0 with "0" gives "0 apps".
    results: (count: number, formatted: string) => `${formatted} ${count === 1 ? 'app' : 'apps'}`,
    failedToLoad: 'Couldn’t load the apps.',
    noToolsFound: 'No apps found',
    // Takes the search as it should be shown, since it is neither trimmed nor shortened here.
    noResultsFor: (search: string) => `Nothing matches “${search}”.`,
    noToolsInCategory: 'This category has no apps yet.',
  },
});
