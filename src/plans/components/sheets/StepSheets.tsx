/*
 * Connects the sheet state of a plan card to the sheets that edit a step. The card's store says
 * which kind of sheet is open and for which step; the matching sheet gets that step and hands back
 * only the changed fields. Those go to `saveAddedStep` for a new step and to `updateStep` for one
 * in the plan, and closing sets `sheet` to null in the store.
 */
import { useState } from 'react';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useModels } from '@/models/data/modelsFromInit';
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import type { PlanStep } from '@/plans/data/planDocument';
import { filterModelsForStep, withFittingModel } from '@/plans/data/steps/stepSettings';
import { type PlanCardSession, useIsEditable } from '@/plans/stores/planCard';
import { saveAddedStep, updateStep } from '@/plans/stores/planEdits';
import { useStore } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import { PLAN_ACCENT } from '../planLook';
import { EditStepModal, type StepSheetProps } from './EditStepModal';
import { PickerSheet } from './PickerSheet';

/** Shows the sheet that is open for a step of the plan, or for a new one (`added`). */
export function StepSheets({ card }: { card: PlanCardSession }) {
  const kind = useStore(card.state, ({ sheet }) => sheet?.kind);
  const added = useStore(card.state, ({ sheet }) => sheet?.added);
  // Looked up by key in the current plan, so the sheet gets the step's latest version, and
  // disappears if the step is removed. With no open sheet the key is undefined and nothing is
  // found.
  const existing = useStore(card.state, ({ plan, sheet }) =>
    plan.steps.find(({ key }) => key === sheet?.key),
  );
  // A new step isn't in the plan yet, so it comes from the sheet state itself and takes
  // precedence.
  const step = added ?? existing;
  const isEditable = useIsEditable(card);
  const { data: models = [] } = useModels();
  // Must stay below the hooks, which have to run in the same order on each render. If the plan
  // stops being editable, the sheet is hidden but `sheet` stays set in the store.
  if (!step || !isEditable) return null;

  const Sheet = kind === 'editor' ? EditStepModal : StepModelPickerSheet;
  // The `key` remounts the sheet when another step is opened, so that local state such as the
  // search text doesn't carry over.
  return (
    <Sheet
      key={step.key}
      messageId={card.messageId}
      step={step}
      onSave={(changes: Partial<PlanStep>) =>
        added
          ? saveAddedStep(card, changes)
          : updateStep(card, step.key, withFittingModel(changes, step, models))
      }
      onClose={() => patch(card.state, { sheet: null })}
    />
  );
}

/**
 * Offers only the models that suit the step's mode. The reset button calls `onPick` without an id,
 * which saves `model_id: undefined` and so clears the step's own model; it is shown only if there
 * is one to clear.
 */
function StepModelPickerSheet({ step, onSave, onClose }: StepSheetProps) {
  const { t } = useLocalization();
  const { selector, badges, detail } = useCopy(getModelSelectorCopy);
  const models = filterModelsForStep(step.mode, useModels().data ?? []);
  const [search, setSearch] = useState('');
  return (
    <PickerSheet
      title={selector.title}
      description={step.title}
      accent={PLAN_ACCENT}
      options={models.map(({ id, name, openrouter_id }) => ({ id, label: name, description: openrouter_id }))}
      value={step.model_id}
      search={{ value: search, onChangeText: setSearch, placeholder: selector.search }}
      empty={selector.noFilterResults}
      footer={
        step.model_id ? { reset: `${t('actions.retry')} · ${badges.default}` } : { hint: detail.defaultModel }
      }
      onPick={(model_id) => onSave({ model_id })}
      onClose={onClose}
    />
  );
}
