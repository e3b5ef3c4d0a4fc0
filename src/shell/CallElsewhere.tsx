import { useStore } from '@/services/createStore';
import { lazyPart } from '@/ui/lazyPart';
import { callAtHand, runningCall } from '@/voice/engine/runningCall';

const RunningCallBar = lazyPart(() => import('@/voice/ui/components/RunningCallBar'), 'RunningCallBar');

/** A call stays within reach on every screen that isn't its own. */
export function CallElsewhere() {
  const call = useStore(runningCall);
  const atHand = useStore(callAtHand);
  return call && call !== atHand && <RunningCallBar call={call} />;
}
