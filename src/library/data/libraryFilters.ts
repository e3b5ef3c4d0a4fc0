import type { AssetType } from './galleryAsset';

export const LIBRARY_SCOPES = ['output', 'input', 'all'] as const;
export const LIBRARY_TYPE_TABS = ['all', 'image', 'video', 'audio', 'file', 'artifact'] as const;
export const GALLERY_ORIGINS = ['all', 'ai_generated', 'upload'] as const;
export const GALLERY_SORTS = [
  'newest',
  'oldest',
  'title_asc',
  'title_desc',
  'size_desc',
  'size_asc',
] as const;

/** What the assistant made ("output"), what the user uploaded ("input"), or both. */
export type LibraryScope = (typeof LIBRARY_SCOPES)[number];
/** "artifact" shows projects and published artifacts instead of files. */
export type LibraryTypeTab = (typeof LIBRARY_TYPE_TABS)[number];
export type GalleryOrigin = (typeof GALLERY_ORIGINS)[number];
export type GallerySort = (typeof GALLERY_SORTS)[number];

/** What is requested from the service. */
export type GalleryFilters = {
  type: AssetType | 'all';
  origin: GalleryOrigin;
  sort: GallerySort;
  search: string;
};
export type LibraryChoices = {
  scope: LibraryScope;
  type: LibraryTypeTab;
  origin: GalleryOrigin;
  sort: GallerySort;
};

export const DEFAULT_CHOICES: LibraryChoices = { scope: 'all', type: 'all', origin: 'all', sort: 'newest' };

/** Returns an empty string for a single character, which would match nearly every file. */
export const normalizeSearch = (search: string) => (search.trim().length >= 2 ? search.trim() : '');

/** Only a list of images that has both lets the user choose between generated and uploaded ones. */
export const offersOrigin = (scope: LibraryScope, type: LibraryTypeTab) =>
  scope === 'all' && type === 'image';

/** The user's choice counts only where it is offered. */
export function effectiveLibraryOrigin(
  scope: LibraryScope,
  type: LibraryTypeTab,
  origin: GalleryOrigin,
): GalleryOrigin {
  if (scope !== 'all') return scope === 'output' ? 'ai_generated' : 'upload';
  return type === 'image' ? origin : 'all';
}

export const libraryCanUpload = (scope: LibraryScope, type: LibraryTypeTab) =>
  scope !== 'output' && type !== 'artifact';

export const scopedLibraryTypeTabs = (scope: LibraryScope) =>
  LIBRARY_TYPE_TABS.filter((type) => scope !== 'input' || type !== 'artifact');

/** Applies a change, and resets the type and the origin if they are no longer offered. */
export function changeChoices(choices: LibraryChoices, change: Partial<LibraryChoices>): LibraryChoices {
  const { scope, type: requestedType, origin, sort } = { ...choices, ...change };
  const type = scopedLibraryTypeTabs(scope).includes(requestedType) ? requestedType : 'all';
  const resetsOrigin = change.scope ? scope !== 'all' : type !== 'image';
  return { scope, type, sort, origin: resetsOrigin ? 'all' : origin };
}

export const toGalleryFilters = (
  { scope, type, origin, sort }: LibraryChoices,
  search: string,
): GalleryFilters => ({
  type: type === 'artifact' ? 'all' : type,
  origin: effectiveLibraryOrigin(scope, type, origin),
  sort,
  search: normalizeSearch(search),
});
