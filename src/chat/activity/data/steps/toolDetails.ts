/*
 * Picks a few words from a tool's untyped input to tell one call from another. Each helper checks
 * the shape of its value and returns undefined when there is nothing to show, so that callers can
 * chain choices with `??`. Texts are put on one line and shortened by `clip`, and lists are
 * reduced to their first names and a count.
 */
import { asRecord } from '@/services/parse';
import { shorten } from '@/services/shorten';
import { siteName } from '@/services/urls';
import type { HarnessToolCopy } from './harnessTools.copy';

type DetailCopy = HarnessToolCopy['details'];

/** Returns a few words that distinguish this call from others, such as the query of a search. */
export type Detail = (input: Record<string, unknown>, copy: DetailCopy) => string | undefined;

const DETAIL_MAX = 72;

/**
 * Blank text also gives undefined, not an empty text.
 */
export function clip(value: unknown, max = DETAIL_MAX) {
  if (typeof value !== 'string') return undefined;
  const text = value.replace(/\s+/g, ' ').trim();
  return shorten(text, max) || undefined;
}

/**
 * Empty segments are skipped, so "src/app/" gives "app".
 */
export const baseName = (path: unknown) =>
  typeof path === 'string' ? clip(path.trim().split('/').findLast(Boolean), 40) : undefined;

export const host = (url: unknown) => siteName(url) ?? clip(url, 40);

/** "a, b +2" */
function firstOf(names: (string | undefined)[], shown: number) {
  const known = names.filter(Boolean);
  // Unknown names are neither shown nor counted: "a", undefined, "b", "c" with two shown becomes
  // "a, b +1".
  const rest = known.length - shown;
  return known.slice(0, shown).join(', ') + (rest > 0 ? ` +${rest}` : '') || undefined;
}

/**
 * Accepts a single URL as well as a list.
 */
export const hosts = (urls: unknown) => firstOf([urls].flat().map(host), 1);

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

export function fileList(files: unknown, copy: DetailCopy) {
  const names = listOf(files).map((file) => baseName(typeof file === 'string' ? file : asRecord(file).path));
  // If no file has a usable path, the number of files is shown instead.
  return names.length > 0 ? (firstOf(names, 2) ?? copy.files(names.length)) : undefined;
}

export function changeCount(operations: unknown, copy: DetailCopy) {
  const { length } = listOf(operations);
  return length > 0 ? copy.changes(length) : undefined;
}

export const planDetail: Detail = (input, copy) => {
  const todos = listOf(input.todos).map(asRecord);
  if (todos.length === 0) return undefined;
  const current = todos.find(({ status }) => status === 'in_progress');
  if (current) return clip(current.content);
  // Reached only when no step is in progress.
  return todos.every(({ status }) => status === 'completed') ? copy.allStepsDone : copy.steps(todos.length);
};

export const firstQuestion: Detail = (input, copy) => {
  const [first, ...further] = listOf(input.questions);
  const question = clip(asRecord(first).question);
  // The number of further questions is only added to a first question that has text.
  return question && further.length > 0 ? `${question} ${copy.more(further.length)}` : question;
};

export const mediaDetail: Detail = ({ name, prompt, text }) => clip(name) ?? clip(prompt) ?? clip(text);

export const query: Detail = (input) => clip(input.query) ?? clip(input.question);
