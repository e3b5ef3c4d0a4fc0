import { settings } from '../settings';

export type BackendRegion = { id: string; url: string; anonKey: string };

/** The Supabase projects. Each account belongs to one of them. */
export const REGIONS = {
  sg: { id: 'sg', ...settings.regions.sg },
  in: { id: 'in', ...settings.regions.in },
} satisfies Record<string, BackendRegion>;

export type RegionId = keyof typeof REGIONS;

export const DEFAULT_REGION_ID: RegionId = 'sg';

export const isRegionId = (value: unknown): value is RegionId => value === 'sg' || value === 'in';

export const getRegion = (id: unknown): BackendRegion => REGIONS[isRegionId(id) ? id : DEFAULT_REGION_ID];

/**
 * Returns the storage key of a region's session. For the default region, this is the key that the Supabase client
 * chooses by itself.
 */
export function sessionStorageKey(id: RegionId): string {
  if (id !== DEFAULT_REGION_ID) return `sb-${id}-auth`;
  const [project] = new URL(REGIONS[id].url).hostname.split('.');
  return `sb-${project}-auth-token`;
}
