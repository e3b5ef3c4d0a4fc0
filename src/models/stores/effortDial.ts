import { createStore, useStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';

export const EFFORT_LEVELS = ['savings', 'balanced', 'quality', 'custom'] as const;

export type EffortLevel = (typeof EFFORT_LEVELS)[number];

const DEFAULT_DIAL: EffortLevel = 'balanced';

/** The effort level of the next turn. */
const dial = createStore<EffortLevel>(DEFAULT_DIAL);
/** Whether a level was chosen or loaded, which a late response can't replace. */
let isChosen = false;

export const getEffortDial = dial.snapshot;
export const useEffortDial = () => useStore(dial);

export function setEffortDial(level: EffortLevel) {
  isChosen = true;
  dial.set(level);
}

/** Applies the saved level, unless one is already set. */
export function seedEffortDial(level?: EffortLevel) {
  if (!isChosen) setEffortDial(level ?? dial.snapshot());
}

export function resetEffortDial() {
  isChosen = false;
  dial.set(DEFAULT_DIAL);
}

onUserChange(resetEffortDial);
