import type { OtaBusyState } from '@/services/busyStore';

export const FOREGROUND_CHECK_INTERVAL_MS = 15 * 60 * 1000;

export function shouldCheckOnForeground({
  nowMs,
  lastCheckedAtMs,
  enabled,
}: {
  nowMs: number;
  lastCheckedAtMs: number | null;
  enabled: boolean;
}) {
  if (!enabled) return false;
  // The device's clock may have been set back.
  if (lastCheckedAtMs === null || nowMs < lastCheckedAtMs) return true;
  return nowMs - lastCheckedAtMs >= FOREGROUND_CHECK_INTERVAL_MS;
}

/** The first of these that is busy is the reported reason. */
const REASONS_TO_WAIT = ['recording', 'voiceActive', 'uploading', 'turnRunning', 'composing'] as const;

/** An "over the air" update replaces the app's code without an app store. */
export type OtaDecision =
  { action: 'none' } | { action: 'defer'; because: keyof OtaBusyState } | { action: 'apply' };

export function decideOtaApply({
  updateReady,
  enabled,
  busy,
}: {
  updateReady: boolean;
  enabled: boolean;
  busy: OtaBusyState;
}): OtaDecision {
  if (!enabled || !updateReady) return { action: 'none' };
  const because = REASONS_TO_WAIT.find((reason) => busy[reason]);
  return because ? { action: 'defer', because } : { action: 'apply' };
}
