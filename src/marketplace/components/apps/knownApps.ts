/*
 * Works out how to show an app that a request names. `describeApp` reduces the slug or the name to
 * a key, finds the name, glyph and gradient in `LOOKS`, and builds a logo address if the key is in
 * `WITH_LOGO`. An app without a look keeps the requested name and gets a plug on a default
 * gradient.
 */
import Calendar from 'lucide-react-native/icons/calendar';
import FileText from 'lucide-react-native/icons/file-text';
import GitBranch from 'lucide-react-native/icons/git-branch';
import Layers from 'lucide-react-native/icons/layers';
import Mail from 'lucide-react-native/icons/mail';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Plug from 'lucide-react-native/icons/plug';
import { iconUrl } from '@/marketplace/data/toolkitLogos';
import { lookUp } from '@/services/parse';
import type { IconComponent } from '@/ui/controls/Icon';

type Look = [name: string, glyph: IconComponent, gradientStart: string, gradientEnd: string];

/**
 * A key must be made of lower-case letters alone, as in `describeApp`; `google_docs` would never
 * be found. An app with two slugs needs an entry for each, as Outlook has. A new entry also counts
 * as having a logo, because `WITH_LOGO` takes in these keys.
 */
const LOOKS: Record<string, Look> = {
  gmail: ['Gmail', Mail, '#EA4335', '#FBBC04'],
  outlook: ['Outlook', Mail, '#0078D4', '#00BCF2'],
  microsoftoutlook: ['Outlook', Mail, '#0078D4', '#00BCF2'],
  googlecalendar: ['Google Calendar', Calendar, '#4285F4', '#34A853'],
  slack: ['Slack', MessageSquare, '#E01E5A', '#36C5F0'],
  github: ['GitHub', GitBranch, '#24292E', '#6E5494'],
  notion: ['Notion', FileText, '#000000', '#333333'],
  linear: ['Linear', Layers, '#5E6AD2', '#8B5CF6'],
  jira: ['Jira', Layers, '#0052CC', '#2684FF'],
  asana: ['Asana', Layers, '#F06A6A', '#FF9E2C'],
  trello: ['Trello', Layers, '#0079BF', '#00C2E0'],
  googlesheets: ['Google Sheets', FileText, '#0F9D58', '#34A853'],
  googledocs: ['Google Docs', FileText, '#4285F4', '#1A73E8'],
  googledrive: ['Google Drive', FileText, '#4285F4', '#FBBC04'],
  calendly: ['Calendly', Calendar, '#006BFF', '#00A2FF'],
};

/** The apps whose logo is on the icon server. */
const WITH_LOGO = [
  ...Object.keys(LOOKS),
  'hubspot',
  'salesforce',
  'dropbox',
  'zoom',
  'discord',
  'twitter',
  'linkedin',
  'figma',
  'airtable',
  'monday',
  'intercom',
  'zendesk',
];
/** Names on the icon server that differ from the app's. */
const ICON_NAMES = { outlook: 'microsoftoutlook', twitter: 'x', monday: 'mondaydotcom' };

export type RequestedApp = { appName: string; toolkitSlug?: string | null };

/** `slug` is the service's name for the app, or a guess. */
export function describeApp({ appName, toolkitSlug }: RequestedApp) {
  // "google_drive" becomes "googledrive".
  const key = (toolkitSlug || appName).toLowerCase().replace(/[^a-z]/g, '');
  // `HubSpot` gives the key `hubspot`, which has no look: the name stays as requested, with the
  // plug, but a logo address is still returned below.
  const [name, glyph, gradientStart, gradientEnd] = lookUp(LOOKS, key) ?? [
    appName,
    Plug,
    '#6366F1',
    '#8B5CF6',
  ];
  // `slug` keeps the underscore of `google_drive`, as it names the app to the service; `key` only
  // serves the lookups here.
  return {
    name,
    glyph,
    slug: toolkitSlug?.toLowerCase() || key,
    gradient: `linear-gradient(135deg, ${gradientStart}, ${gradientEnd})`,
    logoUrl: WITH_LOGO.includes(key) ? iconUrl(lookUp(ICON_NAMES, key) ?? key) : null,
  };
}
