/*
 * Plays haptics that grow from light to heavy when a call connects, ending with success after 280
 * ms, and a medium then light pair when it disconnects.
 */
import type { haptics } from '@/services/device/system/haptics';
import type { Clock } from '@/voice/engine/clock';

type HapticsAndClock = { haptics: typeof haptics; clock: Clock };

export function playConnectionFeedback({ haptics, clock }: HapticsAndClock) {
  haptics.lightImpact();
  clock.after(80, haptics.mediumImpact);
  clock.after(160, haptics.heavyImpact);
  clock.after(280, haptics.success);
}

export function playDisconnectFeedback({ haptics, clock }: HapticsAndClock) {
  haptics.mediumImpact();
  clock.after(60, haptics.lightImpact);
}
