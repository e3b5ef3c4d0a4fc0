import { settings } from '../settings';

export type BackendRegion = { id: string; url: string; anonKey: string };

/** An account lives in one of these projects of the backend platform. */
export const REGIONS = {
  sg: { id: 'sg', ...settings.regions.sg },
  in: { id: 'in', ...settings.regions.in },
} satisfies Record<string, BackendRegion>;

export type RegionId = keyof typeof REGIONS;

export const DEFAULT_REGION_ID: RegionId = 'sg';

export const isRegionId = (value: unknown): value is RegionId => value === 'sg' || value === 'in';

export const getRegion = (id: unknown): BackendRegion => REGIONS[isRegionId(id) ? id : DEFAULT_REGION_ID];

/** Where a region's session lies. The default region's key is the one that the platform client makes up itself. */
export function sessionStorageKey(id: RegionId): string {
  if (id !== DEFAULT_REGION_ID) return `sb-${id}-auth`;
  const [project] = new URL(REGIONS[id].url).hostname.split('.');
  return `sb-${project}-auth-token`;
}
