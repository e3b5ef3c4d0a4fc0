import { useEffect } from 'react';
import { useStore } from '@/services/createStore';
import { lazyPart } from '@/ui/lazyPart';
import { barBelowScreens } from '@/ui/overlay/layers';
import { callAtHand, runningCall } from '@/voice/engine/runningCall';

const RunningCallBar = lazyPart(() => import('@/voice/ui/components/RunningCallBar'), 'RunningCallBar');

/** A call stays within reach on every screen that isn't its own. */
export function CallElsewhere() {
  const call = useStore(runningCall);
  const atHand = useStore(callAtHand);
  const isElsewhere = call !== null && call !== atHand;
  // An iPhone's sheets have bars of their own: one that goes with its sheet tells nothing of the others.
  useEffect(() => {
    if (!isElsewhere) barBelowScreens.set(0);
  }, [isElsewhere]);
  return isElsewhere && <RunningCallBar call={call} />;
}
