import { planBelongsToChat, useHarnessPlanState } from '@/chat/activity/stores/harnessPlan';
import { lazyPart } from '@/ui/lazyPart';

const PlanBody = lazyPart(() => import('./PlanBody'), 'PlanBody');

/** The plan of this chat's run, as a chip in the top bar. `active`: the screen runs a turn. */
export function HarnessPlanFloater({ chatId, active }: { chatId: string | null; active: boolean }) {
  const plan = useHarnessPlanState();
  return plan && planBelongsToChat(plan, chatId, active) ? <PlanBody key={plan.turnKey} plan={plan} /> : null;
}
