/** Knows whether the user is busy, for example so that an over-the-air (OTA) update doesn't restart the app. */

import { useEffect, useId } from 'react';
import { createStore } from './createStore';
import { endangeredWork, onEndangeredChange, type UnsentKind } from './unsentWork';

export type OtaBusyState = {
  turnRunning: boolean;
  voiceActive: boolean;
  recording: boolean;
  uploading: boolean;
  composing: boolean;
};

export const IDLE_BUSY: OtaBusyState = {
  turnRunning: false,
  voiceActive: false,
  recording: false,
  uploading: false,
  composing: false,
};

export const BUSY_KEYS = Object.keys(IDLE_BUSY) as (keyof OtaBusyState)[];

export const sameBusy = (a: OtaBusyState, b: OtaBusyState) => BUSY_KEYS.every((key) => a[key] === b[key]);

const busyBySource = new Map<string, Partial<OtaBusyState>>();
const busyStore = createStore(IDLE_BUSY);

function updateBusy() {
  const records = [...busyBySource.values()];
  const combined = { ...IDLE_BUSY };
  for (const key of BUSY_KEYS) combined[key] = records.some((record) => record[key]);
  busyStore.set((current) => (sameBusy(current, combined) ? current : combined));
}

export function publishBusy(source: string, busy: Partial<OtaBusyState>) {
  busyBySource.set(source, busy);
  updateBusy();
}

export function releaseBusy(source: string) {
  if (busyBySource.delete(source)) updateBusy();
}

const FLAG_BY_KIND: Record<UnsentKind, keyof OtaBusyState> = {
  call: 'voiceActive',
  canvas: 'composing',
  dictation: 'recording',
  form: 'composing',
  message: 'composing',
  plan: 'composing',
  recording: 'recording',
  upload: 'uploading',
};

// Work that would be lost if the app ended also makes the user busy.
onEndangeredChange(() =>
  publishBusy(
    'unsent work',
    Object.fromEntries(endangeredWork().map(({ kind }) => [FLAG_BY_KIND[kind], true])),
  ),
);

/** After opening a notification or a link, the user needs this long to see that they are on its screen. */
const ARRIVAL_MS = 10_000;
let arrivedAt = 0;

/** Call this when the user opens a notification or a link from outside, whose screen a restart would close. */
export const noteArrival = () => {
  arrivedAt = Date.now();
};

export const hasJustArrived = () => Math.abs(Date.now() - arrivedAt) < ARRIVAL_MS;

export const busySnapshot = busyStore.snapshot;

export function useOtaBusyPublisher(screen: string, flags: Partial<Omit<OtaBusyState, 'recording'>>) {
  // The screen's name isn't unique: a notification can open a second chat screen above the first.
  const source = screen + useId();
  const { turnRunning, voiceActive, uploading, composing } = flags;
  useEffect(() => {
    publishBusy(source, { turnRunning, voiceActive, uploading, composing });
  }, [source, turnRunning, voiceActive, uploading, composing]);
  useEffect(() => () => releaseBusy(source), [source]);
}
