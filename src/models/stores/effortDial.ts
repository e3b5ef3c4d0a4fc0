import { createStore, useStore } from '@/services/createStore';
import { onUserChange } from '@/services/session/userChange';

export const EFFORT_LEVELS = ['savings', 'balanced', 'quality', 'custom'] as const;

export type EffortLevel = (typeof EFFORT_LEVELS)[number];

const DEFAULT_DIAL: EffortLevel = 'balanced';

const dial = createStore<EffortLevel>(DEFAULT_DIAL);
/** Whatever level was chosen or saved first stays: a late answer of the service never overrides the user. */
let isChosen = false;

export const getEffortDial = dial.snapshot;
export const useEffortDial = () => useStore(dial);

export function setEffortDial(level: EffortLevel) {
  isChosen = true;
  dial.set(level);
}

/** Takes over the level the user saved earlier, if any. */
export function seedEffortDial(level?: EffortLevel) {
  if (!isChosen) setEffortDial(level ?? dial.snapshot());
}

export function resetEffortDial() {
  isChosen = false;
  dial.set(DEFAULT_DIAL);
}

onUserChange(resetEffortDial);
