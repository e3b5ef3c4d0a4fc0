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

/** Run at the first use: the platform's client is large, and the first frame doesn't need it. */
const loadClientCode = (): typeof import('./createRegionClient') => require('./createRegionClient');

/** A new object at every switch, so that its identity tells whether an answer still belongs here. */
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

/** Makes another region the one that `supabase` talks to, and remembers it for the next start. */
export async function setActiveRegion(id: RegionId) {
  switchTo(id);
  await keyValueStore
    .setItem(ACTIVE_REGION_KEY, id)
    .catch((error) => console.warn('[supabase] Failed to persist active region:', error));
}

/**
 * Somebody who signs in in one tab is signed in in all. Only the tab where it happens stores the region: two
 * that answered each other's news would never come to rest.
 */
export const followRegionOfOtherTabs = () =>
  onChangeInOtherTab(ACTIVE_REGION_KEY, (id) => isRegionId(id) && switchTo(id));

/** The region of the last run, which isn't active yet. */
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
 * The client of whichever region is active at the moment of use. Take `supabase.auth` and the like
 * afresh each time: once taken, they stay those of their region.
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
