import type { SupabaseClient } from '@supabase/supabase-js';
import { createEmitter } from '@/services/createEmitter';
import { keyValueStore } from '../device/storage/keyValueStore';
import { onChangeInOtherTab } from '../device/storage/otherTabs';
import { DEFAULT_REGION_ID, isRegionId, type RegionId } from './regions';

const ACTIVE_REGION_KEY = 'active_region';

const clients = new Map<RegionId, SupabaseClient>();

export function clientFor(id: RegionId): SupabaseClient {
  const client = clients.get(id) ?? loadClientCode().createRegionClient(id);
  clients.set(id, client);
  return client;
}

/** Loads the client's code at its first use: it is large, and the first frame doesn't need it. */
const loadClientCode = (): typeof import('./createRegionClient') => require('./createRegionClient');

/**
 * A new object after every switch of region. Comparing it shows whether a response still belongs to the active region.
 */
export type ActiveRegion = { readonly id: RegionId };
let active: ActiveRegion = { id: DEFAULT_REGION_ID };

export const getActiveRegion = () => active;
export const getActiveRegionIdSync = () => active.id;

const regionSwitches = createEmitter();

export const onRegionSwitch = regionSwitches.on;

function switchTo(id: RegionId) {
  if (id === active.id) return;
  active = { id };
  regionSwitches.emit();
}

/** Switches `supabase` to another region, and remembers that for the next start. */
export async function setActiveRegion(id: RegionId) {
  switchTo(id);
  await keyValueStore
    .setItem(ACTIVE_REGION_KEY, id)
    .catch((error) => console.warn('[supabase] Failed to persist active region:', error));
}

/**
 * Follows a switch of region in another tab. Doesn't store the region again, as the two tabs would then react to each
 * other forever.
 */
export const followRegionOfOtherTabs = () =>
  onChangeInOtherTab(ACTIVE_REGION_KEY, (id) => isRegionId(id) && switchTo(id));

/** Returns the region that the last run has stored. At the start, it isn't active yet. */
export async function getActiveRegionId(): Promise<RegionId> {
  try {
    const stored = await keyValueStore.getItem(ACTIVE_REGION_KEY);
    return isRegionId(stored) ? stored : DEFAULT_REGION_ID;
  } catch (error) {
    console.warn('[supabase] Failed to read active region:', error);
    return DEFAULT_REGION_ID;
  }
}

/**
 * The client of the region that is active at the moment of use. Don't keep `supabase.auth` in a variable: it would stay
 * with the old region.
 */
export const supabase: SupabaseClient = new Proxy(Object.create(null), {
  get(_, member) {
    const client = clientFor(active.id);
    const value = Reflect.get(client, member, client);
    return typeof value === 'function' ? value.bind(client) : value;
  },
  set: (_, member, value) => Reflect.set(clientFor(active.id), member, value),
  has: (_, member) => Reflect.has(clientFor(active.id), member),
});
