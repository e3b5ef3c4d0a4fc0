import { useEffect } from 'react';
import { useStore } from '@/services/createStore';
import { lazyPart } from '@/ui/lazyPart';
import { callBarHeight } from '@/ui/overlay/layers';
import { callOnScreen, runningCall } from '@/voice/engine/runningCall';

const RunningCallBar = lazyPart(() => import('@/voice/ui/components/RunningCallBar'), 'RunningCallBar');

/** Leads back to a running call from every other screen. */
export function ReturnToCallBar() {
  const call = useStore(runningCall);
  const callOfThisScreen = useStore(callOnScreen);
  const isElsewhere = call !== null && call !== callOfThisScreen;
  // A bar can't reset the shared height: on an iPhone, each sheet has its own bar, which doesn't know about the others.
  useEffect(() => {
    if (!isElsewhere) callBarHeight.set(0);
  }, [isElsewhere]);
  return isElsewhere && <RunningCallBar call={call} />;
}
