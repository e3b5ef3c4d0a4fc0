import { useState } from 'react';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import {
  INSTRUCTIONS_FORM,
  readInstructionsForm,
  saveInstructions,
  TooManyInstructions,
} from '@/contexts/data/contextInstructions';
import { reloadContextIfRefused } from '@/contexts/data/contextReads';
import { checkInstructions } from '@/contexts/data/instructionRules';
import { currentCopy } from '@/i18n/copy';
import { haptics } from '@/services/device/system/haptics';
import type { ContextId } from '@/services/ids';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';

export type InstructionsDraft = ReturnType<typeof useInstructionsDraft>;

/** Returns the edited instructions, or the stored ones if the user may no longer edit them. */
export function useInstructionsDraft(contextId: ContextId, stored: string[], canEdit: boolean) {
  const form = useUnsentForm(contextId, INSTRUCTIONS_FORM, { items: stored });
  // Whether the last item is new and empty. The form leaves it out, as it isn't a change yet.
  const [hasNewItem, setNewItem] = useState(false);
  const [isJustSaved, setJustSaved] = useState(false);
  const editedItems = hasNewItem ? [...form.fields.items, ''] : form.fields.items;
  const items = canEdit ? editedItems : stored;
  const check = checkInstructions(items, stored);

  function edit(next: string[]) {
    setJustSaved(false);
    setNewItem(next.at(-1) === '');
    form.change({ items: next.at(-1) === '' ? next.slice(0, -1) : next });
  }

  async function save() {
    // The form must contain exactly what is saved, because it compares later changes with that.
    form.change({ items: check.cleaned });
    const isSaved = await form.save(
      ({ items }) => reloadContextIfRefused(contextId, saveInstructions(contextId, items)),
      (error) => currentCopy(getContextDetailCopy).text(failureText(error)),
      // Others may have changed the list, so the user's changes are applied to the latest one.
      { loadLatest: () => reloadContextIfRefused(contextId, readInstructionsForm(contextId)) },
    );
    setJustSaved(isSaved);
    setNewItem(false);
    if (isSaved) haptics.success();
    else haptics.error();
  }

  return {
    ...check,
    items,
    status: form.isSaving ? 'saving' : isJustSaved ? 'saved' : 'editing',
    failure: canEdit && form.hasFailed ? failureText(form.error) : null,
    save,
    add: (text: string) => edit([...items, text]),
    remove: (index: number) => edit(items.filter((_, at) => at !== index)),
    write: (index: number, text: string) => edit(items.map((item, at) => (at === index ? text : item))),
  } as const;
}

const failureText = (error: unknown) =>
  error instanceof TooManyInstructions ? 'instructions.tooMany' : 'instructions.failedSave';
