/**
 * Defines the apps that onboarding can offer to connect, what is known about each connection, and
 * how app names are compared and shown. The slugs are the identifiers:
 * `isOnboardingConnectableApp` accepts only an exact match.
 */
export const ONBOARDING_CONNECTABLE_APPS = [
  'gmail',
  'google_calendar',
  'google_drive',
  'google_docs',
  'google_sheets',
  'outlook',
  'microsoft_teams',
  'onedrive',
  'slack',
  'zoom',
  'discord',
  'notion',
  'linear',
  'jira',
  'asana',
  'trello',
  'airtable',
  'github',
  'gitlab',
  'hubspot',
  'salesforce',
  'pipedrive',
  'intercom',
  'figma',
  'calendly',
  'stripe',
  'shopify',
];

export const isOnboardingConnectableApp = (app: unknown): app is string =>
  typeof app === 'string' && ONBOARDING_CONNECTABLE_APPS.includes(app);

/**
 * `ConnectionResult` is derived from this list, and stored statuses are checked against it, so a
 * new result needs adding only here.
 */
export const CONNECTION_RESULTS = ['connected', 'failed', 'skipped'] as const;
export type ConnectionResult = (typeof CONNECTION_RESULTS)[number];

export type OnboardingConnection = {
  app: string;
  /**
   * Only a result outlasts a restart: `readUnderWay` turns 'popup_opened' back into 'suggested'.
   */
  status: 'suggested' | 'popup_opened' | ConnectionResult;
  redirectUrl?: string;
  /** Why the assistant suggests the app. */
  reason?: string;
};

/** "google_calendar" and "Google-Calendar" become "googlecalendar". */
export const getOnboardingAppMatchKey = (name: string) => name.toLowerCase().replace(/[^a-z0-9]/g, '');

/**
 * 'google_calendar' becomes 'Google Calendar'. Only first letters change, so 'github' becomes
 * 'Github'.
 */
export const formatAppName = (slug: string) =>
  slug
    .split('_')
    .map((part) => part.charAt(0).toUpperCase() + part.slice(1))
    .join(' ');
