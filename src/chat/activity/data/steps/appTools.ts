/*
 * Turns a call of a connected app's tool into the name, description, category and icon shown for a
 * step. `describeAppTool` first looks for the connecting service's own tools, which it recognizes
 * by a fragment of the name, and treats the rest as toolkit plus action. Helpers build the
 * description from the call's input, whose values can have any type, so they are checked or turned
 * into text before use. Nothing is stored between calls.
 */
import { asRecord, asText } from '@/services/parse';
import { shorten } from '@/services/shorten';

export type ToolCategory = 'search' | 'execute' | 'workbench' | 'api';

/** How a tool call is described in the list of a turn's steps. Words in `iconName`, such as "File", select the icon. */
export type ToolCallContext = {
  displayName: string;
  description: string;
  /** "api": any other tool. */
  category: ToolCategory;
  iconName: string;
};

type Input = Record<string, unknown>;

/** Tools of the service that connects the apps: a part of the tool's name, and the label. */
const META_TOOL_LABELS = [
  ['SEARCH_FETCH_URL_CONTENT', 'Reading a web page'],
  ['SEARCH_TOOLS', 'Finding the right actions'],
  ['TOOL_SCHEMA', 'Checking how the action works'],
  ['MANAGE_CONNECTIONS', 'Checking app connections'],
  ['MULTI_EXECUTE', 'Running actions'],
  ['REMOTE_WORKBENCH', 'Running code'],
] as const;

/** Users don't know the service that connects the apps, so its name isn't shown. */
const INTERNAL_TOOLKITS = ['composio', 'toolrouter', 'tool_router'];

const TOOLKIT_ICONS = new Map([
  ['gmail', 'Mail'],
  ['slack', 'MessageSquare'],
  ['github', 'Github'],
  ['notion', 'FileText'],
  ['calendar', 'Calendar'],
  ['googlecalendar', 'Calendar'],
  ['linear', 'Layers'],
  ['jira', 'Ticket'],
  ['asana', 'CheckSquare'],
  ['trello', 'Trello'],
  ['googlesheets', 'Table'],
  ['googledocs', 'FileText'],
  ['googledrive', 'HardDrive'],
]);

const CODE_PURPOSES = [
  [/send_e?mail/, 'Sending email...'],
  [/read_file|open\(/, 'Reading files...'],
  [/write_file/, 'Writing files...'],
  [/requests\.|http/, 'Making HTTP request...'],
  [/pandas|DataFrame/, 'Processing data...'],
] as const;

/** Describes a call of any tool that `describeHarnessTool` doesn't know, such as "GMAIL_SEND_EMAIL". */
export function describeAppTool(toolName: string, input: Input): ToolCallContext {
  const name = toolName.toUpperCase();
  const metaLabel = META_TOOL_LABELS.find(([fragment]) => name.includes(fragment))?.[1];

  if (name.includes('_SEARCH_TOOLS')) {
    const description = input.query
      ? `Searching: "${truncate(input.query, 60)}"`
      : (asText(input.thought) ?? 'Searching for available tools...');
    const displayName = metaLabel ?? 'Finding the right actions';
    return { displayName, description, category: 'search', iconName: 'Search' };
  }
  if (name.includes('_MULTI_EXECUTE')) {
    const description = describeActions(input.tools);
    return { displayName: 'Running actions', description, category: 'execute', iconName: 'Zap' };
  }
  if (name.includes('_REMOTE_WORKBENCH')) {
    const description = extractCodePurpose(asText(input.code) ?? '');
    return { displayName: 'Running code', description, category: 'workbench', iconName: 'Terminal' };
  }

  // Dots separate words like underscores do: "gmail.send_email" gives the toolkit "gmail" and the
  // action "send_email".
  const slug = toolName.replaceAll('.', '_');
  const [toolkit = '', ...action] = slug.toLowerCase().split('_');
  const isInternal = INTERNAL_TOOLKITS.includes(toolkit);
  // An internal toolkit's name is dropped: "COMPOSIO_MANAGE_CONNECTIONS" becomes "Checking app
  // connections". If nothing follows the toolkit, the empty name makes `||` fall back to the whole
  // slug.
  const nameWithoutToolkit = metaLabel ?? formatToolSlug(action.join('_'));
  return {
    displayName: (isInternal && nameWithoutToolkit) || formatToolSlug(slug),
    description: generateToolDescription(slug.toLowerCase(), input),
    category: 'api',
    iconName: TOOLKIT_ICONS.get(toolkit) ?? 'Wrench',
  };
}

function describeActions(tools: unknown) {
  if (!Array.isArray(tools) || tools.length === 0) return 'Running multiple tools';
  // An entry without a slug is named by its place, so a bad second entry becomes "Tool 2". Three
  // names at most are shown; five tools end in "+2 more".
  const names = tools
    .slice(0, 3)
    .map(asRecord)
    .map((tool, index) => asText(tool.tool_slug) ?? asText(tool.toolSlug) ?? `tool_${index + 1}`);
  const rest = tools.length > 3 ? ` +${tools.length - 3} more` : '';
  return `Running ${tools.length} tools: ${names.map(formatToolSlug).join(', ')}${rest}`;
}

/**
 * The `m` flag finds a comment on any line, while a docstring must open the code. A comment wins
 * over a docstring.
 */
function extractCodePurpose(code: string) {
  const comment = /^#\s*(.+)$/m.exec(code)?.[1];
  const docstring = /^("""|''')([\s\S]*?)\1/.exec(code)?.[2]?.split('\n')[0];
  const description = comment ?? docstring;
  if (description !== undefined) return truncate(description.trim(), 60);
  // The first matching pattern wins, so code that uses both `requests.` and pandas counts as an
  // HTTP request.
  return CODE_PURPOSES.find(([pattern]) => pattern.test(code))?.[1] ?? 'Running Python code...';
}

/**
 * Expects a slug in lower case, since the patterns are. The first match decides, so the order of
 * the checks matters: "notion_create_event" is described as Notion, not as a calendar event.
 */
function generateToolDescription(slug: string, input: Input) {
  if (/send_email|gmail_send/.test(slug)) {
    return input.to ? `To: ${truncate(input.to, 30)}` : truncate(input.subject, 40) || 'Sending email';
  }
  if (slug.includes('slack')) return asText(input.channel)?.replace(/^#?/, '#') ?? 'Slack message';
  if (slug.includes('notion')) return truncate(input.title || input.page_title, 40) || 'Notion operation';
  if (/calendar|event/.test(slug)) return truncate(input.title || input.summary, 40) || 'Calendar event';
  if (slug.includes('github')) return asText(input.repo) ?? asText(input.repository) ?? 'GitHub operation';
  return formatToolSlug(slug);
}

/**
 * Gives "" for null and undefined, which lets callers use `||` for their fallback. Other values
 * that aren't strings, such as a list of recipients, are shown as JSON.
 */
function truncate(value: unknown, max: number) {
  if (value == null) return '';
  const text = typeof value === 'string' ? value : JSON.stringify(value);
  return shorten(text, max, '...');
}

/** "GMAIL_SEND_EMAIL" → "Gmail Send Email" */
export const formatToolSlug = (slug: string) =>
  slug
    .split('_')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(' ');
