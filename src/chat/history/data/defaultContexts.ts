import { makeSelectedProjectKey, type SelectedProject } from '@/chat/data/chatScope';
import { normalizeForSearch } from '@/services/normalizeForSearch';
import { shorten } from '@/services/shorten';
import { toSearchTerm } from './chatSections';

/** A folder's default contexts are selected in each new chat of the folder. */
export const MAX_FOLDER_DEFAULT_CONTEXTS = 5;

export const keyOfSelection = (contexts: SelectedProject[]) => contexts.map(makeSelectedProjectKey).join('|');

export const isSameContext = (one: SelectedProject, other: SelectedProject) =>
  makeSelectedProjectKey(one) === makeSelectedProjectKey(other);

export const includesContext = (selection: SelectedProject[], context: SelectedProject) =>
  selection.some((one) => isSameContext(one, context));

export const withoutContext = (selection: SelectedProject[], id: string) =>
  selection.filter((one) => one.id !== id);

/** Returns null instead of adding to a full selection. */
export function toggleContext(selection: SelectedProject[], context: SelectedProject) {
  if (includesContext(selection, context)) return selection.filter((one) => !isSameContext(one, context));
  return selection.length < MAX_FOLDER_DEFAULT_CONTEXTS ? [...selection, context] : null;
}

export function searchContexts(contexts: SelectedProject[], searchText: string) {
  const query = toSearchTerm(searchText);
  return contexts.filter(({ name, creatorUsername }) =>
    [name, creatorUsername].some((text) => normalizeForSearch(text ?? '').includes(query)),
  );
}

/** Cuts a name of more than 18 characters after the 16th. */
export const shortenName = (name: string) => shorten(name, 18, '...', 16);
