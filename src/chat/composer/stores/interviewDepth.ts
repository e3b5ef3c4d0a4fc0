import { useEffect } from 'react';
import { createStore, useStore } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asOneOf } from '@/services/parse';

export const PLAN_INTERVIEW_DEPTHS = ['off', 'auto', 'thorough'] as const;

/** How many questions the planner asks before it drafts a plan. */
export type PlanInterviewDepth = (typeof PLAN_INTERVIEW_DEPTHS)[number];

export const DEFAULT_PLAN_INTERVIEW_DEPTH: PlanInterviewDepth = 'auto';

const KEY = 'marrowtide.planInterviewDepth';

/** Null if the user has never chosen, or the setting hasn't been read from the device yet. */
const depth = createStore<PlanInterviewDepth | null>(null);

export async function loadPlanInterviewDepth(): Promise<PlanInterviewDepth> {
  const stored = asOneOf(PLAN_INTERVIEW_DEPTHS, await keyValueStore.getItem(KEY).catch(() => null));
  depth.set((chosen) => chosen ?? stored);
  return depth.snapshot() ?? DEFAULT_PLAN_INTERVIEW_DEPTH;
}

export function savePlanInterviewDepth(chosen: PlanInterviewDepth) {
  depth.set(chosen);
  return keyValueStore.setItem(KEY, chosen).catch(() => {});
}

export function usePlanInterviewDepth() {
  useEffect(() => void loadPlanInterviewDepth(), []);
  return useStore(depth) ?? DEFAULT_PLAN_INTERVIEW_DEPTH;
}
