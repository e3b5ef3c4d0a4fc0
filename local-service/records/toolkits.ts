// The apps that users of the simulated service can connect with the assistant.

/** For each category, what its apps do, and their names, the best known first. */
const CATEGORIES: Record<string, [does: string, apps: string]> = {
  communication: [
    'Read and send messages',
    'Gmail, Slack, Outlook, Discord, Zoom, Google Meet, Google Chat, Telegram, WhatsApp, Mattermost',
  ],
  productivity: [
    'Keep notes, tables and appointments',
    'Google Calendar, Notion, Google Sheets, Google Docs, Calendly, Airtable, Todoist, Evernote, Obsidian, Coda, Google Slides, Google Tasks',
  ],
  'developer-tools': [
    'Follow code, builds and incidents',
    'GitHub, GitLab, Bitbucket, Sentry, Vercel, Netlify, Datadog, PagerDuty, Postman, Jenkins',
  ],
  'project-management': [
    'Create and update tasks',
    'Linear, Jira, Asana, Trello, ClickUp, Basecamp, Shortcut, Confluence',
  ],
  storage: ['Find and store files', 'Google Drive, Dropbox, OneDrive, Box, Nextcloud, Backblaze'],
  crm: ['Look up contacts and deals', 'HubSpot, Salesforce, Zoho'],
  marketing: ['Run campaigns and surveys', 'Mailchimp, Brevo, Typeform, SurveyMonkey, WordPress'],
  social: [
    'Read and publish posts',
    'Instagram, Facebook, Reddit, YouTube, Pinterest, Mastodon, Bluesky, TikTok',
  ],
  design: ['Browse designs and comments', 'Figma, Miro, Sketch, Framer, Dribbble, Webflow, Penpot'],
  support: ['Answer and sort tickets', 'Zendesk, Intercom, Help Scout, LiveChat, Chatwoot'],
  finance: ['Check payments and invoices', 'Stripe, PayPal, Xero, QuickBooks, Square, Wise, Shopify'],
  'sport-outdoors': ['Look up routes and activities', 'Strava, Komoot'],
};

/**
 * The order is that of the literal above, since object keys that aren't whole numbers keep the
 * order in which they were written.
 */
export const TOOLKIT_CATEGORIES = Object.keys(CATEGORIES);

/**
 * Ranks start at 0 in each category, so sorting by them mixes the categories: first the leading
 * app of each, from Gmail and Google Calendar to Stripe, then Slack and the other second ones. The
 * sort is stable, so apps of equal rank stay in the order of the categories. Strava gets 0 + 5 = 5
 * and therefore follows Wise, the sixth finance app. Names are split at a comma with a space, so
 * no name may contain that. The slug drops all spaces: "Google Meet" becomes "googlemeet".
 */
export const TOOLKITS = Object.entries(CATEGORIES)
  .flatMap(([category, [does, apps]]) =>
    apps.split(', ').map((name, rank) => ({
      slug: name.toLowerCase().replaceAll(' ', ''),
      name,
      description: `${does} in ${name}`,
      category,
      // Sport apps are less well known, so they come later.
      rank: category === 'sport-outdoors' ? rank + 5 : rank,
    })),
  )
  .sort((one, other) => one.rank - other.rank);
