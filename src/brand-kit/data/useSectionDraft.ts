import { useRef, useState } from 'react';
import type { ContextId } from '@/services/ids';
import { useStillHolds } from '@/ui/hooks/useStillHolds';
import { type BrandKitFields, useUpsertBrandKit } from './brandKit';
import type { BrandKitRecord } from './brandKitRecord';
import { useDebouncedCommit } from './useDebouncedCommit';

export type KitEditorProps = {
  kit: BrandKitRecord;
  contextId: ContextId;
  onBack: () => void;
  canManage: boolean;
};

/** Saves an editor's fields after every change, over what others have made of the kit meanwhile. */
export function useKitSave(
  { contextId, canManage }: Pick<KitEditorProps, 'contextId' | 'canManage'>,
  fields: BrandKitFields,
  { delay = 700, valid = true } = {},
) {
  const { mutateAsync } = useUpsertBrandKit(contextId);
  const before = useRef(fields);
  async function commit(change: BrandKitFields) {
    await mutateAsync({ ...change, before: before.current });
    before.current = change;
  }
  return useDebouncedCommit(fields, commit, delay, { enabled: canManage, valid });
}

/** One section of the kit, taken once as its editor opens. */
export function useSectionDraft<Section extends 'colors' | 'typography' | 'voice' | 'layout'>(
  { kit, contextId, canManage }: KitEditorProps,
  section: Section,
  delay?: number,
) {
  type Draft = BrandKitRecord[Section];
  const [draft, setDraft] = useState<Draft>(kit[section]);
  const save = useKitSave({ contextId, canManage }, { [section]: draft }, { delay });

  // A sheet's choice arrives after it has closed, when the right may be gone.
  const mayEdit = useStillHolds(canManage);
  const edit = (next: (current: Draft) => Draft) => {
    if (mayEdit()) setDraft(next);
  };

  return {
    draft,
    save,
    edit,
    merge: (members: Partial<Draft>) => edit((current) => ({ ...current, ...members })),
  };
}
