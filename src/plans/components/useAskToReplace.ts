import { useLocalization } from '@/i18n/LocalizationProvider';
import { countCompleted } from '@/plans/data/run/runState';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { showAlert } from '@/services/alerts';
import { usePlanText } from './planLook';

/**
 * Returns a function that starts a run, and asks first if that replaces the results of completed steps. `retriedKey` is
 * the step that the user wants to repeat: all later steps run again as well.
 */
export function useAskToReplace({ state }: PlanCardSession) {
  const { t } = useLocalization();
  const text = usePlanText();
  return (run: () => void, retriedKey?: string) => {
    const { plan, outputs } = state.snapshot();
    const replaced = plan.steps.slice(plan.steps.findIndex(({ key }) => key === retriedKey) + 1);
    if (countCompleted(replaced, outputs) === 0) return run();
    showAlert(text('Run the plan again?'), text('The new results will replace the current ones.'), [
      { text: t('actions.cancel'), style: 'cancel' },
      { text: text('Run plan'), onPress: run },
    ]);
  };
}
