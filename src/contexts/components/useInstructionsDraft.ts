/*
 * Keeps the edited list beside the last saved one and has `judgeInstructions` compare them at each
 * rendering. Saving sends the cleaned list, and the service's answer then becomes both lists.
 */
import { useState } from 'react';
import { useUpdateContextInstructions } from '@/contexts/data/contextInstructions';
import { judgeInstructions, MAX_INSTRUCTION_LENGTH } from '@/contexts/data/instructionRules';
import { haptics } from '@/services/device/system/haptics';

export type InstructionsDraft = ReturnType<typeof useInstructionsDraft>;

/** The instructions as they are being edited. What is read from the service meanwhile doesn't replace them. */
export function useInstructionsDraft(contextId: string, initial: string[]) {
  const [items, setItems] = useState(initial);
  const [saved, setSaved] = useState(initial);
  const update = useUpdateContextInstructions(contextId);
  const verdict = judgeInstructions(items, saved);

  function save() {
    // Blank entries disappear from the screen at once, even if the request fails later.
    if (verdict.hasBlank) setItems(verdict.cleaned);
    update.mutate(verdict.cleaned, {
      onSuccess(stored) {
        // Both states must receive the same array, because `isJustSaved` compares them by
        // identity.
        setItems(stored);
        setSaved(stored);
        haptics.success();
      },
      onError(error) {
        console.warn('[ContextInstructions] Failed to save instructions:', error);
        haptics.error();
      },
    });
  }

  // Adding, removing and writing each create a new array, so any edit ends the 'saved' status,
  // even one that restores the same text.
  const isJustSaved = update.isSuccess && items === saved;
  return {
    ...verdict,
    items,
    status: update.isPending ? 'saving' : isJustSaved ? 'saved' : 'editing',
    hasFailed: update.isError,
    save,
    add: (text: string) => setItems([...items, text]),
    remove: (index: number) => setItems(items.filter((_, at) => at !== index)),
    write: (index: number, text: string) =>
      setItems(items.map((item, at) => (at === index ? text.slice(0, MAX_INSTRUCTION_LENGTH) : item))),
  } as const;
}
