import { shorten } from '@/services/shorten';

/** Improves the English wording of the assistant's steps. */

const BASE_FORMS = new Map(
  Object.entries({
    saved: 'save',
    created: 'create',
    found: 'find',
    wrote: 'write',
    read: 'read',
    updated: 'update',
    ran: 'run',
    generated: 'generate',
    sent: 'send',
    downloaded: 'download',
    searched: 'search',
    loaded: 'load',
    exported: 'export',
    looked: 'look',
    checked: 'check',
    opened: 'open',
    prepared: 'prepare',
    fetched: 'fetch',
    inspected: 'inspect',
    connected: 'connect',
    edited: 'edit',
    added: 'add',
    removed: 'remove',
    built: 'build',
    made: 'make',
  }).flatMap(([past, base]): [string, string][] => [
    [past, base],
    [base, base],
  ]),
);

const DETAIL_MAX = 90;

const wordsOf = (text: string) => text.split(/\s+/).filter(Boolean);

/** Returns the details, or an empty text if they only repeat the label or are raw data. */
export function usefulDetail(text: string, label: string, keepVerb = false) {
  const trimmed = text.trim();
  if (sameThing(trimmed, label) || looksLikeRawData(trimmed)) return '';
  const detail = keepVerb ? trimmed : dropEchoedVerb(trimmed, label);
  return shorten(detail, DETAIL_MAX, '…', DETAIL_MAX - 2).replace(/\s+…$/, '…');
}

function sameThing(a: string, b: string) {
  const simplified = (text: string) => text.toLowerCase().replace(/[\s._-]+/g, '');
  return simplified(a) === simplified(b);
}

/** JSON, HTML or code. If JSON was cut off, its brackets don't match. */
const looksLikeRawData = (text: string) =>
  /^(?:[{}[\]"'<]|\w+\s*[:=]\s*[{["'])/.test(text) ||
  text.split(/[{[]/).length !== text.split(/[}\]]/).length;

export const firstSentence = (text: string) => /^[\s\S]*?[.!?](?=\s|$)/.exec(text.trim())?.[0] ?? text.trim();

/** Under the label "Saved a file", "Saved report.pdf" becomes "report.pdf". But "Saved to Drive" stays. */
function dropEchoedVerb(text: string, label: string) {
  const verb = /^\s*([a-z']+)/i.exec(label)?.[1];
  if (!verb || !new RegExp(`^${verb}(?:[\\s.!?]|$)`, 'i').test(text)) return text;
  const rest = text.slice(verb.length).trim();
  if (/^[.!?]?$/.test(rest)) return '';
  return /^(?:an?|the|is|was|it|to|for|of|in|on)\b/i.test(rest) ? text : rest;
}

/** For the toolkit "gmail", "Gmail Send Email" becomes "Send email". */
export function tidyVerb(label: string, toolkitSlug?: string) {
  const bare = (word: string) => word.toLowerCase().replace(/[^a-z\d]/g, '');
  const [app = '', verb, ...rest] = wordsOf(label);
  if (!verb || !toolkitSlug || bare(app) !== bare(toolkitSlug)) return label;
  return [
    verb.charAt(0).toUpperCase() + verb.slice(1),
    ...rest.map((word) => (/^[A-Z][a-z]+$/.test(word) ? word.toLowerCase() : word)),
  ].join(' ');
}

/** "Read a page" becomes "Couldn't read a page". Undefined if the verb is unknown. */
export function negateVerb(verb: string) {
  const [first = '', ...rest] = wordsOf(verb);
  const base = BASE_FORMS.get(first.toLowerCase());
  return base && ["Couldn't", base, ...rest].join(' ');
}

const pluralOf = (thing: string) =>
  /(?:[sxz]|[cs]h)$/i.test(thing) ? `${thing}es` : `${thing.replace(/([^aeiou])y$/i, '$1ie')}s`;

/** "Read a document" becomes "Read 3 documents", and "Searched the web" becomes "Searched the web ×2". */
export function pluraliseVerb(verb: string, count: number) {
  const [, action, thing] = /^(.*\S)\s+an?\s+(\w+)$/i.exec(verb) ?? [];
  if (thing) return `${action} ${count} ${pluralOf(thing)}`;
  return /^\d+ /.test(verb) ? verb.replace(/^\d+/, String(count)) : `${verb} ×${count}`;
}
