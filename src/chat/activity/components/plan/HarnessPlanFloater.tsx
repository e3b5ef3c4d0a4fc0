import { planBelongsToChat, useHarnessPlanState } from '@/chat/activity/stores/harnessPlan';
import { lazyPart } from '@/ui/lazyPart';

const PlanBody = lazyPart(() => import('./PlanBody'), 'PlanBody');

/** Shows the plan of the chat's run in the top bar. `active`: whether the screen is running a turn. */
export function HarnessPlanFloater({ chatId, active }: { chatId: string | null; active: boolean }) {
  const plan = useHarnessPlanState();
  return plan && planBelongsToChat(plan, chatId, active) ? <PlanBody key={plan.turnKey} plan={plan} /> : null;
}
