/*
 * Holds at most one preset for the next turn, in a store that the whole app shares. Taking the
 * preset also clears it.
 */
import type { HarnessPreset } from '@/models/data/harnessPresets';
import { createStore, useStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';

/** The kind of work that the next turn asks for. */
const armed = createStore<HarnessPreset | null>(null);

export const getArmedPreset = armed.snapshot;
export const useArmedPreset = () => useStore(armed);

/** Null disarms. */
export const armPreset = (preset: HarnessPreset | null) =>
  armed.set((current) => (current?.id === preset?.id ? current : preset));

export function takeArmedPreset(): HarnessPreset | null {
  const taken = armed.snapshot();
  armed.set(null);
  return taken;
}

// The result is ignored: taking is used here only to disarm, so one user's choice doesn't pass to
// the next.
onUserChange(takeArmedPreset);
