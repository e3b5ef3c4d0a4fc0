import type { UiLocale } from '@/i18n/locales';
import { getToolLabelsCopy, type ToolLabelsCopy } from './toolLabels.copy';

/** Labels by a part of the tool's name. The first match counts. */
const COMMON_TOOLS: [namePart: string, label: keyof ToolLabelsCopy][] = [
  ['SEARCH_FETCH_URL_CONTENT', 'readingPage'],
  ['SEARCH_TOOLS', 'findingActions'],
  ['TOOL_SCHEMA', 'checkingAction'],
  ['MANAGE_CONNECTIONS', 'checkingConnections'],
  ['MULTI_EXECUTE', 'runningActions'],
  ['REMOTE_WORKBENCH', 'runningCode'],
];

/** The provider that connects the apps puts this before the names of its own tools. */
const PROVIDER_PREFIX = 'COMPOSIO_';

/** Makes the name of an agent's tool readable: GMAIL_SEND_EMAIL becomes "Send Email (Gmail)". */
export function formatToolName(name: string, locale: UiLocale): string {
  const capitals = name.toUpperCase();
  const common = COMMON_TOOLS.find(([namePart]) => capitals.includes(namePart));
  if (common) return getToolLabelsCopy(locale)[common[1]];
  if (name.startsWith(PROVIDER_PREFIX)) return toWords(name.slice(PROVIDER_PREFIX.length)).join(' ');

  const [app, ...action] = toWords(name);
  return action.length > 0 ? `${action.join(' ')} (${app})` : name;
}

const toWords = (name: string) =>
  name
    .split('_')
    .filter(Boolean)
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase());

/**
 * Returns the app of an agent's tool: "gmail" for GMAIL_SEND_EMAIL. An app with an underscore in its name must be in
 * `known`.
 */
export const toolkitOfTool = (name: string, known: readonly string[] = []) =>
  known.find((slug) => name.toLowerCase().startsWith(`${slug.toLowerCase()}_`)) ??
  name.split('_', 1)[0]?.toLowerCase();
