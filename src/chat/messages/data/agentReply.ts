import { changeProse } from '@/markdown/data/fencedCode';
import { settings } from '@/services/settings';
import { type AuthRequest, NARRATION_END } from './chatMessage';

export type AgentReply = {
  answer: string;
  /** What the agent wrote about its work before the answer. */
  narration: string;
  /** Apps that the user should connect, taken from links in the text. */
  connections: AuthRequest[];
};

/**
 * For example, "Looking.[AGENT_NARRATION_END]Please connect your Gmail account:
 * https://connect.example/link/lk_harbour2026" has the narration "Looking.", an empty answer, and a connection to
 * Gmail.
 */
export function readAgentReply(content: string, defaultAppName: string): AgentReply {
  const text = changeProse(content, withoutDebugLines);
  const links = findConnectionLinks(text);
  const cleaned = changeProse(text, (prose) =>
    (links.length > 0 ? withoutConnectionLinks(prose, links) : prose).replace(/\n{3,}/g, '\n\n'),
  ).trim();

  const pieces = cleaned.split(NARRATION_END);
  return {
    answer: pieces.at(-1)?.trim() ?? '',
    narration: pieces
      .slice(0, -1)
      .join('\n')
      .replace(/\n{2,}/g, '\n')
      .trim(),
    connections: links.map((authUrl, position) => {
      const appName = findAppName(text, authUrl);
      return {
        id: `extracted-auth-${position}-${authUrl}`,
        appName: appName ?? defaultAppName,
        toolkitSlug: appName && toolkitOf(appName),
        authUrl,
        status: 'pending',
        isFromText: true,
      };
    }),
  };
}

export const hasConnectionLink = (text: string) => text.includes(`https://${settings.connectionHost}/link/`);

export const joinConnections = (reported: AuthRequest[], found: AuthRequest[]): AuthRequest[] => {
  const all = [...reported, ...found];
  return all.filter(({ authUrl }, index) => all.findIndex((other) => other.authUrl === authUrl) === index);
};

const withoutDebugLines = (prose: string) =>
  prose.replace(/\[DEBUG\][^\n]*\n?/g, '').replace(/\[TOOL DEBUG\][\s\S]*?(?=\n\n|\n[A-Z]|$)/g, '');

const LINK_START = `https://${settings.connectionHost.replaceAll('.', '\\.')}/link/`;
/** Matches a link such as "https://connect.example/link/lk_harbour2026". */
const LINK = new RegExp(`${LINK_START}l[kn]_[A-Za-z\\d]{8,20}`, 'g');
/** Used if `LINK` matches nothing. The next sentence may follow without a space, as in "…/link/abcThen". */
const LOOSE_LINK = new RegExp(`${LINK_START}[\\w-]+?(?=[A-Z][a-z]|[\\s.,;:!?]|$)`, 'g');
const ANY_LINK = new RegExp(`${LINK_START}[\\w-]+`, 'g');

function findConnectionLinks(text: string): string[] {
  const links = text.match(LINK) ?? text.match(LOOSE_LINK) ?? [];
  return [...new Set(links)];
}

/** Also removes phrases such as "Please connect your Gmail account:". */
function withoutConnectionLinks(prose: string, links: string[]) {
  return links
    .reduce((text, link) => text.replace(link, ''), prose)
    .replace(ANY_LINK, '')
    .replace(/(?:please )?connect your \w+ account:\s*/gi, '')
    .replace(/once you've completed the setup(?: in that link)?,?\s*/gi, '')
    .replace(/tell me and I'll proceed|you can then tell me|with whatever you want to do/gi, '')
    .replace(/[:,]\s*(?=\n)|[:,]\s*$/g, '')
    .replace(/\(\s*\)/g, '');
}

const APPS = /gmail|outlook|slack|calendar|github|notion|linear|jira|asana|trello/i;
const APP_MENTIONS = [/connect\s+(?:your\s+)?(\w+)/i, /(\w+)\s+account/i, /(\w+)\s+integration/i];

function toolkitOf(appName: string) {
  const app = APPS.exec(appName)?.[0].toLowerCase();
  return app === 'calendar' ? 'googlecalendar' : app;
}

function findAppName(text: string, link: string) {
  const position = text.indexOf(link);
  const nearbyText = text.slice(Math.max(position - 100, 0), position + 100);
  return APP_MENTIONS.map((pattern) => pattern.exec(nearbyText)?.[1]).find((word) => word && APPS.test(word));
}
