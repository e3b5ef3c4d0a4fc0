import { useEffect } from 'react';
import { useStore } from '@/services/createStore';
import { lazyPart } from '@/ui/lazyPart';
import { callBarHeight } from '@/ui/overlay/layers';
import { callOnScreen, runningCall } from '@/voice/engine/runningCall';

const RunningCallBar = lazyPart(() => import('@/voice/ui/components/RunningCallBar'), 'RunningCallBar');

/** Shows a running call on every screen but its own, so that the user can return to it. */
export function ReturnToCallBar() {
  const call = useStore(runningCall);
  const callOfThisScreen = useStore(callOnScreen);
  const isElsewhere = call !== null && call !== callOfThisScreen;
  // Resets the height that the bar takes up. A bar can't do this: on an iPhone, each sheet has its own, which doesn't
  // know about the others.
  useEffect(() => {
    if (!isElsewhere) callBarHeight.set(0);
  }, [isElsewhere]);
  return isElsewhere && <RunningCallBar call={call} />;
}
